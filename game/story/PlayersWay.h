#pragma once
#include <glm/vec3.hpp>
#include <optional>
#include <vector>

/// Where the player's feet have been lately, for those who follow her.
class PlayersWay
{
public:
    bool Follow();  // in each frame; true if she has gone on
    void Forget() { places.clear(); }

    struct Spot
    {
        glm::vec3 position, ahead;
    };
    std::optional<Spot> FindSpotBehind(float distance) const;  // none: so far she has not walked

private:
    std::vector<glm::vec3> places;  // the last one is the newest
};
