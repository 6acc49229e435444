#include "engine/platform/Preferences.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "tests/PlayerHands.h"

#include <fmt/format.h>

namespace
{
class Films : public PlayedGame
{
protected:
    Films()
    {
        LoadScene("Canteen");
        Play(1);
    }
};

TEST_F(Films, Pictures)
{
    const std::string folder = std::getenv("FILM_PICTURES");
    const int first = std::atoi(std::getenv("FILM"));
    std::vector<float> moments;
    std::istringstream in(std::getenv("MOMENTS"));
    for (float at; in >> at;)
        moments.push_back(at);
    Preferences::SetNumber("films-shown", first);
    VantrellAdsManager::Instance()->ShowRewarded({});
    PlayFrame();
    float now = 0;
    for (const float moment : moments)
    {
        Play(moment - now - 0.02f);
        now = moment;
        SavePicture(fmt::format("{}/film-{}-{:04.1f}.png", folder, first, moment));
    }
}
}  // namespace
