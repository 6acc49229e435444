#pragma once
#include "engine/scene/Scene.h"

/// Something that the player uses once in a game. Its objects go with that, and are there again from the next time on.
class QuestUniqueInteractableChecker : public Component
{
public:
    void Describe(Description& description) override;
    void InteractAndDisableObjects();

protected:
    void OnEnabled() override;

private:
    void RefreshObjects();

    std::string interactableID;
    std::vector<Ref<SceneObject>> objectsToActivate;
};
