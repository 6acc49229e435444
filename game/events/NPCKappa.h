#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/core/items/ItemDropChances.h"

class Animator;
class PickablesScript;

/// What somebody gives for some things.
struct KappaItemsToSpawn
{
    std::vector<const BuildItem*> itemsToThrow;
    ItemDropChances itemsToSpawn;

    void Describe(Description& description);
};

/// A guest in the water, with a plate on his head. He bows for food, and what lies on the plate slides off, to the
/// player. What is no food he throws back.
class NPCKappa : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void GoToBed();  // when he has done what he is at

    // For his clips.
    void SpawnItem();
    void ReturnItem();
    void DoneReturnItem() { hasReceivedItem = isTired; }
    void Dive() { onDive.Raise(); }

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;

private:
    const ItemDropChances* FindDropTable(const BuildItem* item) const;
    void ThrowToPlayer(PickablesScript& thing, glm::vec3 from) const;

    std::vector<KappaItemsToSpawn> itemsToThrowAndSpawn;  // the first one counts that has the item
    Ref<SceneObject> plate, hands;                        // where things leave him
    Event<> onDive;

    Animator* kappaAnimator = nullptr;
    const ItemDropChances* chosenDropTable = nullptr;  // for what he has eaten
    Ref<PickablesScript> returnedItem;                 // in his hands
    bool hasReceivedItem = false;                      // he catches nothing else meanwhile
    bool isTired = false;
};
