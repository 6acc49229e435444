#include "game/interaction/InPlayersHands.h"

#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/Layer.h"
#include "game/interaction/PlayerScript.h"

#include <algorithm>
#include <functional>
#include <utility>

DESCRIBE(InPlayersHands) { FIELDS(thing); }

/// On phones her left thumb would be on it.
static glm::vec3 PastThumb(glm::vec3 place)
{
    constexpr float reach = 0.34f;  // of the thumb from the middle, a metre ahead
    return {Platform::isPhone ? std::max(place.x, -reach * place.z) : place.x, place.y, place.z};
}

void InPlayersHands::OnEnabled()
{
    static unsigned lastTaken = 0;
    taken = ++lastTaken;
    held = World::Instantiate(*thing, {.parent = PlayerScript::Instance()->playerCamera->object});
    held->SetLocalRotation(thing->GetLocalRotation());
    held->SetLayerOfAll(Layer::Held);
    held->SetActive(true);
    MakeRoom();
}

void InPlayersHands::OnDisabled()
{
    if (held)
        World::Destroy(std::exchange(held, nullptr).Get());
    MakeRoom();
}

void InPlayersHands::ShowAll(bool isShown)
{
    for (const InPlayersHands* one : World::FindAll<InPlayersHands>())
        if (one->held)
            one->held->SetActive(isShown);
}

/// As she sees it: how far they are from each other, a metre ahead.
static constexpr float breadth = 0.33f;
static bool AreTogether(glm::vec3 one, glm::vec3 other)
{
    const glm::vec3 way = glm::abs(one / one.z - other / other.z);
    return way.x < breadth * 0.9f && way.y < breadth;
}

/// Several quests may have something for her to carry. What she took first moves to the left.
void InPlayersHands::MakeRoom()
{
    std::vector<InPlayersHands*> all = World::FindAll<InPlayersHands>();
    std::erase_if(all, [](const InPlayersHands* one) { return !one->held || !one->thing; });
    std::ranges::sort(all, std::greater(), &InPlayersHands::taken);
    std::vector<glm::vec3> places;
    for (const InPlayersHands* one : all)
    {
        glm::vec3 place = PastThumb(one->thing->GetLocalPosition());
        while (std::ranges::any_of(places, [&](glm::vec3 other) { return AreTogether(place, other); }))
            place.x -= breadth * place.z;
        one->held->SetLocalPosition(place);
        places.push_back(place);
    }
}
