#pragma once
#include "engine/scene/Scene.h"

/// A house for pets, with the piece of ground that it brings along.
class PetHouseModel : public Component
{
public:
    void Describe(Description& description) override;

    void SetupModel();  // for a picture, in which the house stands alone

private:
    Ref<SceneObject> gorund;
};
