/*
 * Treats money, items, pets, pet houses and posters as one kind of reward that can be granted,
 * named and shown. The type decides which manager is asked, and the id finds the thing there.
 * Callers can check for room in the bag with Fit or HaveRoom first, as GrantReward does not do so
 * itself.
 */
#include "game/core/items/RewardData.h"

#include "engine/data/Describe.h"
#include "game/activities/board/MadingManager.h"
#include "game/core/GameManager.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/pets/PetData.h"
#include "game/pets/PetDataManager.h"
#include "game/pets/PetHouseData.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "game/ui/notify/PopupTextManager.h"

#include <cmath>
#include <filesystem>

/// Where things of that kind are described. Empty if it is none.
static std::string FolderOf(RewardType type)
{
    switch (type)
    {
    case RewardType::Item: return "data/items/";
    case RewardType::Pet: return "data/pets/";
    case RewardType::PetHouse: return "data/pethouses/";
    default: return "";
    }
}

DESCRIBE(RewardData)
{
    FIELDS(type, amount, id, otherSprite, otherName, itemRarity);
    // Kinds without a folder, such as money and posters, pass without a check of their id. For the
    // others a missing file is reported while the content is read, not when the reward is granted.
    const std::string folder = FolderOf(type);
    if (!folder.empty() && !std::filesystem::exists(folder + id + ".json"))
        description.ReportFault(id.empty() ? "does not say the \"id\" of the " + NameOfValue(type)
                                           : "is an unknown " + NameOfValue(type) + ": \"" + id + '"');
}

bool RewardData::IsMoney() const
{
    return type == RewardType::Lp || type == RewardType::Crsytal || type == RewardType::Ticket;
}

static CurrencyType CurrencyOf(RewardType type)
{
    // The cast needs Lp and Crsytal to have the same numbers in both enums, so keep them in step.
    // It means something only for types that pass IsMoney.
    return type == RewardType::Ticket ? CurrencyType::Ticket : static_cast<CurrencyType>(type);
}

const ItemData* RewardData::FindThing() const
{
    switch (type)
    {
    case RewardType::Item: return DataManager::GetBuildItemData(id);
    case RewardType::Pet: return PetDataManager::Instance()->GetPet(id);
    case RewardType::PetHouse: return PetDataManager::Instance()->GetPetHouse(id);
    default: return nullptr;
    }
}

static const MadingData* FindPoster(const RewardData& reward)
{
    // Posters are no ItemData, so FindThing gives null for them and they need this search of their
    // own.
    return reward.type == RewardType::Mading ? MadingManager::Instance()->GetMadingData(reward.id) : nullptr;
}

static std::string FindNameID(const RewardData& reward)
{
    if (const MadingData* const poster = FindPoster(reward))
        return poster->nameID;
    const ItemData* const thing = reward.FindThing();
    // An unknown id stands in for the missing name.
    return thing ? thing->itemNameID : reward.id;
}

bool RewardData::IsOwned() const
{
    switch (type)
    {
    case RewardType::Pet: return PetDataManager::Instance()->isPetOwned(id);
    case RewardType::PetHouse: return PetDataManager::Instance()->isPetHouseOwned(id);
    case RewardType::Mading: return MadingManager::Instance()->IsUnlocked(id);
    // Money and items can be gained again and again, so they never count as owned.
    default: return false;
    }
}

void RewardData::GrantReward(bool notify) const
{
    // Looked up first because both the choice below and the notice at the end depend on it.
    const BuildItem* const item = type == RewardType::Item ? DataManager::GetBuildItemData(id) : nullptr;
    if (IsMoney())
        GameManager::Instance()->AddCurrency(CurrencyOf(type), amount, notify);
    else if (item)
        InventoryManager::Instance()->globalBag.AddItem(*item, {.count = static_cast<int>(amount), .notify = notify});
    else if (type == RewardType::Pet)
        PetDataManager::Instance()->UnlockPet(id);
    else if (type == RewardType::PetHouse)
        PetDataManager::Instance()->UnlockPetHouse(id);
    else if (type == RewardType::Mading)
        MadingManager::Instance()->UnlockMading(id);
    if (notify && !IsMoney() && !item)  // those tell it themselves
        NotifyRewardObtained();
}

void RewardData::NotifyRewardObtained() const
{
    // Can also be called on its own, to tell of a reward without granting it; therefore it handles
    // money and items as well.
    if (IsMoney())
        return GameManager::Instance()->NotifyGain(CurrencyOf(type), amount);
    if (type == RewardType::Other)
        return;
    // An item gets a line for each piece, so an amount of 3 gives three lines; a pet, pet house or
    // poster gets one.
    const int lines = type == RewardType::Item ? static_cast<int>(std::ceil(amount)) : 1;
    for (int i = 0; i < lines; ++i)
        PopupTextManager::Instance()->TellItem(FindNameID(*this), GetSpriteImg());
}

std::string RewardData::GetSpriteImg() const
{
    // The order matters: money and Other have no thing to look up, and a poster must be tried
    // before FindThing.
    if (IsMoney())
        return GameManager::Instance()->GetSpriteCurrency(CurrencyOf(type));
    if (type == RewardType::Other)
        return otherSprite;
    if (const MadingData* const poster = FindPoster(*this))
        return poster->id;  // its model
    const ItemData* const thing = FindThing();
    return thing ? thing->itemSprite : "";
}

std::string RewardData::GetNameFinal() const
{
    if (type == RewardType::Other)
        return otherName;
    // Tickets are money too, but get their unit from a text of their own, so they are handled
    // before the general case.
    if (type == RewardType::Ticket)
        return CurrencyFormat::AddUnit(CurrencyFormat::FormatNumber(amount), "general-ticket");
    return IsMoney() ? CurrencyFormat::FormatCurrency(amount, CurrencyOf(type), /*abbreviate*/ false)
                     : LanguageLibraryManager::GetText(FindNameID(*this));
}

bool RewardData::Fit(const std::vector<RewardData>& rewards)
{
    // All items are added up, since they have to fit together: amounts of 2 and 3 need room for 5.
    // Fractions are cut off as in GrantReward.
    int items = 0;
    for (const RewardData& reward : rewards)
        items += reward.type == RewardType::Item ? static_cast<int>(reward.amount) : 0;
    // Without items the bag is not asked, so a full one does not hold back money or a pet.
    return items == 0 || !InventoryManager::Instance()->globalBag.CheckInventoryIsFull(items);
}

bool RewardData::HaveRoom(const std::vector<RewardData>& rewards)
{
    // Unlike Fit, this tells the player why it fails, so use Fit for a silent check.
    if (Fit(rewards))
        return true;
    PopupTextManager::Instance()->Refuse("popup-inventory-not-enough");
    return false;
}
