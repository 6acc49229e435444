#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Event.h"

#include <string>

enum class SignInStatus
{
    SignedOut,
    SignedIn
};

/// What the game services say of the player, or why they cannot.
struct SignIn
{
    SignInStatus status = SignInStatus::SignedOut;
    std::string displayName, playerId;
    std::string error;  // empty unless it has failed
};

/// The player's account with the platform, where others see what she has achieved. On the desktop that is the file
/// achievements.txt in her folder, with a line for each.
namespace GameServices
{
bool IsAuthenticated();
void Authenticate();  // the answer comes later
inline Event<SignIn> authenticationChanged;

/// Once more does no harm. The answer comes later: why it has failed, or an empty text.
void ReportAchieved(const std::string& achievementId, const Callback<std::string>& onCompleted);

void EndRun();

inline bool isReachable = true;  // tests change it
}  // namespace GameServices
