/*
 * Leads an NPC through a list of wishes, from a first talk to a last one. All progress is two
 * numbers in the save record, the wish she is at and how many items she got for it, and Refresh
 * derives triggers, marks, canvases and visitors from them, so it must follow each change. Talks
 * drive the order: most steps hide the interactions, start a talk and name the method that goes on
 * when it ends, until Refresh shows them again.
 */
#include "game/activities/WitchGiveItemManager.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Image.h"
#include "engine/ui/pieces/Label.h"
#include "game/core/Deed.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/OnTriggerGiveItem.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/NPCQuestMarks.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/quests/dialogue/StoryFade.h"
#include "game/save/SavedAsOne.h"
#include "game/shop/LootboxPrize.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>
#include <fmt/format.h>

DESCRIBE(WitchGiveItemManager)
{
    FIELDS(npcController, dialogScript, requestCanvas, requestCanvasImage, requestCanvasProgressText, itemRequests,
           lastPresents, objectsAfterAllItemsGiven, objectToScale, startingScale, finishedScale, startingPlace,
           finishedPlace, placeBeforeBus, placeOnBus);
    OPERATION(InteractDialogueNPC);
    OPERATION(GiveItem);
    OPERATION(GetOnBus);
}

DESCRIBE(WitchItemRequest) { FIELDS(requiredItem, requiredAmount, presents, presentTextID, visitors); }

// What the record says beside the number of the wish that she has now. Below 0 she has not begun.
static constexpr int allGiven = 999, finished = 1000;

// A reference into the record, so assigning or counting up changes the save data itself.
static int& CurrRequestedItemIdx() { return OfflineDataManager::Instance()->witchCurrRequestedIdx; }
static int& CurrItemGivenAmount() { return OfflineDataManager::Instance()->witchCurrItemGivenAmount; }
static bool IsFinished() { return CurrRequestedItemIdx() == finished; }

int WitchGiveItemManager::CountFulfilled() const
{
    // With 3 wishes, -1 gives 0, 1 gives 1, and both 999 and 1000 give 3. The list must stay
    // shorter than those marks.
    return std::clamp(CurrRequestedItemIdx(), 0, static_cast<int>(itemRequests.size()));
}

const WitchItemRequest* WitchGiveItemManager::FindRequest() const
{
    const bool isAnyLeft = CountFulfilled() < static_cast<int>(itemRequests.size());
    // Before the first talk nothing is fulfilled either, so the count alone would let a negative
    // index through.
    return CurrRequestedItemIdx() >= 0 && isAnyLeft ? &itemRequests[CurrRequestedItemIdx()] : nullptr;
}

void WitchGiveItemManager::OnStarted()
{
    // The record is read only once GameManager is initialized.
    GameManager::WaitUntilInitialize(this, &WitchGiveItemManager::LoadWitchState);
}

void WitchGiveItemManager::LoadWitchState()
{
    Refresh();
    // 0 seconds puts her where the record says at once, with her legs still.
    UpdateScale(0);
}

void WitchGiveItemManager::HideInteractions()
{
    npcController->SetInteractionTriggerAndCanvas(false);
    npcController->questUtility->SetActiveGiveItemInteraction(false);
}

void WitchGiveItemManager::Refresh()
{
    const WitchItemRequest* const request = FindRequest();
    // True when everything was given but the player had no room for the presents.
    const bool isPresentLeft = request && CurrItemGivenAmount() >= request->requiredAmount;
    NPCQuestUtility& parts = *npcController->questUtility;
    parts.interactionTrigger->SetActive(!IsFinished());
    if (request)
        parts.giveItemInteraction->requiredItems = {request->requiredItem};
    parts.SetActiveGiveItemInteraction(request && !isPresentLeft);

    // She calls for a talk when a present waits, before the first wish and after the last one, but
    // not while items are missing.
    parts.SetQuestCanvas(isPresentLeft || (!request && !IsFinished()));
    for (NPCQuestMarks* marks : parts.GetMarks())
        if (CurrRequestedItemIdx() < 0)
            marks->SetQuestAvailable();
        else
            marks->SetMiniQuestCompleted();
    requestCanvas->SetActive(request && !isPresentLeft);
    RefreshRequestCanvas();

    // The pointer difference is the wish's index. Visitors of the first wish, index 0, are there
    // while exactly 1 is fulfilled and leave with the next; those of the last stay until she is
    // finished.
    for (const WitchItemRequest& each : itemRequests)
        if (each.visitors)
            each.visitors->SetActive(!IsFinished() && CountFulfilled() == &each - itemRequests.data() + 1);
    objectsAfterAllItemsGiven.ApplyAfterQuest(IsFinished());
}

