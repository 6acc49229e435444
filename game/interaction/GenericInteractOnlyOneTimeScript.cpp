/*
 * Grants its rewards once and remembers that by its ID in the saved list of finds. The same list
 * decides whether it is offered and whether it hides at the start, so a claimed find stays away
 * after loading.
 */
#include "game/interaction/GenericInteractOnlyOneTimeScript.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/SavedAsOne.h"
#include "game/ui/screens/GameUIScreensManager.h"

#include <algorithm>

DESCRIBE(GenericInteractOnlyOneTimeScript)
{
    GenericInteractEventScript::Describe(description);
    FIELDS(easterEggID, rewardData, useRewardClaimScreen, onClaimed);
}

void GenericInteractOnlyOneTimeScript::OnStarted()
{
    // The list is read only once the game is initialized; before that a claimed find could pass
    // for a new one.
    GameManager::WaitUntilInitialize(this, &GenericInteractOnlyOneTimeScript::HideIfAlreadyClaimed);
}

bool GenericInteractOnlyOneTimeScript::IsOffered() const
{
    return std::ranges::count(OfflineDataManager::Instance()->easterEggList, easterEggID) == 0;
}

void GenericInteractOnlyOneTimeScript::HideIfAlreadyClaimed()
{
    if (!IsOffered())
        object->SetActive(false);
}

void GenericInteractOnlyOneTimeScript::Execute()
{
    if (!IsOffered())
        return;
    GenericInteractEventScript::Execute();
    // Without room nothing is recorded or granted, and she can try again. The interaction event
    // has been raised by then, and is raised again at each try.
    if (!RewardData::HaveRoom(rewardData))
        return;

    AudioManager::Instance()->PlaySFX("Easter Egg");
    {
        // Lives until the end of this block, so the ID and its rewards belong together, and the
        // group is closed before the screen opens.
        const SavedAsOne changes;
        OfflineDataManager::Instance()->easterEggList.push_back(easterEggID);
        for (const RewardData& reward : rewardData)
            reward.GrantReward(/*notify*/ !useRewardClaimScreen);
    }
    if (useRewardClaimScreen)
        GameUIScreensManager::Instance()->OpenRewardScreen(rewardData);
    onClaimed.Raise();
    object->SetActive(false);
}
