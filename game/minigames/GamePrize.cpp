/*
 * Picks a prize, special or ordinary, and hands it over. The public Give draws the thing and
 * settles the amount; the static one fills the bag, lays the rest on the floor and saves, and can
 * be called alone for a thing already chosen.
 */
#include "game/minigames/GamePrize.h"

#include "engine/data/Describe.h"
#include "engine/navigation/Navigation.h"
#include "game/core/CooldownManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(GamePrize) { FIELDS(reward, specialReward, specialCooldownID); }

bool GamePrize::IsSpecialNow() const
{
    const bool hasToWait =
        !specialCooldownID.empty() && !CooldownManager::Instance()->IsCooldownDone(specialCooldownID);
    // ComesNow is asked last, only when the wait is over and there is something special to give.
    return !hasToWait && !specialReward.itemChances.empty() && specialReward.ComesNow();
}

/// Her bag had room when the game began, but she may have filled it since. So it lies before her.
static void LayDown(const BuildItem& thing, int amount)
{
    constexpr float reach = 0.8f, high = 0.4f;
    const SceneObject& player = *PlayerScript::Instance()->object;
    const glm::vec3 before = player.GetPosition() + player.GetForward() * reach;
    // Looks for walkable ground near the point before her; if there is none, the point itself
    // serves. Three things then lie at 0, 0.4 and 0.8 metres above it.
    const glm::vec3 floor = Navigation::FindNearest(before, 2).value_or(before);
    for (int i = 0; i < amount; ++i)
        World::Instantiate(*thing.GetTemplate(), {.parent = PlacedObjectStorage::Instance()->object,
                                                  .position = floor + glm::vec3(0, high * static_cast<float>(i), 0)});
    PopupTextManager::Instance()->Refuse("popup-inventory-full", {.SubtextID = "prize-on-floor"});
}

void GamePrize::Give(int amount) const
{
    const bool isSpecial = IsSpecialNow();
    const BuildItem* const thing = isSpecial ? specialReward.GetRandomItem() : reward.GetRandomItem();
    if (!thing)
        return;
    if (isSpecial)
    {
        amount = 1;
        // Begins only after a thing was really drawn, so an empty draw costs no waiting time.
        if (!specialCooldownID.empty())
            CooldownManager::Instance()->StartCooldown(specialCooldownID);
    }
    Give(*thing, amount);
}

void GamePrize::Give(const BuildItem& thing, int amount)
{
    const int packed = InventoryManager::Instance()->globalBag.AddItem(thing, {.count = amount, .notify = true});
    // If 5 are given and 3 find room, 2 are laid down. Saving comes after both.
    if (packed < amount)
        LayDown(thing, amount - packed);
    AudioManager::Instance()->PlaySFX("buy-item");
    OfflineDataManager::Instance()->SaveAllData();
}

void GamePrize::AddTo(std::vector<const BuildItem*>& list) const
{
    reward.AddTo(list);
    specialReward.AddTo(list);
}