void WitchGiveItemManager::RefreshRequestCanvas() const
{
    const WitchItemRequest* const request = FindRequest();
    if (!request)
        return;
    requestCanvasImage->SetPicture(request->requiredItem->itemSprite);
    requestCanvasProgressText->SetText(fmt::format("{}/{}", CurrItemGivenAmount(), request->requiredAmount));
}

void WitchGiveItemManager::UpdateScale(float seconds) const
{
    // After 1 of 4 wishes this is 0.25, a quarter of the way in both size and place. The list must
    // not be empty, as its size divides.
    const float share = static_cast<float>(CountFulfilled()) / static_cast<float>(itemRequests.size());
    TweenCourse course{.seconds = seconds, .ease = EaseType::easeInOutSine};
    ScaleTo(objectToScale.Get(), glm::mix(startingScale, finishedScale, share), course);

    Animator& legs = *npcController->object->GetComponent<Animator>();
    legs.Set("MoveState", seconds > 0 ? 0.2f : 0);
    // Only the walk gets this end; the scaling was started without it.
    course.onDone = [&legs] { legs.Set("MoveState", 0); };
    MoveTo(npcController->object, glm::mix(startingPlace->GetPosition(), finishedPlace->GetPosition(), share), course);
}

void WitchGiveItemManager::InteractDialogueNPC()
{
    const WitchItemRequest* const request = FindRequest();
    // The presents that found no room are tried again here, instead of telling the wish once more.
    if (request && CurrItemGivenAmount() >= request->requiredAmount)
        return FulfilRequest();
    // Nothing can be started during the talk. Each of the three talks leads to a Refresh in the
    // end, which brings the interactions back.
    HideInteractions();
    if (CurrRequestedItemIdx() < 0)
        dialogScript->PlayTalk("start-quest", {.onEnd = {this, &WitchGiveItemManager::BeginRequests}});
    else if (!request)
        dialogScript->PlayTalk("finish-quest", {.onEnd = {this, &WitchGiveItemManager::EndLastTalk}});
    else
        SayRequest();
}

void WitchGiveItemManager::BeginRequests()
{
    // From -1 to 0 makes FindRequest find the first wish, which SayRequest then tells.
    CurrRequestedItemIdx() = 0;
    CurrItemGivenAmount() = 0;
    SayRequest();
}

/// "wish-1-start" in data/LanguageLibrary is the first one.
static std::string TalkOfRequest(int request) { return fmt::format("wish-{}", request + 1); }

void WitchGiveItemManager::SayRequest()
{
    dialogScript->PlayTalk(TalkOfRequest(CurrRequestedItemIdx()) + "-start",
                           {.onEnd = {this, &WitchGiveItemManager::Refresh}});
}

void WitchGiveItemManager::GiveItem()
{
    const WitchItemRequest* const request = FindRequest();
    if (!request)
        return;
    // Lives until the method returns, so the taken item, the count and any presents fall within
    // it.
    const SavedAsOne changes;
    PlayerScript::Instance()->pickupScript->DestroyCurrHeldItem();
    AudioManager::Instance()->PlaySFX("GiveItemQuest");
    Deeds::done.Raise(Deed::Give, request->requiredItem->itemID);
    // With 3 required, the third item raises the count from 2 to 3 and fulfils the wish; the first
    // two only refresh what is shown.
    if (++CurrItemGivenAmount() >= request->requiredAmount)
        FulfilRequest();
    else
        Refresh();
}

