/*
 * Keeps one list of usable triggers, fed from two sides: what the eyes meet in each played frame,
 * and the contacts of the body. Both go through TriggerEnter and TriggerExit, which change the
 * list and the prompt and then work out the money and prize panels anew. lookedAtObject remembers
 * what the eyes are on, so that an unchanged view costs nothing. ClearTriggerEvent takes an entry
 * out for other reasons and raises OnTriggerEventChange.
 */
#include "game/interaction/PlayerInteractScript.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/Hoverable.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/interaction/TriggerEventBaseClass.h"
#include "game/ui/prompts/InteractionButtonManager.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "game/ui/screens/MoneyHUDDisplayScript.h"
#include "game/ui/widgets/UIMinigameRewardInfo.h"

#include <algorithm>
#include <functional>
#include <utility>

DESCRIBE(PlayerInteractScript) { FIELDS(raycastLayerMask, interactLayers, raycastDist, OnTriggerEventChange); }

/// What belongs to a body can have a use of its own, such as somebody's ear.
static SceneObject& FindUsed(const Hit& hit)
{
    // Without a trigger on the part that was hit, the whole body is given, which may have none
    // either: callers must test.
    return hit.object->GetComponent<TriggerEventBaseClass>() ? *hit.object : *hit.bodyObject;
}

// A wall has no trigger and stops the look. A trigger that is not offered now is looked through,
// so it cannot hide a usable one behind it.
static bool IsInTheWay(const Hit& hit)
{
    const auto* const trigger = FindUsed(hit).GetComponent<TriggerEventBaseClass>();
    return !trigger || trigger->IsOffered();
}

void PlayerInteractScript::OnStarted()
{
    PlayerScript::Instance()->pickupScript->OnPickupBuildItem.Add(this, &PlayerInteractScript::ForgetRefusal);
}

void PlayerInteractScript::OnFrame()
{
    // Has to come before the test below, which ends the frame while the player is held.
    DropSwitchedOff();
    if (!GameInputManager::IsPlaying())
        return;
    const std::vector<Hit> hits = FindSeen();
    if (const auto hit = std::ranges::find_if(hits, IsInTheWay); hit != hits.end())
        LookAt(FindUsed(*hit));
    else
        LookAway();
}

/// A game that begins switches colliders off while the player is held, so she neither looks away nor leaves.
void PlayerInteractScript::DropSwitchedOff()
{
    // Goes through a copy, since ClearTriggerEvent erases from the list itself.
    for (const Ref<TriggerEventBaseClass>& trigger : std::vector(triggerEventsList))
    {
        const auto* const place = trigger ? trigger->object->GetComponent<Collider>() : nullptr;
        if (place && !place->IsRunning())
            ClearTriggerEvent(*trigger);
    }
}

/// Whoever has left one thing in her hand may take the next: she looks there as if for the first time.
void PlayerInteractScript::ForgetRefusal()
{
    // A taker that is looked at but not listed was refused, or has been cleared since. With
    // lookedAtObject empty, LookAt no longer returns early and tries TriggerEnter again.
    auto* const taker = lookedAtObject ? lookedAtObject->GetComponent<OnTriggerGiveItem>() : nullptr;
    if (taker && std::ranges::count(triggerEventsList, Ref<TriggerEventBaseClass>(taker)) == 0)
        lookedAtObject = nullptr;
}

/// What the eyes are inside of, such as the box round somebody whom the player has walked right up to: a ray sees
/// nothing of that. What is most before her comes first.
static std::vector<Hit> FindAround(const SceneObject& eyes, LayerMask layers)
{
    const glm::vec3 place = eyes.GetPosition();
    const auto getShareAhead = [&](const Hit& hit)
    {
        // The share is 1 for a middle straight ahead, 0 for one beside her and negative for one
        // behind her; the last two are dropped below.
        const Bounds bounds = hit.collider->GetBounds();
        return glm::dot(glm::normalize((bounds.low + bounds.high) / 2.0f - place), eyes.GetForward());
    };
    std::vector<Hit> around;
    // Both ends of the capsule are the same point, so this is a ball of 0.01 round the eyes. Such
    // hits get no point, and count as their own body.
    for (Collider* collider : Physics::FindInCapsule({place, place, 0.01f}, layers, Triggers::Seen))
        if (collider->object->GetComponent<TriggerEventBaseClass>())
            around.push_back({.collider = collider, .object = collider->object, .bodyObject = collider->object});
    std::erase_if(around, [&](const Hit& hit) { return getShareAhead(hit) <= 0; });
    std::ranges::sort(around, std::greater(), getShareAhead);
    return around;
}

/// What she is inside of comes before all that would hide it.
std::vector<Hit> PlayerInteractScript::FindSeen() const
{
    const SceneObject& eyes = *PlayerScript::Instance()->playerCamera->object;
    std::vector<Hit> hits =
        Physics::CastRayThrough(eyes.GetPosition(), eyes.GetForward(), raycastDist, raycastLayerMask, Triggers::Seen);
    const std::vector<Hit> around = FindAround(eyes, raycastLayerMask);
    const auto hides = [](const Hit& hit) { return !FindUsed(hit).GetComponent<TriggerEventBaseClass>(); };
    // They go in before the first hit without a trigger. With A, B and a wall on the ray and C
    // around her, the order is A, B, C, wall; without a wall, C comes last.
    hits.insert(std::ranges::find_if(hits, hides), around.begin(), around.end());
    return hits;
}

