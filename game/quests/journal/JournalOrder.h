#pragma once
#include <vector>

struct QuestData;

enum class QuestCardStatus
{
    Active,
    Upcoming,  // she can take it on
    Locked,    // and so she can when the canteen has the level for it
    Inactive   // done
};

/// A quest that the journal tells of.
struct JournalEntry
{
    const QuestData* data;
    QuestCardStatus status;
};

/// What the player is busy with comes first, then what she can begin, and last what she has done. Of what she can
/// begin, new chains come before those that go on.
std::vector<JournalEntry> SortForJournal(const std::vector<QuestData>& quests);
