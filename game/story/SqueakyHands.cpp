#include "game/story/SqueakyHands.h"

#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerInteractScript.h"
#include "game/quests/Deed.h"
#include "game/quests/QuestManager.h"

DESCRIBE(SqueakyHands) { FIELDS(questID); }

void SqueakyHands::OnStarted()
{
    object->GetComponent<PlayerInteractScript>()->OnUse.Add(this, &SqueakyHands::Squeak);
    object->GetComponent<PickupPlaceScript>()->OnPickupBuildItem.Add(this, &SqueakyHands::Take);
    const auto punch = [this](Deed deed, const std::string&)
    {
        if (deed == Deed::Punch)
            Squeak();
    };
    Deeds::done.Add(this, punch);
}

void SqueakyHands::Take(const BuildItem* thing)
{
    if (thing)
        Squeak();
}

void SqueakyHands::Squeak()
{
    const QuestManager& quests = *QuestManager::Instance();
    if (quests.IsQuestComplete(questID) && !quests.IsCompletedQuestClaimed(questID))
        AudioManager::Instance()->PlaySFX("duck");
}
