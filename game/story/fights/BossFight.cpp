/*
 * Runs a boss fight from a dark screen to a dark screen. StartBossFight sets up the arena; after
 * that either the player strays too far, which calls the fight off without progress, or the boss
 * dies, which adds progress and later claims the quest. SetArena switches everything that differs
 * during a fight, so start, flight and victory all go through it.
 */
#include "game/story/fights/BossFight.h"

#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/SwitchObjects.h"
#include "game/events/EventManager.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerInteractScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/map/MapScreenScript.h"
#include "game/quests/BaseStorySceneInstance.h"
#include "game/quests/QuestManager.h"
#include "game/quests/dialogue/DialogueSceneInstance.h"
#include "game/quests/dialogue/StoryFade.h"
#include "game/story/fights/StoryBoss.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(BossFight)
{
    FIELDS(questID, arena, playerPos, lostCoins, objectsToDeactivateDuringBossFight, music, musicGoesOn, reach);
    OPERATION(StartBossFight);
}

void BossFight::OnCreated()
{
    // Inactive bosses are included because the arena may still be hidden at this point.
    for (StoryBoss* boss : arena->GetComponentsInChildren<StoryBoss>(/*alsoInactive*/ true))
    {
        boss->OnBossDead.Add(this, &BossFight::BossDies);
        boss->onMoneyDropped.Add(this, &BossFight::DropCoins);
    }
}

void BossFight::StartBossFight() { ChangeInTheDark({this, &BossFight::BeginBossFight}); }

/// To punch with. Whoever has none can throw things until she has.
static void EmptyHand(PickupPlaceScript& hands)
{
    const ItemSlots& slots = InventoryManager::Instance()->hand;
    // Stops as soon as the hand is empty. If no slot is free, she keeps what she holds.
    for (int slot = 0; slot < slots.GetAmount() && hands.GetCurrHeldItem(); ++slot)
        if (!slots.GetItemRuntime(slot)->ItemData)
            hands.TrySwitchItem(slot);
}

void BossFight::BeginBossFight()
{
    MapScreenScript::Instance()->ClearMapMarker();
    GameManager::Instance()->PlayInPlaceOfSceneBGM(music);
    PlayerScript& player = *PlayerScript::Instance();
    // Cleared before the teleport, so that nothing she could interact with at the old place stays
    // on offer.
    player.playerInteractScript->ClearAllTriggerEvents();
    player.TeleportPlayer(*playerPos);
    EmptyHand(*player.pickupScript);
    SetArena(true);
}

void BossFight::SetArena(bool isThere)
{
    isGoingOn = isThere;
    undisturbed.Set(isThere);
    SwitchObjects(objectsToDeactivateDuringBossFight, !isThere);
    if (EventManager::HasInstance())
        EventManager::Instance()->object->SetActive(!isThere);  // with all who come by
    arena->SetActive(isThere);
}

/// Her fist also throws what it holds.
void BossFight::OnFrame()
{
    if (!isGoingOn)
        return;
    const PlayerScript& player = *PlayerScript::Instance();
    if (GameInputManager::IsPlaying() && Input::WasPressedThisFrame("Fire"))
        player.pickupScript->ThrowHeldObj();
    // Measured from this object, not from the arena or the boss. Since no progress was added, the
    // fight can be started again.
    if (glm::distance(player.object->GetPosition(), object->GetPosition()) <= reach)
        return;
    SetArena(false);
    GameManager::Instance()->ReturnToSceneBGM();
    PopupTextManager::Instance()->Tell("boss-left", {.icon = "🏃"});
}

/// Before her eyes.
void BossFight::DropCoins()
{
    constexpr glm::vec3 whereSheSeesThem{0, -0.2f, 0.9f};
    lostCoins->object->SetPosition(PlayerScript::Instance()->playerCamera->object->ToWorld(whereSheSeesThem));
    lostCoins->Play();
}

/// Whoever leaves now need not fight again.
void BossFight::BossDies()
{
    // Must be off before the wait that follows, or walking away in those seconds would count as
    // flight in OnFrame.
    isGoingOn = false;
    QuestManager::Instance()->AddQuestProgress(questID, 1);
    StartRoutine(EndInTheDark());
}

Routine BossFight::EndInTheDark()
{
    constexpr float secondsToEnjoyIt = 1.8f;
    co_await Seconds(secondsToEnjoyIt);
    co_await Until([] { return DialogueSceneInstance::HasPlayerTime(); });  // a passer-by may talk to her
    ChangeAndStayInTheDark({this, &BossFight::EndBossFight});
}

/// The screen stays black until the talk that follows.
void BossFight::EndBossFight()
{
    SetArena(false);
    // Comes before the check below, because claiming the quest may start a talk.
    if (auto* const story = object->GetComponentInParents<BaseStorySceneInstance>())
        story->ClaimQuest(questID);
    // Without a talk nothing else would bring the light back, so it is done here.
    if (!DialogueSceneInstance::Instance()->currDialogueRunning)
        LeaveTheDark();
    if (!musicGoesOn)
        StartRoutine(ReturnToSceneMusic());
}

Routine BossFight::ReturnToSceneMusic()
{
    // A frame for a talk to begin; then the fight's music goes on until the player is free again.
    co_await NextFrame();
    co_await Until([] { return DialogueSceneInstance::HasPlayerTime(); });
    GameManager::Instance()->ReturnToSceneBGM();
}
