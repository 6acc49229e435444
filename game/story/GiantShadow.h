#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/core/audio/AudioID.h"
#include "game/ui/localisation/TextID.h"

class Routine;

enum class ShadowDeed
{
    Jump,
    Crouch,
    Punch
};

/// What the audience wants to see.
struct ShadowWish
{
    ShadowDeed deed{};
    TextID says;
    Ref<SceneObject> who;
    AudioID cheer;  // once it has seen that
    Event<> onSeen;

    void Describe(Description& description);
};

/// A lamp that shines along its z axis, on a cloth. What the player does in its light her shadow does there, as a
/// giant, and the audience calls for more.
class GiantShadow : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    bool IsPlayerInLight() const;
    bool IsPlayerAtSeat() const;
    Routine Entertain();

    Ref<SceneObject> shadow;
    float clothDistance = 5, clothWidth = 5;  // metres
    Ref<SceneObject> seat;                    // where she wants to go
    TextID invitation;                        // for whoever keeps out of the light
    std::vector<ShadowWish> wishes;
    Event<> onBegin;  // of their calls
    Event<> onAllSeen;
};
