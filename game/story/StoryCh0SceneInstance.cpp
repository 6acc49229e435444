/*
 * Plays the steps of the tutorial chapter. Quest data calls the operations; the longer ones start
 * routines that wait for the world to reach some state, and several of these end by adding
 * progress to the quest they were given. The shared state is customer: Spawn sets it, HasFood
 * tells whether he has been served, and the litter and guru routines then take over from him.
 * Routines whose goal can be lost, by a vanished customer or missing fruit, look again at
 * intervals and replace it.
 */
#include "game/story/StoryCh0SceneInstance.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tween.h"
#include "game/canteen/ChairPickableScript.h"
#include "game/canteen/CustomerCanvasScript.h"
#include "game/canteen/CustomerScript.h"
#include "game/canteen/CustomerSpawnerScript.h"
#include "game/canteen/OnTriggerOpenCloseBrelline.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/BuildItem.h"
#include "game/extensions/TrashManager.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/Chest.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/NpcMovement.h"
#include "game/npcs/Saying.h"
#include "game/npcs/SchoolDay.h"
#include "game/player/body/Player.h"
#include "game/player/view/SmoothLook.h"
#include "game/quests/GuideArrow.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "game/ui/popups/UIUtilityManager.h"

using glm::vec3;

DESCRIBE(StoryCh0SceneInstance)
{
    BaseStorySceneInstance::Describe(description);
    FIELDS(arrow, sari, guru, q1StandTarget, q1CustSpawnPos, q1Customer, q2Arrow, q3Litter, q3LitterPos, q3Bin, q6Mixer,
           q6Plug, q11Stand, q11Fruit, q11StandPos, q12Chair, q12Gate, q13Corner, q13Customer, q13School, q14Guru,
           q14StandPos, q14Aside, objectsAfterQ4, objectsAfterQ7, interactionOpenCloseBrelline, tutorialQ1PopUpContent,
           tutorialQ3PopUpContent, tutorialQ4PopUpContent, tutorialQ7PopUpContent, tutorialQ9PopUpContent,
           tutorialQ10PopUpContent, tutorialQ12PopUpContent);
    OPERATION(Q1SpawnCustomer);
    OPERATION(Q3DropLitter);
    OPERATION(ShowPopUpQ4);
    OPERATION(ActivateObjectsAfterQ4);
    OPERATION(Q5OpenJuice);
    OPERATION(Q6StartMixer);
    OPERATION(ShowPopUpQ7);
    OPERATION(ActivateObjectsAfterQ7);
    OPERATION(Q8BuyFruit);
    OPERATION(ShowPopUpQ9);
    OPERATION(ShowPopUpQ10);
    OPERATION(Q11FillJuice);
    OPERATION(ShowPopUpQ12);
    OPERATION(Q12SayGoodbye);
    OPERATION(Q13EndLessons);
    OPERATION(Q14SpawnGuru);
}

void StoryCh0SceneInstance::OnCreated()
{
    BaseStorySceneInstance::OnCreated();
    // Both sets start out as they are before their quests; the two ActivateObjects operations
    // switch them over later.
    for (const auto* objects : {&objectsAfterQ4, &objectsAfterQ7})
        objects->ApplyAfterQuest(false);
}

bool StoryCh0SceneInstance::IsChapterComplete() const
{
    // Claimed, not merely finished. The chapter counts as complete here although the operations
    // for quests 13 and 14 are still to come.
    return QuestManager::Instance()->IsCompletedQuestClaimed("Story0-12");
}

void StoryCh0SceneInstance::ActivateObjectsAfterChapterComplete(bool isDone)
{
    BaseStorySceneInstance::ActivateObjectsAfterChapterComplete(isDone);
    // The two flags are opposites and are written together on each call, so the running game and
    // the save data agree.
    QuestManager::Instance()->isInTutorial = !isDone;
    OfflineDataManager::Instance()->isTutorialFinished = isDone;
    // The school follows its own quest instead of isDone, because the pupils come after the
    // chapter is complete. Until Story0-13 is claimed it stays hidden here, and Q13EndLessons
    // shows it.
    if (q13School)
        q13School->object->SetActive(QuestManager::Instance()->IsCompletedQuestClaimed("Story0-13"));
}

// The waiting loops ask this before each round, so they end when the story moves on even if their
// goal was not reached.
bool StoryCh0SceneInstance::IsGoingOn(const std::string& questID) const
{
    return currQuestID == questID && QuestManager::Instance()->IsQuestStarted(questID);
}

