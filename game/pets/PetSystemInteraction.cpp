/*
 * Hands the same callback to the popup manager twice, so the pet screen opens whichever of the two
 * it calls.
 */
#include "game/pets/PetSystemInteraction.h"

#include "engine/scene/Describe.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "game/ui/screens/GameUIScreensManager.h"

DESCRIBE(PetSystemInteraction) { TriggerEventBaseClass::Describe(description); }

void PetSystemInteraction::Execute()
{
    const Callback<> open(this, [] { GameUIScreensManager::Instance()->OpenPetScreen(); });
    OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpType::PetSystem, open, open);
}
