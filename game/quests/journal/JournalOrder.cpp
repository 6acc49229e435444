/*
 * Turns the quest records into the sorted list that the journal shows. It first notes which quests
 * follow others, then uses that to pick those the player may see, gives each a status and sorts by
 * it. The entries point into the vector that was passed in, so they hold only as long as it stays
 * alive and unchanged.
 */
#include "game/quests/journal/JournalOrder.h"

#include "game/core/PopularityRankManager.h"
#include "game/quests/QuestManager.h"

#include <algorithm>
#include <map>

/// Of a quest that can be seen.
static QuestCardStatus GetStatus(const QuestData& data)
{
    // Asked before IsStarted, so that a claimed quest counts as done whatever that says.
    if (data.isClaimed)
        return QuestCardStatus::Inactive;
    if (data.IsStarted())
        return QuestCardStatus::Active;
    const bool hasLevel = PopularityRankManager::Instance()->IsRequiredLevelMet(data.quest->minLevelRequirement);
    return hasLevel ? QuestCardStatus::Upcoming : QuestCardStatus::Locked;
}

std::vector<JournalEntry> SortForJournal(const std::vector<QuestData>& quests)
{
    std::map<std::string, bool> followUps;  // whether the quest before them is done
    // A quest that follows several others opens once one of them is claimed: with A claimed and B
    // not, both leading to C, C gets true. The key is there even when the value is false, and the
    // lookups below rely on that.
    for (const QuestData& data : quests)
        followUps[data.quest->NextQuestID] |= data.isClaimed;

    std::vector<JournalEntry> entries;
    for (const QuestData& data : quests)
    {
        const QuestNPC& quest = *data.quest;
        const auto followUp = followUps.find(quest.QuestID);
        // A follow-up depends only on the quests that lead to it. The stand and the required
        // quests are asked for just those that nothing leads to.
        const bool isOffered = followUp == followUps.end()
                                   ? quest.IsRequiredStandUnlocked() && quest.AreRequiredQuestsClaimed()
                                   : followUp->second;
        if (quest.showQuestOnQuestLog && (isOffered || data.IsStarted() || data.isClaimed))
            entries.push_back({&data, GetStatus(data)});
    }

    const auto getRank = [&](const JournalEntry& entry)
    {
        const bool canBegin = entry.status == QuestCardStatus::Upcoming || entry.status == QuestCardStatus::Locked;
        // False sorts before true, so chains that begin come first within Upcoming and within
        // Locked. For the other statuses this is false, which leaves them in their given order.
        return std::pair(entry.status, canBegin && followUps.contains(entry.data->quest->QuestID));
    };
    // Sorts by the order in which QuestCardStatus lists its values, so moving one there moves its
    // group in the journal. Being stable, it keeps equal entries in the order of the input.
    std::ranges::stable_sort(entries, {}, getRank);
    return entries;
}
