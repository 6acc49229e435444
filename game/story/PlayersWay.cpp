/*
 * Keeps the player's recent steps as a trail of points, the newest at the end. Follow adds to it,
 * and FindSpotBehind measures back from that end.
 */
#include "game/story/PlayersWay.h"

#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"

using glm::vec3;

bool PlayersWay::Follow()
{
    constexpr float step = 0.15f, jump = 3;
    constexpr std::size_t most = 200;
    const vec3 feet = PlayerScript::Instance()->playerMovementScript->controller->GetFeet();
    // An empty trail gives exactly `jump`, which is not above it, so nothing is forgotten and the
    // first point is added.
    const float walked = places.empty() ? jump : glm::distance(feet, places.back());
    if (walked > jump)  // somebody has put her elsewhere
        Forget();
    // Neighbouring points are thus more than 0.15 m apart, so no piece has a length of zero, and
    // 200 points reach back almost 30 m or more.
    if (!places.empty() && walked <= step)
        return false;
    places.push_back(feet);
    if (places.size() > most)
        places.erase(places.begin());
    return true;
}

std::optional<PlayersWay::Spot> PlayersWay::FindSpotBehind(float distance) const
{
    for (std::size_t i = places.size(); i-- > 1;)
    {
        const vec3 step = places[i] - places[i - 1];
        const float length = glm::length(step);
        // For 0.5 m and a newest piece of 0.2 m, 0.3 m are left for the piece before it.
        if (distance <= length)
            return Spot{places[i] - step * (distance / length), step / length};
        distance -= length;
    }
    return {};
}
