#include "game/quests/QuestID.h"

#include "engine/data/Describe.h"
#include "game/quests/QuestNPC.h"

#include <algorithm>

void Describe(Description& description, QuestID& id)
{
    std::string& text = id;
    description.Visit(text);
    if (id.empty() || !description.IsText())
        return;
    const auto* const chain = LoadAsset<QuestChain>("data/quests/" + id.GetChain() + ".json");
    if (!chain || std::ranges::count(*chain, text, &QuestNPC::QuestID) == 0)
        description.ReportFault("finds no quest \"" + id + '"');
}
