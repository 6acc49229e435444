/*
 * Follows a thing through being placed, loaded and picked up, and lists it with the ChairManager
 * while it stands over the chair area. The events of PickablesScript drive it: ChairPlaced sets
 * isPlaced and isChairActive, and hovering, deeds and picking up go by these. A placed chair that
 * is not active shows a notice when hovered.
 */
#include "game/canteen/ChairPickableScript.h"

#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "game/canteen/ChairManager.h"
#include "game/core/Deed.h"
#include "game/core/Layer.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/npcs/Seat.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "game/ui/tween/AnimationOpenClose.h"

#include <utility>

DESCRIBE(ChairPickableScript) { FIELDS(chairRatingIncrease, notActiveCanvas); }

void ChairPickableScript::OnCreated()
{
    auto& pickable = *object->GetComponent<PickablesScript>();
    pickable.OnPlaced.Add(this, &ChairPickableScript::ChairPlaced);
    // Added after ChairPlaced, as it reads the isChairActive set there. Loading leaves it out, so
    // chairs from a save are not told as deeds.
    pickable.OnPlaced.Add(this, &ChairPickableScript::TellDeed);
    pickable.OnLoadedAsPlacedItem.Add(this, &ChairPickableScript::ChairPlaced);
    pickable.onItemPickedUp.Add(this, &ChairPickableScript::ChairPickedUp);
}

Seat* ChairPickableScript::FindFreeSeat() const
{
    for (Seat* seat : object->GetComponentsInChildren<Seat>())
        if (seat->IsRunning() && seat->IsFree())
            return seat;
    return nullptr;
}

bool ChairPickableScript::IsOverChairFloor() const
{
    const glm::vec3 down = object->GetRotation() * glm::vec3(0, -1, 0);  // so one that lies on its side is none
    constexpr float reach = 5;
    return Physics::CastRay(object->GetPosition(), down, reach, Layers({Layer::ChairArea}), Triggers::Seen).has_value();
}

void ChairPickableScript::ChairPlaced()
{
    isPlaced = true;
    isChairActive = ChairManager::HasInstance() && IsOverChairFloor();
    if (isChairActive)
        ChairManager::Instance()->AddPlacedChair(*this);
    // Set at each placing, since the same chair may move in and out of the chair area.
    for (Seat* seat : object->GetComponentsInChildren<Seat>())
        seat->isForEverybody = !isChairActive;
}

void ChairPickableScript::TellDeed()
{
    if (isChairActive)
        Deeds::done.Raise(Deed::Arrange, object->GetComponent<PickablesScript>()->itemToPlace->itemID);
}

void ChairPickableScript::ChairPickedUp()  // who sat there notices by himself
{
    isPlaced = false;
    if (isChairActive && ChairManager::HasInstance())
        ChairManager::Instance()->RemovePlacedChair(*this);
    // Cleared only now, because the lines above need to know whether the chair was listed.
    isChairActive = false;
    if (std::exchange(isNotActiveCanvasShown, false))
    {
        // The notice goes at once, without its closing animation. A hide still waiting from
        // Unhovered later finds the flag false and does nothing.
        Tweens::CancelAll(*notActiveCanvas->object);
        notActiveCanvas->object->SetActive(false);
    }
    OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpType::PickupKursi);
}

void ChairPickableScript::Hovered()
{
    if (!isPlaced || isChairActive || !notActiveCanvas)
        return;
    // Coming back within the three seconds keeps the notice open, and the exchange below stops its
    // opening from playing twice.
    Tweens::Cancel(hiding);
    if (!std::exchange(isNotActiveCanvasShown, true))
        notActiveCanvas->ButtonAnimationOpen();
}

void ChairPickableScript::Unhovered()
{
    // Starts the wait afresh, so no more than one hide is pending.
    Tweens::Cancel(hiding);
    hiding = CallLater(this, 3, [this] { HideNotActiveCanvas(); });
}

void ChairPickableScript::HideNotActiveCanvas()
{
    if (std::exchange(isNotActiveCanvasShown, false))
        notActiveCanvas->ButtonAnimationClose();
}
