#pragma once
#include "engine/scene/Scene.h"

/// People who are here only by day. They come and go when the player does not see it, and never in the middle of a
/// talk.
class DayPeople : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;

private:
    std::vector<Ref<SceneObject>> people, atHome;
    bool isPlayerHere = false;
};