// The game is paused while the window is open, so a caller that wants something to be seen first
// has to delay the call itself, as ShowPopUpQ9 does.
void StoryCh0SceneInstance::ShowLesson(const std::vector<PopUpWindowContent>& pages)
{
    UIUtilityManager::Instance()->ShowPopUpWindow({.type = PopUpWindowType::Tutorial,
                                                   .contents = pages,
                                                   .lockInputAndPauseGame = true,
                                                   .allPagesNeedToBeSeen = true});
}

void StoryCh0SceneInstance::ShowPopUpQ9()
{
    CallLater(this, 2, [this] { ShowLesson(tutorialQ9PopUpContent); });  // she looks first what has crashed
    // Noted at once and not inside the delayed call, so that the one-time pop-up does not count as
    // unseen during the two seconds before the lesson.
    OneTimePopUpManagers::NoteAsShown(OneTimePopUpType::PickupKursi);    // it says the same
}

void StoryCh0SceneInstance::ShowPopUpQ12()
{
    CallLater(this, 0.5f, [this] { ShowLesson(tutorialQ12PopUpContent); });
    OneTimePopUpManagers::NoteAsShown(OneTimePopUpType::Respect);  // that is one of its pages
}

// The routines take the quest by value. A coroutine keeps value parameters in its own frame, while
// the reference received here may be gone after the first co_await.
void StoryCh0SceneInstance::Q1SpawnCustomer(const QuestID& quest) { StartRoutine(BringFirstCustomer(quest)); }
void StoryCh0SceneInstance::Q3DropLitter(const QuestID& quest) { StartRoutine(AwaitCleanFloor(quest)); }
void StoryCh0SceneInstance::Q6StartMixer(const QuestID& quest) { StartRoutine(LetMixerRun(quest)); }
void StoryCh0SceneInstance::Q11FillJuice(const QuestID& quest) { StartRoutine(AwaitJuice(quest)); }
void StoryCh0SceneInstance::Q12SayGoodbye() { StartRoutine(SayGoodbye()); }
void StoryCh0SceneInstance::Q14SpawnGuru(const QuestID& quest) { StartRoutine(BringGuru(quest)); }

static void LetPlayerLookAt(vec3 place, float seconds)
{
    PlayerScript::Instance()->playerMovementScript->smoothLook->LookAt(place, seconds, /*delay*/ 0);
}

static void PlayAt(const SceneObject& object, const std::string& sound)
{
    AudioManager::Instance()->PlaySFXAtPoint(sound, object.GetPosition());
}

// Starts the turn and returns. The callers do not wait for it, so their next steps run while the
// person is still turning.
static void Face(SceneObject& person, vec3 place)
{
    TurnTo(&person, FacingAlong(place - person.GetPosition()), {.seconds = 0.4f});
}

// Those who come to eat are customers until they have their food. Then they do what the story wants.

void StoryCh0SceneInstance::Spawn(const SceneObject* original)
{
    StandScript& stand = *StandManager::Instance()->GetStand(q1StandTarget);
    customer = &CustomerSpawnerScript::Instance()->ForceSpawnCustomer(*original, stand, q1CustSpawnPos->GetPosition());
}

// False for a missing customer as well as for one who still waits, so callers need no check of
// their own. What he holds is the sign that he has been served.
static bool HasFood(const Ref<CustomerScript>& customer)
{
    return customer && customer->object->GetComponent<PersonView>()->GetHeldThing().model;
}

// Destroys the customer script but not the person, who can then be walked about by the story. It
// also ends his time as customer, which BringGuru relies on: a pupil with food would otherwise
// pass for the guru.
static NpcMovement* TakeOver(CustomerScript& customer)
{
    customer.object->GetComponentInChildren<CustomerCanvasScript>()->HidePanel();
    World::Destroy(&customer);
    return customer.object->GetComponent<NpcMovement>();
}

/// One small pupil, in the straightest line that anybody has ever walked to a fritter. If something keeps him from it,
/// another one comes.
Routine StoryCh0SceneInstance::BringFirstCustomer(QuestID quest)
{
    const SceneObject& stand = *StandManager::Instance()->GetStand(q1StandTarget)->object;
    Spawn(q1Customer);
    // The player is held and the HUD hidden while the view is led. Both must be undone on the way
    // out, which happens before the lesson opens.
    hold.Set(true);
    GameInputManager::Instance()->SetHUDDisabled(true);
    LetPlayerLookAt(customer->object->GetPosition() + vec3(0, 0.9f, 0), 0.8f);
    // 1.4 seconds outlast the first look of 0.8, so the second does not cut it short. That one
    // takes five seconds, to go along with his walk to the stand.
    co_await Seconds(1.4f);
    LetPlayerLookAt(stand.ToWorld({0, 1, 0.8f}), 5);
    // A customer who has vanished ends the wait too; otherwise the player would stay held for
    // good.
    co_await Until([this] { return !customer || customer->state != CustomerState::WalkToStand; });
    hold.Set(false);
    GameInputManager::Instance()->SetHUDDisabled(false);
    ShowLesson(tutorialQ1PopUpContent);
    arrow->PointAt(q2Arrow);

    // Once a second, a lost customer is replaced. The replacement comes without the led view and
    // without another lesson.
    while (IsGoingOn(quest))
    {
        if (!customer)
            Spawn(q1Customer);
        co_await Seconds(1);
    }
}