/// Who has such a pet or poster already gets what it is worth.
static void Give(const std::vector<RewardData>& presents)
{
    for (const RewardData& present : presents)
        if (const auto refund = LootboxPrize::Take(present).refund)
            GameManager::Instance()->NotifyGain(refund->currency, refund->amount);
}

/// She keeps her present until there is room for it.
void WitchGiveItemManager::FulfilRequest()
{
    // Both callers have made sure that there is a wish. The presents belong to the list and not to
    // the record, so the reference stays good when the index moves on.
    const std::vector<RewardData>& presents = FindRequest()->presents;
    // The count stays full, so Refresh shows the mark of a waiting present, and the next talk
    // comes back here.
    if (!RewardData::HaveRoom(presents))
        return Refresh();
    const SavedAsOne changes;
    Give(presents);
    // Taken before the index moves on, so index 0 still thanks with "wish-1-finish".
    const std::string talk = TalkOfRequest(CurrRequestedItemIdx());
    ++CurrRequestedItemIdx();
    CurrItemGivenAmount() = 0;
    // After the last of 3 wishes the index is 3, which finds none and becomes 999. Her last talk
    // is still to come.
    if (!FindRequest())
        CurrRequestedItemIdx() = allGiven;
    HideInteractions();
    requestCanvas->SetActive(false);
    dialogScript->PlayTalk(talk + "-finish", {.onEnd = {this, &WitchGiveItemManager::GoOn}});
}

void WitchGiveItemManager::GoOn()
{
    const Callback<> end{this, &WitchGiveItemManager::EndThanks};
    // After the thanks she tells the next wish at once; after the last wish there is none, and the
    // end is called directly.
    if (FindRequest())
        dialogScript->PlayTalk(TalkOfRequest(CurrRequestedItemIdx()) + "-start", {.onEnd = end});
    else
        end();
}

static std::string NameWithAmount(const RewardData& present)
{
    // Money never gets its amount added here, and a single piece shows no ×1.
    const bool areMany = !present.IsMoney() && present.amount > 1;
    return present.GetNameFinal() + (areMany ? fmt::format(" ×{}", present.amount) : "");
}

/// Notices are not seen during a talk, so the one that tells what the player has got comes a little late, like her.
void WitchGiveItemManager::EndThanks()
{
    constexpr float slowly = 4;
    Refresh();
    UpdateScale(slowly);
    // FulfilRequest has already moved on, so the wish just fulfilled is one back: after the first,
    // the count is 1 and the index 0. After the last, 999 is clamped to the size, which gives the
    // last wish.
    const WitchItemRequest& request = itemRequests[CountFulfilled() - 1];
    for (const RewardData& present : request.presents)
        PopupTextManager::Instance()->Tell("popup-obtain-item",
                                           {.SubtextID = request.presentTextID,
                                            .icon = present.GetSpriteImg(),
                                            .duration = 6,
                                            .substituteText = {{"{item}", NameWithAmount(present)}}});
}

// FinishRequests runs as the callback of the fade, so the player is not seen to jump.
void WitchGiveItemManager::EndLastTalk() { ChangeInTheDark({this, &WitchGiveItemManager::FinishRequests}); }

void WitchGiveItemManager::FinishRequests()
{
    const SavedAsOne changes;
    CurrRequestedItemIdx() = finished;
    PlayerScript::Instance()->TeleportPlayer(*placeBeforeBus);
    // Must come before Give, since a present just given could count as owned and would not be
    // told.
    for (const RewardData& present : lastPresents)
        if (!present.IsOwned())
            present.NotifyRewardObtained();
    Give(lastPresents);
    // The index is now 1000, so this switches off her trigger and marks and changes the objects
    // that wait for the end.
    Refresh();
}

void WitchGiveItemManager::GetOnBus() { PlayerScript::Instance()->TeleportPlayer(*placeOnBus); }
