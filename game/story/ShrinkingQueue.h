#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/ui/localisation/TextID.h"

class Routine;

/// People who stand in line, as its children from the first one to the last. Whoever has the player behind them
/// remembers something, and walks off backwards.
class ShrinkingQueue : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;
    void OnLateFrame() override;

private:
    Routine LetThemGo();
    static bool IsPlayerBehind(const SceneObject& person);
    void WalkOff(SceneObject& person);

    std::vector<TextID> excuses;  // of the last one first
    Ref<SceneObject> wayOut;
    Ref<SceneObject> end;  // where she stands in line; it moves up
    Event<> onAllGone;

    std::vector<Ref<SceneObject>> leaving;
};
