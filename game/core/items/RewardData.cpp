#include "game/core/items/RewardData.h"

#include "engine/data/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(RewardData)
{
    FIELDS(type, amount, id, otherSprite, otherName, itemRarity);
    if (type == RewardType::Item && id.empty())
        description.ReportFault("does not say which item it is: \"id\"");
}

static CurrencyType CurrencyOf(RewardType type)
{
    return type == RewardType::Ticket ? CurrencyType::Ticket : static_cast<CurrencyType>(type);
}

static bool IsMoney(RewardType type)
{
    return type == RewardType::Lp || type == RewardType::Crsytal || type == RewardType::Ticket;
}

static const BuildItem* FindItem(const RewardData& reward)
{
    return reward.type == RewardType::Item ? DataManager::GetBuildItemData(reward.id) : nullptr;
}

void RewardData::GrantReward(bool notify) const
{
    if (IsMoney(type))
        GameManager::Instance()->AddCurrency(CurrencyOf(type), amount, notify);
    else if (const BuildItem* const item = FindItem(*this))
        InventoryManager::Instance()->globalBag.AddItem(*item, {.count = static_cast<int>(amount), .notify = notify});
}

void RewardData::NotifyRewardObtained() const
{
    if (IsMoney(type))
        GameManager::Instance()->NotifyGain(CurrencyOf(type), amount);
    else if (const BuildItem* const item = FindItem(*this))
        for (int i = 0; i < amount; ++i)
            PopupTextManager::Instance()->leftPopup->AddNotify({.textID = "popup-obtain-item",
                                                                .nameID = item->itemNameID,
                                                                .kind = NotifyKind::Item,
                                                                .icon = item->itemSprite});
}

std::string RewardData::GetSpriteImg() const
{
    if (type == RewardType::Other)
        return otherSprite;
    const BuildItem* const item = FindItem(*this);
    return item ? item->itemSprite : GameManager::Instance()->GetSpriteCurrency(CurrencyOf(type));
}

std::string RewardData::GetNameFinal() const
{
    if (type == RewardType::Other)
        return otherName;
    if (type == RewardType::Ticket)
        return CurrencyFormat::AddUnit(CurrencyFormat::FormatNumber(amount), "general-ticket");
    const BuildItem* const item = FindItem(*this);
    return item ? LanguageLibraryManager::GetText(item->itemNameID)
                : CurrencyFormat::FormatCurrency(amount, CurrencyOf(type), /*abbreviate*/ false);
}

bool RewardData::Fit(const std::vector<RewardData>& rewards)
{
    int items = 0;
    for (const RewardData& reward : rewards)
        items += reward.type == RewardType::Item ? static_cast<int>(reward.amount) : 0;
    return items == 0 || !InventoryManager::Instance()->globalBag.CheckInventoryIsFull(items);
}

bool RewardData::HaveRoom(const std::vector<RewardData>& rewards)
{
    if (Fit(rewards))
        return true;
    PopupTextManager::Instance()->Refuse("popup-inventory-not-enough");
    return false;
}
