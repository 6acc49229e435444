/*
 * Passes the player's OnF1Toggle event on to the listed scene objects, which are switched on or
 * off by the flag it carries.
 */
#include "game/interaction/ToggleF1ObjectActivator.h"

#include "engine/scene/Describe.h"
#include "game/interaction/PlayerScript.h"

DESCRIBE(ToggleF1ObjectActivator) { FIELDS(toggledObjects); }

void ToggleF1ObjectActivator::OnEnabled()
{
    // The player must exist by now, since the subscription is tried only here.
    if (PlayerScript::HasInstance())
        PlayerScript::Instance()->OnF1Toggle.Add(this, &ToggleF1ObjectActivator::SetObjectsActive);
}

void ToggleF1ObjectActivator::OnDisabled()
{
    if (PlayerScript::HasInstance())
        PlayerScript::Instance()->OnF1Toggle.Remove(this, &ToggleF1ObjectActivator::SetObjectsActive);
}

void ToggleF1ObjectActivator::SetObjectsActive(bool isActive)
{
    for (const Ref<SceneObject>& toggled : toggledObjects)
        toggled->SetActive(isActive);
}