// In the hand or in the bag. A chest does not count, which is why FindFruit looks through those
// separately.
static bool IsCarried(const BuildItem& item)
{
    const InventoryManager& inventory = *InventoryManager::Instance();
    return inventory.hand.HasItem(item.itemID) || inventory.globalBag.HasItem(item.itemID);
}

/// He leaves a cup behind. Where she takes it is up to her, as long as it is out of sight.
Routine StoryCh0SceneInstance::AwaitCleanFloor(QuestID quest)
{
    const auto isCarried = [this] { return IsCarried(*q3Litter); };
    const auto findCup = [] { return TrashManager::Instance()->GetTrashGameobject(); };

    // A pupil who has his food brings the cup himself. Without him it is dropped directly, unless
    // a cup already lies about or is carried, so that there are not two of them.
    if (HasFood(customer))
        StartRoutine(PayAndLitter(TakeOver(*customer), quest));
    else if (!findCup() && !isCarried())
        DropCup();
    // The pupil's cup falls late: counting alone takes 14 times 0.24, about 3.4 seconds. Without
    // this wait the loop below would find nothing and the quest would be finished before there was
    // any litter.
    co_await Until([&] { return findCup() || isCarried(); });
    while (IsGoingOn(quest) && (findCup() || isCarried()))
    {
        // Looked up anew each frame, because she may pick the cup up and put it down again: the
        // arrow shows the cup while it can be found, and the bin while it is carried.
        arrow->PointAt(findCup() ? findCup() : q3Bin.Get());
        co_await NextFrame();
    }
    AddQuestProgress(quest);
}

void StoryCh0SceneInstance::DropCup() const
{
    // The cup goes under the storage of placed objects and is then told that it has been placed,
    // since no player's hand does that for it.
    const SceneObject* const cup =
        World::Instantiate(*q3Litter->GetTemplate(),
                           {.parent = PlacedObjectStorage::Instance()->object, .position = q3LitterPos->GetPosition()});
    cup->GetComponent<PickablesScript>()->Placed();
    PlayAt(*cup, "Cup falls");
}

/// He counts out all he has, drops his cup, looks at it, looks at her, and walks off whistling.
Routine StoryCh0SceneInstance::PayAndLitter(Ref<NpcMovement> pupil, QuestID quest)
{
    SceneObject& person = *pupil->object;
    co_await NextFrame();
    // Sending him to the spot where he stands ends whatever walk he was on, so he stays put while
    // he counts.
    pupil->WalkTo(person.GetPosition());
    constexpr int coins = 14;
    for (int coin = 1; coin <= coins; ++coin)
    {
        Saying::Show(person, "🪙 " + std::to_string(coin), 2);
        PlayAt(person, "Coin");
        co_await Seconds(0.24f);
    }
    co_await Seconds(0.8f);
    pupil->WalkTo(q3LitterPos->GetPosition());
    co_await Until([&] { return pupil->HasArrived(); });
    DropCup();
    Face(person, q3LitterPos->GetPosition());
    Saying::Show(person, "…", 1.2f);
    co_await Seconds(1.2f);
    Face(person, PlayerScript::Instance()->object->GetPosition());
    Saying::Show(person, "😳", 1.2f);
    co_await Seconds(1.2f);
    PlayAt(person, "Innocent whistle");
    Saying::Show(person, "🎵 🎶", 4);
    person.GetComponent<Animator>()->Set("WalkType", 2);
    pupil->WalkTo(q12Gate->GetPosition());
    co_await Seconds(2.5f);
    if (!QuestManager::Instance()->IsQuestComplete(quest))  // she may have been quicker
        ShowLesson(tutorialQ3PopUpContent);
    // With his customer script gone, this routine is responsible for him and has to remove him
    // once he has left.
    co_await Until([&] { return pupil->HasLeft(); });
    World::Destroy(&person);
}

