#pragma once
#include "engine/scene/Scene.h"

class Collider;
class Particles;

/// Takes the things that are thrown into its zone: a rubbish bin, or a basket of somebody who pays for them.
class DestroyBuildItemScript : public Component
{
public:
    void Describe(Description& description) override;
    void DestroyItem(Collider* collider);

private:
    bool isSellItem = false;
    bool usePopupInfo = true;  // tells the player if it must not have something
    Ref<Particles> puff;       // where the thing was
};
