/*
 * Reads errands from their data and answers what their goals ask for, which goal a deed counts
 * towards and where the map leads for it. A goal is known only by its index in the list of
 * bounties or deliveries. CreateProgress, FindGoal and GetPlace all use that same index, so the
 * order of the list ties an errand's content to its progress.
 */
#include "game/quests/errands/MiniQuestData.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/core/items/BuildItem.h"
#include "game/quests/CanBeMet.h"

#include <algorithm>
#include <filesystem>

void Describe(Description& description, MiniQuestID& id)
{
    DescribeName(description, id, "errand",
                 [](const std::string& id) { return std::filesystem::exists("data/errands/" + id + ".json"); });
}

DESCRIBE(NoteOnTheWay) { FIELDS(stringID, iconSprite, background, textColor, durationHold, sfxPopup, metres); }

DESCRIBE(BaseMiniQuestData)
{
    // Comes before FIELDS, so that the file name is only the fallback for an id that the data
    // gives itself.
    if (QuestID.empty())
        QuestID = description.GetFileName();
    FIELDS(QuestID, QuestTitleID, QuestDescID, QuestPopUpTextID, isOnlyLastStepTold, NotesOnTheWay, itemToCarry,
           itemToBringBack, Rewards, sceneLocation, markableTargetIDEnum, availableTime, isGiverNeeded);
    NameAfter(QuestID, {&QuestTitleID, &QuestDescID, &QuestPopUpTextID});
}

ErrandPlace BaseMiniQuestData::GetGiverPlace() const { return {NameOfValue(markableTargetIDEnum), sceneLocation.name}; }

bool BaseMiniQuestData::IsPossible() const
{
    // One goal whose target can't be met is enough to rule out the whole errand.
    for (std::size_t goal = 0; goal < CountGoals(); ++goal)
        if (!CanBeMet(GetPlace(static_cast<int>(goal)).targetID))
            return false;
    return true;
}

DESCRIBE(EnemyBounty) { FIELDS(deeds, of, RandBountyAmount, picture, sceneLocation, markableTargetIDEnum); }

DESCRIBE(BountyMiniQuestData)
{
    BaseMiniQuestData::Describe(description);
    FIELDS(EnemyBounties);
}

std::vector<float> BountyMiniQuestData::CreateProgress() const
{
    std::vector<float> amounts;
    // The second number is left out: the default {1, 2} asks for 1, and {3, 6} for 3, 4 or 5. Each
    // call draws anew, so the caller has to keep the result.
    for (const EnemyBounty& bounty : EnemyBounties)
        amounts.push_back(static_cast<float>(
            Chance::Whole(static_cast<int>(bounty.RandBountyAmount.x), static_cast<int>(bounty.RandBountyAmount.y))));
    return amounts;
}

int BountyMiniQuestData::FindGoal(Deed deed, const std::string& target) const
{
    const auto counts = [&](const EnemyBounty& bounty)
    {
        // An empty `of` takes whatever target there is, but an empty `deeds` matches nothing.
        return std::ranges::count(bounty.deeds, deed) > 0
               && (bounty.of.empty() || std::ranges::count(bounty.of, target) > 0);
    };
    const auto found = std::ranges::find_if(EnemyBounties, counts);
    return found != EnemyBounties.end() ? static_cast<int>(found - EnemyBounties.begin()) : -1;
}

ErrandPlace BountyMiniQuestData::GetPlace(int goal) const
{
    // The index isn't checked: it must be below CountGoals(), and a -1 from FindGoal must be
    // sorted out before.
    const EnemyBounty& bounty = EnemyBounties[goal];
    if (bounty.sceneLocation.name.empty())
        return GetGiverPlace();
    return {NameOfValue(bounty.markableTargetIDEnum), bounty.sceneLocation.name};
}

// Needs the giver alone, because FindGoal counts deeds without asking where they were done.
bool BountyMiniQuestData::IsPossible() const { return CanBeMet(GetGiverPlace().targetID); }

DESCRIBE(SingleDeliveryData) { FIELDS(receiver, descStringID, sceneLocation, markableTargetIDEnum); }

DESCRIBE(DeliveryMiniQuestData)
{
    BaseMiniQuestData::Describe(description);
    FIELDS(DeliveryDatas);
}

int DeliveryMiniQuestData::FindGoal(Deed deed, const std::string& target) const
{
    const auto found = std::ranges::find(DeliveryDatas, target, &SingleDeliveryData::receiver);
    const bool isThere = deed == Deed::Deliver && found != DeliveryDatas.end();
    return isThere ? static_cast<int>(found - DeliveryDatas.begin()) : -1;
}

ErrandPlace DeliveryMiniQuestData::GetPlace(int goal) const
{
    const SingleDeliveryData& delivery = DeliveryDatas[goal];
    return {NameOfValue(delivery.markableTargetIDEnum), delivery.sceneLocation.name};
}
