/*
 * Changes scenes behind a loading screen and places the player on arrival. LoadScene saves, covers
 * the view and sets a timer for ChangeScene, which pauses, loads, waits, places her and sets a
 * second timer for CloseLoadingScreen. Both timers share nextStep, so a later request can replace
 * whichever is pending. The name of the scene that was left is kept from the request on, as the
 * arrival and the rest time depend on it.
 */
#include "game/core/travel/SceneLoadManager.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/travel/ChangeSceneTeleportManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "game/ui/screens/OpenClosePopUp.h"

#include <algorithm>

DESCRIBE(SceneLoadManager)
{
    Singleton::Describe(description);
    FIELDS(loadingScreen, mainMenuSceneName, brellineSceneName, delayAfterFinishedLoading, defaultPlayerScale,
           scenePlayerScales, onStartChangingScene, onAsyncProgress);
    OPERATION(MainMenuPlayBtn);
    OPERATION(GoToMainMenu);
}
DESCRIBE(ScenePlayerScale) { FIELDS(sceneName, playerScale); }

void SceneLoadManager::LoadScene(const std::string& sceneName, bool teleportOnArrival)
{
    constexpr float untilCovered = 1;
    // Checked before anything is changed, so an unknown name leaves the game as it was, without a
    // save or a screen.
    if (!World::HasScene(sceneName))
        return LogError("there is no scene {} to go to", sceneName);
    previousSceneName = World::GetSceneName();
    if (previousSceneName != mainMenuSceneName.name || sceneName != brellineSceneName.name)  // else she begins to play
        VantrellAdsManager::Instance()->ShowInterstitial(InterstitialKind::InterstitialScene);
    this->teleportOnArrival = teleportOnArrival;
    if (GameManager::HasInstance())
        OfflineDataManager::Instance()->SaveAllData();
    isInLoading = true;
    GameInputManager::HoldOrFreePlayer();
    loadingScreen->OpenMenu();
    // A second request within the first second replaces the first. One that comes while the screen
    // waits to close keeps it closed over the next load.
    Tweens::Cancel(nextStep);  // the way that was chosen last is taken
    nextStep = CallLaterInRealTime(this, untilCovered, [this, sceneName] { StartRoutine(ChangeScene(sceneName)); });
}

void SceneLoadManager::GoToMainMenu()
{
    OfflineDataManager::Instance()->isBrellineOpen = false;
    returnSceneName.clear();  // whoever plays next does not come from there
    LoadScene(mainMenuSceneName);
}

// Takes the name by value: the routine outlives the call that starts it, and a reference might
// not.
Routine SceneLoadManager::ChangeScene(std::string sceneName)
{
    constexpr float restAfterMenu = 4;
    if (loadOperation)
    {
        LogWarning("There's already a scene load async");
        co_return;
    }
    // Listeners come before the save, so what they change in the old scene is still stored.
    onStartChangingScene.Raise();
    if (GameManager::HasInstance())
        OfflineDataManager::Instance()->SaveAllData();  // the old scene has gone on while it was covered
    pause.Set(true);
    loadOperation = World::LoadSceneAsync(sceneName);
    const auto isThere = [this]
    {
        // An operation that is gone counts as finished, so the wait cannot hang on it.
        const float progress = loadOperation ? loadOperation->progress : 1;
        onAsyncProgress.Raise(progress);
        return progress == 1;
    };
    co_await Until(isThere);
    // Must be cleared, or the check at the top would turn away the next change of scene.
    loadOperation = nullptr;
    // The timer that started this routine has fired, so a running one belongs to a newer request.
    // Pause and screen stay as they are for its ChangeScene.
    if (Tweens::IsRunning(nextStep))
        co_return;  // she has chosen another way meanwhile

    pause.Set(false);
    // Without the flag neither her scale nor her position is touched here, as when she starts from
    // the menu by MainMenuPlayBtn.
    if (teleportOnArrival)
        TeleportPlayerToTeleporter();
    const bool isFromMenu = previousSceneName == mainMenuSceneName.name;
    // Coming from the menu, the screen stays 4 seconds longer; from elsewhere it is the delay set
    // in data.
    nextStep = CallLaterInRealTime(this, isFromMenu ? restAfterMenu : delayAfterFinishedLoading,
                                   [this] { CloseLoadingScreen(); });
}

void SceneLoadManager::CloseLoadingScreen()
{
    isInLoading = false;
    GameInputManager::HoldOrFreePlayer();
    loadingScreen->CloseMenu();
}

void SceneLoadManager::ForcedReturnPos(const std::string& sceneName, glm::vec3 position, glm::vec3 eulerAngles)
{
    // There is room for one place only: a later call replaces the earlier one, even for another
    // scene.
    returnSceneName = sceneName;
    returnPosition = position;
    returnEulerAngles = eulerAngles;
}

void SceneLoadManager::TeleportPlayerToTeleporter()
{
    if (!PlayerScript::HasInstance())
        return;
    PlayerScript& player = *PlayerScript::Instance();
    const std::string& scene = World::GetSceneName();
    // Comes before the next check, so the scale also holds in scenes that have no
    // ChangeSceneTeleportManager.
    player.SetPlayerScale(GetPlayerScale(scene));
    if (!GameManager::HasInstance() || !ChangeSceneTeleportManager::HasInstance())
        return;

    const auto arriveAt = [&player](glm::vec3 position, glm::vec3 eulerAngles)
    { player.TeleportPlayer(position, eulerAngles, /*applyRotation*/ true, /*snapToGround*/ true); };
    // The forced place goes before the door and is used up by one arrival. If she comes to a
    // different scene first, it is kept for later.
    if (returnSceneName == scene)
    {
        arriveAt(returnPosition, returnEulerAngles);
        returnSceneName.clear();
    }
    else if (const auto* door = ChangeSceneTeleportManager::Instance()->GetTeleportPosition(previousSceneName, false))
        arriveAt(door->GetPosition(), door->GetAngles());
}

float SceneLoadManager::GetPlayerScale(const std::string& sceneName) const
{
    const auto isHere = [&sceneName](const ScenePlayerScale& entry) { return entry.sceneName.name == sceneName; };
    // If a scene is listed twice, the first entry counts.
    const auto entry = std::ranges::find_if(scenePlayerScales, isHere);
    return entry != scenePlayerScales.end() ? entry->playerScale : defaultPlayerScale;
}
