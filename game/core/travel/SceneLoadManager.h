#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Managers.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tween.h"
#include "game/core/GamePause.h"

#include <glm/vec3.hpp>

class OpenClosePopUp;

/// How large the player is in one scene.
struct ScenePlayerScale
{
    SceneName sceneName;
    float playerScale = 1;

    void Describe(Description& description);
};

/// Takes the player from scene to scene, behind a screen with a tip.
class SceneLoadManager : public Singleton<SceneLoadManager>
{
public:
    void Describe(Description& description) override;

    /// Saves first. She arrives at the teleporter that leads back, or else where the scene has her.
    void LoadScene(const std::string& sceneName, bool teleportOnArrival = false);
    void MainMenuPlayBtn() { LoadScene(brellineSceneName); }
    void GoToMainMenu();

    /// There she arrives when she next comes to that scene, whichever way she takes.
    void ForcedReturnPos(const std::string& sceneName, glm::vec3 position, glm::vec3 eulerAngles);

    /// From the wish to leave until the screen opens again. What passes in the player's time stands still.
    static bool IsInLoading() { return HasInstance() && Instance()->isInLoading; }

    Event<> onStartChangingScene;  // behind the screen
    Event<float> onAsyncProgress;  // in each frame until it is there; then it is 1

private:
    Routine ChangeScene(std::string sceneName);
    void TeleportPlayerToTeleporter();
    float GetPlayerScale(const std::string& sceneName) const;
    void CloseLoadingScreen();

    Ref<OpenClosePopUp> loadingScreen;
    SceneName mainMenuSceneName, brellineSceneName;
    float delayAfterFinishedLoading = 0;  // seconds
    float defaultPlayerScale = 1;
    std::vector<ScenePlayerScale> scenePlayerScales;

    bool isInLoading = false, teleportOnArrival = false;
    GamePause pause;  // of the old scene: what would change there now is saved no more
    std::string previousSceneName;
    Ref<SceneLoading> loadOperation;
    TweenId nextStep = 0;  // of the way, in real time

    std::string returnSceneName;  // empty = none
    glm::vec3 returnPosition{0}, returnEulerAngles{0};
};
