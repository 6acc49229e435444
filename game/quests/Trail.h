#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

/// Leads the player somewhere, such as footprints or crumbs do: of the things below it, each appears when she has come
/// to the one before. It begins anew whenever it is shown.
class Trail : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    float reach = 2.5f;     // metres within which she has found something
    Ref<SceneObject> sign;  // goes along with what is new, so that maps lead there
    Event<> onEnd;          // she has found the last one

    std::size_t found = 0;
};
