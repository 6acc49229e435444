/*
 * Plays the part of an online account on the desktop: requests are answered after a short delay
 * through an event or a callback, and achievements become lines of a text file. Reporting one does
 * not depend on being signed in.
 */
#include "engine/platform/GameServices.h"

#include "engine/platform/Platform.h"
#include "engine/tween/Tween.h"

#include <cerrno>
#include <cstring>
#include <fstream>

static constexpr float AnswerTime = 0.3f;  // seconds
static bool isAuthenticated = false;

/// Returns why that is not possible.
static std::string AddLine(const std::string& achievementId)
{
    const std::string path = Platform::GetUserFolder() + "/achievements.txt";
    std::ifstream known(path);
    for (std::string line; std::getline(known, line);)
        if (line == achievementId)
            return "";
    std::ofstream file(path, std::ios::app);
    file << achievementId << '\n';
    // Closing writes out what is buffered, so a failure there still shows in the state of the
    // stream.
    file.close();
    return file ? "" : std::strerror(errno);
}

bool GameServices::IsAuthenticated() { return isAuthenticated; }

void GameServices::Authenticate()
{
    const auto answer = []
    {
        // Reachability counts at the time of the answer, not of the request.
        isAuthenticated = isReachable;
        authenticationChanged.Raise(isReachable ? SignIn{SignInStatus::SignedIn, "Local player", "local"}
                                                : SignIn{.error = "The game services do not answer"});
    };
    CallLaterInRealTime(nullptr, AnswerTime, answer);
}

void GameServices::ReportAchieved(const std::string& achievementId, const Callback<std::string>& onCompleted)
{
    // The id and the callback are captured as copies, since the caller's may be gone by then.
    CallLaterInRealTime(nullptr, AnswerTime, [=] { onCompleted(AddLine(achievementId)); });
}

void GameServices::EndRun() { isAuthenticated = false; }
