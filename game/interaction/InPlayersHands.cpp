#include "game/interaction/InPlayersHands.h"

#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/interaction/PlayerScript.h"

DESCRIBE(InPlayersHands) { FIELDS(thing); }

void InPlayersHands::OnEnabled()
{
    constexpr int heldLayer = 6;
    held = World::Instantiate(*thing, {.parent = PlayerScript::Instance()->playerCamera->object});
    held->SetLocalPosition(thing->GetLocalPosition());
    held->SetLocalRotation(thing->GetLocalRotation());
    held->SetLayerOfAll(heldLayer);
    held->SetActive(true);
}

void InPlayersHands::OnDisabled()
{
    if (held)
        World::Destroy(held.Get());
}
