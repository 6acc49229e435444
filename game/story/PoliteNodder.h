#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/ui/localisation/TextID.h"

/// Somebody who talks with his head. To each nod of the player he nods back, for he is too polite to stop first, and
/// more and more people join in. Only who shakes her head ends it.
class PoliteNodder : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;

private:
    /// To and fro, as far as a head goes that says something.
    class Gesture
    {
    public:
        bool Follow(float angle);  // true when it has gone there and back
        void Forget(float angle);

    private:
        float turningPoint = 0, farthest = 0;
        float seconds = 0;  // since it began
    };

    bool IsSpokenTo() const;
    void NodBack();
    void Freeze();

    Ref<SceneObject> who;                    // nods
    std::vector<Ref<SceneObject>> audience;  // one more with each nod
    Ref<SceneObject> helper;                 // who cannot watch it any longer
    TextID help;
    Event<> onShake;

    Gesture nod, shake;
    std::size_t nods = 0;
    float secondsToRest = 0;
};
