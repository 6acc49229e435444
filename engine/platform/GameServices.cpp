#include "engine/platform/GameServices.h"

#include "engine/platform/Platform.h"
#include "engine/tween/Tween.h"

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <sstream>

static constexpr float AnswerTime = 0.3f;  // seconds
static bool isAuthenticated = false;

/// Returns why that is not possible.
static std::string AddLine(const std::string& achievementId)
{
    const std::string path = Platform::GetUserFolder() + "/achievements.txt", newPath = path + ".new";
    std::string all;
    std::ifstream known(path);
    for (std::string line; std::getline(known, line); all += line + '\n')
        if (line == achievementId)
            return "";
    std::ofstream file(newPath);
    file << all << achievementId << '\n';
    file.close();
    return file && std::rename(newPath.c_str(), path.c_str()) == 0 ? "" : std::strerror(errno);
}

bool GameServices::IsAuthenticated() { return isAuthenticated; }

void GameServices::Authenticate()
{
    const auto answer = []
    {
        isAuthenticated = isReachable;
        authenticationChanged.Raise(isReachable ? SignIn{SignInStatus::SignedIn, "Local player", "local"}
                                                : SignIn{.error = "The game services do not answer"});
    };
    CallLaterInRealTime(nullptr, AnswerTime, answer);
}

void GameServices::ReportAchieved(const std::string& achievementId, const Callback<std::string>& onCompleted)
{
    CallLaterInRealTime(nullptr, AnswerTime, [=] { onCompleted(AddLine(achievementId)); });
}

void GameServices::EndRun() { isAuthenticated = false; }
