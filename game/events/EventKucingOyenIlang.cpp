/*
 * Adds a cat to a visit, who is what the visitor asks for. He is placed when the visit begins, is
 * shown once it has been agreed on, and may then be in the quest bag. At the end he is taken out
 * of the bag, put down where the player stands and sent to the visitor's spawn point, where he is
 * destroyed.
 */
#include "game/events/EventKucingOyenIlang.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "game/core/GameManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/quests/QuestTriggers.h"

DESCRIBE(EventKucingOyenIlang)
{
    VisitEvent::Describe(description);
    FIELDS(catSpawnPos);
}

/// If his human has gone while she was elsewhere, so has he.
void EventKucingOyenIlang::OnStarted()
{
    const auto leaveBag = [this]
    {
        if (!NeedsPlayer())
            TakeFromBag();
    };
    GameManager::WaitUntilInitialize(this, leaveBag);
}

void EventKucingOyenIlang::Initialize()
{
    // StartEvent and EndEvent use spawnedCat without a check, so he has to be there before the
    // visit begins.
    const SceneObject& job = *Chance::OneOf(catSpawnPos);
    spawnedCat = &Bring(job, job);
    VisitEvent::Initialize();
}

void EventKucingOyenIlang::StartEvent()
{
    VisitEvent::StartEvent();
    // If he is in the bag already, a second one must not show at his job.
    spawnedCat->SetActive(!InventoryManager::Instance()->questBag.HasItem(GetItem()->itemID));
}

void EventKucingOyenIlang::EndEvent()
{
    VisitEvent::EndEvent();
    if (TakeFromBag())
    {
        spawnedCat->SetPosition(PlayerScript::Instance()->object->GetPosition());
        spawnedCat->SetActive(true);
    }
    // Neither in the bag nor to be seen: nobody has to walk.
    if (!spawnedCat->IsActive())
        return World::Destroy(spawnedCat.Get());
    // Kept apart from spawnedCat, which the next visit overwrites, so that OnEnabled can start the
    // walk again.
    leavingCat = spawnedCat;
    StartRoutine(WalkHome(leavingCat));
}

/// A fight that has taken his place is over.
void EventKucingOyenIlang::OnEnabled()
{
    if (leavingCat)
        StartRoutine(WalkHome(leavingCat));
}

bool EventKucingOyenIlang::TakeFromBag() const
{
    ItemSlots& questBag = InventoryManager::Instance()->questBag;
    const std::string& cat = GetItem()->itemID;
    return questBag.DestroyItem(cat, questBag.GetItemStock(cat)) > 0;
}

/// Behind his human, at a distance, as if they had never met.
Routine EventKucingOyenIlang::WalkHome(Ref<SceneObject> cat)
{
    constexpr float distance = 2.5f;  // seconds
    // A walk that starts again has switched this off before, and finds it only because inactive
    // ones count.
    cat->GetComponentInChildren<OnTriggerGetQuestItem>(/*alsoInactive*/ true)->object->SetActive(false);
    co_await Seconds(distance);
    cat->GetComponentInChildren<Animator>()->Set("States", 1);
    NavAgent& agent = *cat->GetComponent<NavAgent>();
    agent.SetEnabled(true);
    agent.SetDestination(GetSpawnPoint().GetPosition());
    co_await Until([&agent] { return agent.HasArrived(); });
    World::Destroy(cat.Get());
}
