/*
 * Listens to what the player's hands do, and answers according to the state of one quest. From its
 * start until its reward is claimed, washing makes the hand slip. Once it is complete, and until
 * that claim, using, picking up and punching squeak.
 */
#include "game/story/SqueakyHands.h"

#include "engine/scene/Describe.h"
#include "game/core/Deed.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerInteractScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/quests/QuestManager.h"

DESCRIBE(SqueakyHands) { FIELDS(questID); }

void SqueakyHands::OnStarted()
{
    object->GetComponent<PlayerInteractScript>()->OnUse.Add(this, &SqueakyHands::Squeak);
    object->GetComponent<PickupPlaceScript>()->OnPickupBuildItem.Add(this, &SqueakyHands::Take);
    const auto feel = [this](Deed deed, const std::string&)
    {
        if (deed == Deed::Punch)
            Squeak();
        else if (deed == Deed::Wash)
            LoseSoap();
    };
    Deeds::done.Add(this, feel);
}

void SqueakyHands::Take(const BuildItem* thing)
{
    // The event can also come without a thing, and then nothing was taken.
    if (thing)
        Squeak();
}

void SqueakyHands::LoseSoap()
{
    const QuestManager& quests = *QuestManager::Instance();
    if (quests.IsQuestStarted(questID) && !quests.IsCompletedQuestClaimed(questID))
        PlayerScript::Instance()->ActWithHand("Slip");
}

void SqueakyHands::Squeak()
{
    const QuestManager& quests = *QuestManager::Instance();
    // Asked here and not when listening, since the quest changes while the listeners stay on.
    if (quests.IsQuestComplete(questID) && !quests.IsCompletedQuestClaimed(questID))
        AudioManager::Instance()->PlaySFX("duck");
}
