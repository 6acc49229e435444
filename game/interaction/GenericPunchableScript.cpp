/*
 * Raises its event at every punch, a one-hit one or not, and returns true.
 */
#include "game/interaction/GenericPunchableScript.h"

#include "engine/scene/Describe.h"

DESCRIBE(GenericPunchableScript) { FIELDS(OnPunched); }

bool GenericPunchableScript::Punched(bool /*isOneHit*/)
{
    OnPunched.Raise();
    return true;
}