/// Older versions let her spend elsewhere what she needs to go on.
static void LendWhatIsMissing(const ItemPrice& price)
{
    GameManager& money = *GameManager::Instance();
    // Reckoned in the currency of the price itself. At a price of 50 and with 30 in hand she gets
    // 20; with 60 the difference is -10 and nothing happens.
    const float missing = price.GetBuyPrice() - money.GetCurrency(price.moneyType);
    if (missing > 0)
        money.AddCurrency(price.moneyType, missing, /*notify*/ true);
}

void StoryCh0SceneInstance::Q5OpenJuice(const QuestID& quest)
{
    const StandScript& juice = *StandManager::Instance()->GetStand(q11Stand);
    // A stand that is already open leaves nothing to buy, so the quest gets its progress at once.
    // Otherwise she is given enough for the next tier and has to buy it herself.
    if (juice.IsUnlocked())
        return AddQuestProgress(quest);
    LendWhatIsMissing(juice.GetNextTier().upgradePrice);
}

void StoryCh0SceneInstance::Q8BuyFruit() { LendWhatIsMissing(q11Fruit->itemPrice); }

/// It has started by itself, without any fruit, until Sari pulls the plug.
Routine StoryCh0SceneInstance::LetMixerRun(QuestID quest)
{
    StandScript& juice = *StandManager::Instance()->GetStand(q11Stand);
    // Takes away exactly what is there, leaving zero. AwaitJuice later waits for the stock to rise
    // above zero, and leftovers would end it immediately.
    juice.AddStock(-juice.stockAmount);
    q6Mixer->SetActive(true);
    sari->WalkTo(q6Plug);
    co_await Seconds(0.3f);  // the plan closes
    LetPlayerLookAt(q6Mixer->GetPosition(), 0.8f);
    co_await Until([this] { return sari->GetState() == NPCMoveState::Idle; });
    co_await Seconds(0.6f);
    sari->object->GetComponent<Animator>()->SetTrigger("pull");
    // The mixer goes off 0.9 seconds after the trigger, to give the pulling movement time to show.
    // The sound needs only the mixer's position, so it can be played after the mixer is hidden.
    co_await Seconds(0.9f);
    q6Mixer->SetActive(false);
    PlayAt(*q6Mixer, "Plug");
    Saying::Show(*sari->object, "😌", 2);
    co_await Seconds(1.2f);
    AddQuestProgress(quest);
}

/// The box, or the chest that she has put it into. Null if there is none.
SceneObject* StoryCh0SceneInstance::FindFruit() const
{
    // Things standing about come first: if there is a box as well as a filled chest, the arrow
    // leads to the box.
    for (const PickablesScript* thing : PlacedObjectStorage::Instance()->GetThings())
        if (thing->itemToPlace == q11Fruit)
            return thing->object;
    for (const Chest* chest : World::FindAll<Chest>())
        if (chest->slots.HasItem(q11Fruit->itemID))
            return chest->object;
    return nullptr;
}

/// Whatever becomes of her fruit: if nobody can find it any more, she gets other fruit.
Routine StoryCh0SceneInstance::AwaitJuice(QuestID quest)
{
    const StandScript& juice = *StandManager::Instance()->GetStand(q11Stand);
    while (IsGoingOn(quest) && juice.stockAmount == 0)
    {
        // Null has two meanings here: she carries the fruit, or there is none. In the second case
        // she gets some in her bag, so either way she has it with her and the arrow can point to
        // the stand.
        SceneObject* const elsewhere = IsCarried(*q11Fruit) ? nullptr : FindFruit();
        if (!IsCarried(*q11Fruit) && !elsewhere)
            InventoryManager::Instance()->globalBag.AddItem(*q11Fruit, {.notify = true});
        arrow->PointAt(elsewhere ? elsewhere : q11StandPos.Get());
        co_await Seconds(0.5f);
    }
    PlayAt(*q11StandPos, "Mixer purrs");
    AddQuestProgress(quest);
}

// Takes the first chair within reach, not the nearest. Null if there is none, and then SayGoodbye
// leaves out the straightening.
static ChairPickableScript* FindChairBeside(const SceneObject& person)
{
    constexpr float reach = 1.2f;
    for (auto* chair : PlacedObjectStorage::Instance()->object->GetComponentsInChildren<ChairPickableScript>())
        if (glm::distance(chair->object->GetPosition(), person.GetPosition()) < reach)
            return chair;
    return nullptr;
}

