/*
 * Signs the player in to the platform's game services and reports achievements to them.
 * SignInPlayer only starts the request; its outcome comes through OnAuthStatusChanged, and reports
 * are dropped while nobody is authenticated.
 */
#include "game/services/MobileAchievementManager.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"

DESCRIBE(MobileAchievementManager) { Singleton::Describe(description); }

void MobileAchievementManager::OnSingletonReady()
{
    GameServices::authenticationChanged.Add(this, &MobileAchievementManager::OnAuthStatusChanged);
}

void MobileAchievementManager::SignInPlayer()
{
    if (GameServices::IsAuthenticated())
        return LogNote("Player already authenticated");
    LogNote("Starting authentication...");
    GameServices::Authenticate();
}

void MobileAchievementManager::OnAuthStatusChanged(const SignIn& result)
{
    if (!result.error.empty())
        return LogWarning("Authentication failed: {}", result.error);
    LogNote("Auth status: {}", NameOfValue(result.status));
    // A result without an error can still mean that nobody is signed in, so the name and the
    // identifier are logged only after this test.
    if (result.status != SignInStatus::SignedIn)
        return;
    LogNote("Signed in as {}", result.displayName);
    LogNote("Player Identifier: {}", result.playerId);
}

// The name of the enumerator is itself the ID that is sent, so renaming one changes what is
// reported.
void MobileAchievementManager::UnlockAchievement(PlatformAchievementId id) { UnlockAchievement(NameOfValue(id)); }

void MobileAchievementManager::UnlockAchievement(const std::string& achievementId)
{
    if (!GameServices::IsAuthenticated())
        return LogNote("Player must be authenticated");
    // Copies the ID, as the answer may come when the caller's string is gone.
    const auto onReportCompleted = [achievementId](const std::string& error)
    {
        if (error.empty())
            LogNote("Achievement {} unlocked!", achievementId);
        else
            LogWarning("Achievement failed: {}", error);
    };
    GameServices::ReportAchieved(achievementId, {this, onReportCompleted});
}
