#include "game/inventory/PlacedObjectStorage.h"

#include "engine/navigation/Navigation.h"
#include "engine/physics/Body.h"
#include "engine/physics/Scenery.h"
#include "engine/platform/GameWindow.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/core/GameManager.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/DataManager.h"
#include "game/interaction/LostAndFound.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/ItemPropertiesHolder.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/SavedItems.h"
#include "game/ui/popups/UIUtilityManager.h"

#include <algorithm>
#include <utility>

DESCRIBE(PlacedObjectStorage) { FIELDS(saveGroundObjInThisScene); }

static constexpr float deepest = -1'000'000;  // what has fallen out of the world

static bool IsAt(const SceneObject& thing, const Bounds& place)
{
    constexpr float size = 2;  // of the largest one
    const glm::vec3 middle = thing.GetPosition();
    return glm::all(glm::lessThan(place.low - size, middle)) && glm::all(glm::lessThan(middle, place.high + size));
}

void PlacedObjectStorage::OnCreated()
{
    SceneInstance::OnCreated();
    Scenery::changed.Add(this, [this](const Bounds& place) { changes.push_back(place); });
    GameWindow::closeRequested.Add(this, &PlacedObjectStorage::PackUp);
}

void PlacedObjectStorage::OnStarted() { StartRoutine(BringBackWhatFellOut()); }

/// The nearest one to where it is on a map.
static void PutOnFloor(SceneObject& thing)
{
    constexpr float far = 1000, overFloor = 0.3f;
    const auto floor = Navigation::FindNearest(thing.GetPosition() * glm::vec3(1, 0, 1), far);
    if (!floor)
        return;
    if (auto* const body = thing.GetComponent<Body>())
        body->SetVelocity(glm::vec3(0));
    thing.SetPosition(*floor + glm::vec3(0, overFloor, 0));
}

/// Now and then a small thing that was thrown hard slips through a floor.
Routine PlacedObjectStorage::BringBackWhatFellOut()
{
    constexpr float belowAllFloors = -5;
    while (true)
    {
        co_await Seconds(1);
        for (const PickablesScript* thing : GetThings())
            if (thing->object->GetPosition().y < belowAllFloors)
                PutOnFloor(*thing->object);
    }
}

/// What stood on something that has gone or moved falls. That changes the place again, for what stood on it in turn.
void PlacedObjectStorage::OnFrame()
{
    if (changes.empty() || !GameManager::HasSceneLoaded())
        return;
    const std::vector<Bounds> changed = std::exchange(changes, {});
    for (const PickablesScript* thing : GetThings())
        if (std::ranges::any_of(changed, [thing](const Bounds& place) { return IsAt(*thing->object, place); }))
            thing->FallIfNothingHoldsIt();
}

bool PlacedObjectStorage::ShouldShowPopUpWarning() const
{
    return !saveGroundObjInThisScene && !GetThings(/*alsoPutAside*/ true).empty();
}

void PlacedObjectStorage::LeaveScene(const std::string& warningStringID, const Callback<>& leave)
{
    if (!HasInstance() || !Instance()->ShouldShowPopUpWarning())
        return leave();
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns({.titleStringID = "general-alert",
                                                        .titleColor = Color{1, 0, 0, 1},
                                                        .contentStringID = warningStringID,
                                                        .OnYesBtnClicked = leave,
                                                        .lockInputAndPauseGame = true});
}

void PlacedObjectStorage::PackUp()
{
    if (!GameManager::HasSceneLoaded() || !ShouldShowPopUpWarning())
        return;
    InventoryManager& player = *InventoryManager::Instance();
    for (const PickablesScript* thing : GetThings(/*alsoPutAside*/ true))
    {
        const BuildItem* const item = thing->itemToPlace;
        const bool isHers = item && !item->dontSaveObject && !LostAndFound::BringsBack(*item);
        if (!isHers)
            continue;
        player.PutAway(*item, GetPropertiesOf(*thing->object));
        World::Destroy(thing->object);
    }
    OfflineDataManager::Instance()->SaveAllData();
}

std::vector<PickablesScript*> PlacedObjectStorage::GetThings(bool alsoPutAside) const
{
    std::vector<PickablesScript*> things = object->GetComponentsInChildren<PickablesScript>(alsoPutAside);
    std::erase_if(things, [](const PickablesScript* thing) { return thing->AwaitsDestruction(); });
    return things;
}

void PlacedObjectStorage::DestroyItemTypeAll(const std::string& itemID)
{
    for (const PickablesScript* thing : GetThings())
        if (thing->itemToPlace && thing->itemToPlace->itemID == itemID)
            World::Destroy(thing->object);
    for (ItemGroundedWithSceneName& scene : OfflineDataManager::Instance()->groundItemsList)
        std::erase_if(scene.groundItemList, [&](const auto& thing) { return thing.ItemID == itemID; });
}

void PlacedObjectStorage::ReadSave(OfflineDataManager& save)
{
    LoadListGroundedItem(save.GetListItemGroundThisScene(World::GetSceneName()));
}

void PlacedObjectStorage::WriteSave(OfflineDataManager& save) const
{
    if (saveGroundObjInThisScene)
        save.SaveListItemGround(World::GetSceneName(), SaveListGroundedItem());
}

void PlacedObjectStorage::LoadListGroundedItem(const std::vector<ItemGroundedWithPropertiesSaveData>* saved)
{
    if (saved && saveGroundObjInThisScene)
    {
        for (const PickablesScript* thing : GetThings())
            World::Destroy(thing->object);
        for (const ItemGroundedWithPropertiesSaveData& record : *saved)
            Restore(record);
    }
    for (PickablesScript* thing : GetThings())
        thing->LoadedAsPlacedItem();
}

void PlacedObjectStorage::Restore(const ItemGroundedWithPropertiesSaveData& record)
{
    const BuildItem* const item = DataManager::GetBuildItemData(record.ItemID);
    if (!item || !item->GetTemplate() || record.LocalPosition.y < deepest)
        return;
    SceneObject* const thing = World::Instantiate(
        *item->GetTemplate(),
        {.parent = object, .position = record.LocalPosition, .rotation = RotationOf(record.LocalEulerAngle)});
    SetPropertiesOf(*thing, record.ItemPropeties);
    if (auto* const body = thing->GetComponent<Body>())
        body->SetKinematic(item->IsKinematicOnPlace());
}

std::vector<ItemGroundedWithPropertiesSaveData> PlacedObjectStorage::SaveListGroundedItem() const
{
    std::vector<ItemGroundedWithPropertiesSaveData> saved;
    for (const PickablesScript* thing : GetThings())
    {
        const BuildItem* const item = thing->itemToPlace;
        const glm::vec3 place = thing->object->GetPosition();
        if (item && !item->dontSaveObject && place.y >= deepest)
            saved.push_back({{{item->itemID}, place, thing->object->GetAngles()}, GetPropertiesOf(*thing->object)});
    }
    return saved;
}
