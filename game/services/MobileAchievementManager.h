#pragma once
#include "engine/platform/GameServices.h"
#include "engine/scene/Managers.h"
#include "game/services/PlatformAchievementId.h"

/// Tells the game services of the platform what the player has finished. How that goes is only logged.
class MobileAchievementManager : public Singleton<MobileAchievementManager>
{
public:
    void Describe(Description& description) override;

    void SignInPlayer();

    // What is told while she is signed out is lost until her quests are next loaded.
    void UnlockAchievement(PlatformAchievementId id);
    void UnlockAchievement(const std::string& achievementId);

protected:
    void OnSingletonReady() override;

private:
    void OnAuthStatusChanged(const SignIn& result);
};
