#pragma once
#include "engine/audio/SoundName.h"
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"

class BuildItem;

/// Something that the player can carry about and put elsewhere.
class PickablesScript : public Component, public CollisionListener
{
public:
    void Describe(Description& description) override;

    const BuildItem* itemToPlace = nullptr;
    glm::vec3 positionOnCam{0}, rotationOnCam{0};  // in her hand
    bool isNotDestroyable = false;                 // nobody buys it or throws it away

    void OnItemPickedUp();
    void Placed();
    void Thrown();
    void LoadedAsPlacedItem();  // it stands there since the scene began
    void DestroyAfterThrow();
    void SpawnDestroyParticle();  // just before it is destroyed, which others do
    Event<> onItemPickedUp, OnPlaced, OnThrown, OnDestroyed;
    Event<> OnLoadedAsPlacedItem, OnLoadedAsHandItem;  // it was made there, such as when the scene began

    void SetPickable(bool isPickable);  // or the player can only look at it

    void SetHeld(bool isHeld);  // in a hand it is neither in the way nor of use
    void FallIfNothingHoldsIt() const;

protected:
    void OnCollisionEnter(const Collision& collision) override;

private:
    void DecorateCanteen();
    bool StandsOnSomething() const;

    float destroyOnThrowDelay = -1;  // seconds; below 0 what is thrown stays
    const SceneObject* trashedEffect = nullptr;
    SoundName landingSound = "Place";
    Event<> onThrowDestroy;
    TweenId destruction = 0;
};