std::vector<const BuildItem*> PlayerInteractScript::FindWantedItems() const
{
    // A taker answers even if it is not offered now, because it is asked before IsInTheWay.
    // Anything else that is in the way ends the search, and the list stays empty.
    for (const Hit& hit : FindSeen())
        if (const auto* taker = FindUsed(hit).GetComponent<OnTriggerGiveItem>())
            return taker->requiredItems;
        else if (IsInTheWay(hit))
            break;
    return {};
}

void PlayerInteractScript::LookAt(SceneObject& seen)
{
    if (lookedAtObject.Get() == &seen)
        return;
    if (lookedAtObject)
        LookAway();
    else
        ClearAllTriggerEvents();  // a wall in front of her hides what she stands in

    // If neither branch holds, lookedAtObject stays empty and the next frame tries again. So a
    // trigger that her body is in, and which is refused here as already listed, is cleared by that
    // next frame and then entered as the one she looks at.
    if (interactLayers.Has(seen.layer) && TriggerEnter(seen))
        lookedAtObject = &seen;
    else if (auto* hoverable = seen.GetComponent<Hoverable>())
    {
        lookedAtObject = &seen;
        hoverable->Hovered();
    }
}

void PlayerInteractScript::LookAway()
{
    // Emptied before the calls below, so that whatever they set off finds nothing looked at.
    const Ref<SceneObject> seen = std::exchange(lookedAtObject, nullptr);
    if (!seen)
        return;
    TriggerExit(*seen);
    if (auto* hoverable = seen->GetComponent<Hoverable>())
        hoverable->Unhovered();
}

// Contacts share the list with the eyes: a trigger that is both stood in and looked at has one
// entry, and the first exit takes it out.
void PlayerInteractScript::OnTriggerEnter(Collider& other) { TriggerEnter(*other.object); }
void PlayerInteractScript::OnTriggerExit(Collider& other) { TriggerExit(*other.object); }

void PlayerInteractScript::RemovePrompt(const TriggerEventBaseClass& trigger, bool animate)
{
    // The caller has erased the entry by now; otherwise the two panels would still count it.
    if (InteractionButtonManager::HasInstance())  // it may have gone with the same scene
        InteractionButtonManager::Instance()->RemoveInterationButton(trigger, animate);
    ShowMoney();
    ShowPrizes();
}

/// How much she has of what the prompts ask for.
void PlayerInteractScript::ShowMoney() const
{
    if (!GameUIScreensManager::HasInstance())
        return;
    std::vector<CurrencyType> types;
    for (const auto& trigger : triggerEventsList)
        if (const UseCondition condition = trigger->GetCondition(); condition.HasPrice())
            types.push_back(condition.currency);
    MoneyHUDDisplayScript& display = *GameUIScreensManager::Instance()->moneyDisplayHUD;
    if (types.empty())
        display.AnimClose();
    else
        display.AnimOpen(types);
}

/// What there is to win where she stands.
void PlayerInteractScript::ShowPrizes() const
{
    if (!GameUIScreensManager::HasInstance())
        return;
    std::vector<const BuildItem*> prizes;
    // The oldest trigger with prizes wins, and later ones are not asked.
    for (const auto& trigger : triggerEventsList)
        if (prizes.empty())
            prizes = trigger->GetRewardList();
    UIMinigameRewardInfo& panel = *GameUIScreensManager::Instance()->minigameRewardInfo;
    if (prizes.empty())
        panel.AnimClose();
    else
        panel.AnimOpen(prizes);
}

bool PlayerInteractScript::TriggerEnter(const SceneObject& object)
{
    auto* const trigger = object.GetComponent<TriggerEventBaseClass>();
    // The last test keeps entries unique, so one erase is enough to be rid of a trigger.
    if (!trigger || !trigger->IsRunning() || !trigger->IsOffered()
        || std::ranges::count(triggerEventsList, Ref(trigger)) > 0)
        return false;
    triggerEventsList.push_back(trigger);
    if (InteractionButtonManager::HasInstance())
        InteractionButtonManager::Instance()->SetInterationButton(*trigger);
    ShowMoney();
    ShowPrizes();
    return true;
}

void PlayerInteractScript::TriggerExit(const SceneObject& object)
{
    auto* const trigger = object.GetComponent<TriggerEventBaseClass>();
    // No event is raised here, as she has left it herself. An object that is not listed changes
    // nothing.
    if (trigger && std::erase(triggerEventsList, Ref(trigger)) > 0)
        RemovePrompt(*trigger, /*animate*/ true);
}

bool PlayerInteractScript::CanUseOther(const SceneObject& than) const
{
    return std::ranges::any_of(triggerEventsList,
                               [&than](const auto& trigger) { return trigger && trigger->object != &than; });
}

void PlayerInteractScript::ClearTriggerEvent(TriggerEventBaseClass& trigger)
{
    // A second call for the same trigger ends here, so listeners hear of each removal once.
    if (std::erase(triggerEventsList, Ref(&trigger)) == 0)
        return;
    RemovePrompt(trigger, /*animate*/ false);
    OnTriggerEventChange.Raise();
}

void PlayerInteractScript::ClearAllTriggerEvents()
{
    lookedAtObject = nullptr;
    // Takes the front one anew each time instead of walking the list, which shrinks with every
    // call.
    while (!triggerEventsList.empty())
        ClearTriggerEvent(*triggerEventsList.front());
}