/// She walks to the gate, comes back, straightens one chair, and goes.
Routine StoryCh0SceneInstance::SayGoodbye()
{
    const auto hasArrived = [this] { return sari->GetState() == NPCMoveState::Idle; };
    co_await Seconds(5);
    sari->WalkTo(q12Chair);
    co_await Until(hasArrived);
    co_await Seconds(0.5f);
    if (const ChairPickableScript* const chair = FindChairBeside(*sari->object))
    {
        // Multiplied on the right, the small turn is about the chair's own upright axis, whichever
        // way the chair faces.
        TurnTo(chair->object, chair->object->GetRotation() * RotationOf({0, 15, 0}), {.seconds = 0.5f});
        PlayAt(*chair->object, "CustomerDuduk");
    }
    Saying::Show(*sari->object, "👌", 1.5f);
    co_await Seconds(1.5f);
    sari->WalkTo(q12Gate);
    co_await Until(hasArrived);
    // Hidden and not destroyed, so the reference to her stays good.
    sari->object->SetActive(false);
}

/// The bell rings, and the whole school comes round the corner at once.
void StoryCh0SceneInstance::Q13EndLessons()
{
    AudioManager::Instance()->PlaySFX("school-bell");
    LetPlayerLookAt(q12Gate->GetPosition() + vec3(0, 1, 0), 1);
    // Sends one customer to each stand with an empty queue, until no such stand is left. This
    // relies on the new customer joining the queue at once; otherwise the same stand would keep
    // coming up and the loop would not end.
    while (StandScript* const stand = StandManager::Instance()->GetRandomStandEmptyQueue())
    {
        // Spreads them by up to two units one way, one the other, and 0.8 to each side, so that
        // they do not all start in the same spot.
        const vec3 inTheCrowd(Chance::Number(-2, 1), 0, Chance::Number(-0.8f, 0.8f));
        const CustomerScript& hungry = CustomerSpawnerScript::Instance()->ForceSpawnCustomer(
            *q13Customer, *stand, q13Corner->GetPosition() + inTheCrowd);
        hungry.object->GetComponent<NpcMovement>()->RunTo(stand->GetLastQueuePos().GetPosition());
    }
    if (!q13School)
        return;
    for (const auto& pupil : q13School->object->GetChildren())
        pupil->SetActive(false);  // until they come
    // Shown after its children are hidden and before OnDay is called, so no pupil is seen standing
    // there too early.
    q13School->object->SetActive(true);
    q13School->OnDay();
}

/// She comes by day. If the canteen is closed, she opens it herself.
Routine StoryCh0SceneInstance::BringGuru(QuestID quest)
{
    co_await Seconds(7);  // she watches the whole school come
    if (!QuestManager::Instance()->IsCompletedQuestClaimed(quest))
        arrow->PointAt(q14StandPos);
    co_await Seconds(13);
    // Goes round until she has been served. Night makes it wait, a closed canteen is opened, and
    // if she has gone another one is sent, so the quest cannot get stuck on a missed visit.
    while (!HasFood(customer))
    {
        co_await Until([] { return DayNightManager::IsDay(); });
        if (interactionOpenCloseBrelline && !OfflineDataManager::Instance()->isBrellineOpen)
            interactionOpenCloseBrelline->Execute();
        if (!customer)
            Spawn(q14Guru);
        co_await Seconds(0.5f);
    }
    StartRoutine(MarkLunch(quest));
}

/// With a red pen: nine out of ten. She never gives ten.
Routine StoryCh0SceneInstance::MarkLunch(QuestID quest)
{
    SceneObject& person = *guru->object;
    // The customer is swapped for the real guru, who takes over the place and the food of the
    // stand. The customer is destroyed after that, because the teleport still needs to know where
    // she stood.
    guru->TeleportNPC(*customer->object, /*showInteraction*/ false, /*giveItem*/ false, /*payMoney*/ false);
    person.SetActive(true);
    person.GetComponent<PersonView>()->Hold(StandManager::Instance()->GetStand(q1StandTarget)->data->food, Grip::Cup);
    World::Destroy(customer->object);
    guru->WalkTo(q14Aside);
    co_await Until([this] { return guru->GetState() == NPCMoveState::Idle; });
    PlayAt(person, "Munch");
    co_await Seconds(1.2f);
    person.GetComponent<Animator>()->SetTrigger("write");
    PlayAt(person, "Red pen");
    co_await Seconds(1.3f);
    person.GetComponent<Animator>()->SetTrigger("rest");
    Saying::Show(person, "<#D2504A>9/10", 6);
    co_await Seconds(1);
    // Progress comes last, so that the mark can be read before the story goes on.
    AddQuestProgress(quest);
}
