/*
 * Switches off the ground piece, so that only the house remains to be seen.
 */
#include "game/pets/PetHouseModel.h"

#include "engine/scene/Describe.h"

DESCRIBE(PetHouseModel) { FIELDS(gorund); }

void PetHouseModel::SetupModel() { gorund->SetActive(false); }
