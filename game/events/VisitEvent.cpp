/*
 * Plans, remembers and rewards the visit of somebody who wants an item or money. Initialize takes
 * the visit from its saved line, or else draws a new one, and then brings the NPC. StartEvent and
 * EndEvent move its stage on, and the other methods read what is asked for, counted and owed from
 * the same visit. It holds numbers into the lists of the event, so reordering a list changes what
 * a saved visit means.
 */
#include "game/events/VisitEvent.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/core/RangeRandom.h"
#include "game/core/items/BuildItem.h"
#include "game/events/NPCEventBaseClass.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/localisation/CurrencyFormat.h"

DESCRIBE(RewardDropData) { FIELDS(reward, chances); }
DESCRIBE(VisitEvent)
{
    EventBaseClass::Describe(description);
    FIELDS(spawnPos, idlePos, talks, items, prices, amountValue, showsAmount, rewardList, wishText, afterTalk);
}

template <class List> static int ChooseFrom(const List& list)
{
    return Chance::Whole(0, static_cast<int>(list.size()));
}

/// Nobody brings what the player has already, if there can be only one of it.
static float GetShare(const RewardDropData& row) { return row.reward.IsOwned() ? 0 : row.chances; }

/// Which row it is, with chances in proportion to their weights.
static int ChooseReward(const std::vector<RewardDropData>& rows)
{
    // The draw returns a reference to a row, and its distance from the first row is the index: 2
    // for the third. Without rows it is -1, which the other methods take as no reward.
    return rows.empty() ? -1 : static_cast<int>(&Chance::OneByShare(rows, GetShare) - rows.data());
}

/// In turn: nobody tells her the same twice running.
int VisitEvent::ChooseTalk() const
{
    // An entry is only added if this event has none yet, so the drawn number counts just the first
    // time. Later the stored number goes up by one and wraps: of three talks, 2 is followed by 0.
    const auto [last, isFirst] = OfflineDataManager::Instance()->lastTalk.try_emplace(eventID, ChooseFrom(talks));
    if (!isFirst)
        last->second = (last->second + 1) % static_cast<int>(talks.size());
    return last->second;
}

void VisitEvent::Plan()
{
    // If there are prices, wish is an index into them and the amount is 1; otherwise it is an
    // index into items, and the amount is drawn.
    visit = {.stage = VisitStage::Asks,
             .spawnPos = ChooseFrom(spawnPos),
             .idlePos = ChooseFrom(idlePos),
             .talk = ChooseTalk(),
             .wish = prices.empty() ? ChooseFrom(items) : ChooseFrom(prices),
             .amount = prices.empty() ? RangeRandom::RandomInt(amountValue + glm::vec2(0, 1)) : 1,
             .reward = ChooseReward(rewardList)};
}

bool VisitEvent::ReadVisit(const std::string& line, Visit& visit)
{
    // The line is the event's ID, a bar and the visit as JSON. The first bar divides it, so an ID
    // mustn't contain one, while bars in the JSON do no harm. Without a bar, visit stays as it
    // was.
    const std::size_t values = line.find('|');
    if (values != std::string::npos)
        FromJson(visit, line.substr(values + 1));
    return values != std::string::npos;
}

bool VisitEvent::Recall()
{
    if (!ReadVisit(loadedEventData, visit))
        return false;
    if (HasPromise())
        StartEvent();
    return true;
}

bool VisitEvent::IsComplete() const
{
    // Plan draws an index from each of these three lists, so each needs an entry.
    return EventBaseClass::IsComplete() && !spawnPos.empty() && !idlePos.empty() && !talks.empty();
}

void VisitEvent::Initialize()
{
    if (!Recall())
        Plan();
    spawnedNPC = Bring(GetRandomNPCTemplate(), GetSpawnPoint()).GetComponent<NPCEventBaseClass>();
    spawnedNPC->Come(isThereAlready);
}

void VisitEvent::FinishEvent()
{
    if (spawnedNPC)
        spawnedNPC->BackToSpawn();
}

void VisitEvent::StartEvent() { visit.stage = VisitStage::Waits; }

void VisitEvent::EndEvent() { visit.stage = VisitStage::Over; }

std::string VisitEvent::SaveEventPropertyData() const { return NeedsPlayer() ? eventID + '|' + ToJson(visit) : ""; }

/// For all that she has given them.
bool VisitEvent::OwesPresent(const std::string& line) const
{
    // Read into a visit of its own, so that the current one isn't touched. Given 3 of 3 with
    // reward 0, a present is owed; with reward -1, none is.
    Visit then;
    const bool hasWaited = ReadVisit(line, then) && then.stage == VisitStage::Waits;
    return hasWaited && then.given >= then.amount && then.reward >= 0;
}

std::vector<SubstituteText> VisitEvent::GetSubstitutes() const
{
    const BuildItem* const item = GetItem();
    return {{"{val}", std::to_string(visit.amount)},
            {"{money}", CurrencyFormat::FormatCurrency(GetPrice(), CurrencyType::Lp, /*abbreviate*/ false)},
            {"{item}", item ? "<text=" + item->itemNameID + ">" : ""}};
}

const BuildItem* VisitEvent::GetItem() const
{
    const BuildItem* const askedFor = GetTalk().item;
    // An item named by the talk goes before the drawn one. Null comes back if there is neither, so
    // callers have to allow for it.
    return askedFor || items.empty() ? askedFor : items[visit.wish];
}

std::string VisitEvent::GetCounter() const
{
    return showsAmount ? std::to_string(visit.given) + '/' + std::to_string(visit.amount) : "";
}

/// She may have found it elsewhere since they came.
bool VisitEvent::HasRoomForReward()
{
    // The new choice is stored in the visit, so the room checked below is for the very thing that
    // GiveReward will hand over. No reward needs no room.
    if (visit.reward >= 0 && rewardList[visit.reward].reward.IsOwned())
        visit.reward = ChooseReward(rewardList);
    return visit.reward < 0 || RewardData::HaveRoom({rewardList[visit.reward].reward});
}

void VisitEvent::GiveReward() const
{
    // Neither room nor ownership is checked here, so HasRoomForReward has to be asked before.
    if (visit.reward >= 0)
        rewardList[visit.reward].reward.GrantReward(/*notify*/ true);
}
