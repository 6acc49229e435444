/*
 * Describes the prompt fields that usable things share and, when such a thing is disabled, has the
 * player's interact script clear it.
 */
#include "game/interaction/TriggerEventBaseClass.h"

#include "engine/scene/Describe.h"
#include "game/interaction/PlayerInteractScript.h"
#include "game/interaction/PlayerScript.h"

DESCRIBE(TriggerEventBaseClass) { FIELDS(interactionNameStringID, clearInteractionOnInteract); }

void TriggerEventBaseClass::OnDisabled()
{
    if (PlayerScript::HasInstance() && PlayerScript::Instance()->playerInteractScript)
        PlayerScript::Instance()->playerInteractScript->ClearTriggerEvent(*this);
}
