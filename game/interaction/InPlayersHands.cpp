#include "game/interaction/InPlayersHands.h"

#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/Layer.h"
#include "game/interaction/PlayerScript.h"

#include <algorithm>

DESCRIBE(InPlayersHands) { FIELDS(thing); }

/// On phones her left thumb would be on it.
static glm::vec3 PastThumb(glm::vec3 place)
{
    constexpr float reach = 0.34f;  // of the thumb from the middle, a metre ahead
    return {Platform::isPhone ? std::max(place.x, -reach * place.z) : place.x, place.y, place.z};
}

void InPlayersHands::OnEnabled()
{
    held = World::Instantiate(*thing, {.parent = PlayerScript::Instance()->playerCamera->object});
    held->SetLocalPosition(PastThumb(thing->GetLocalPosition()));
    held->SetLocalRotation(thing->GetLocalRotation());
    held->SetLayerOfAll(Layer::Held);
    held->SetActive(true);
}

void InPlayersHands::OnDisabled()
{
    if (held)
        World::Destroy(held.Get());
}
