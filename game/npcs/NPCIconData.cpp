#include "game/npcs/NPCIconData.h"

#include "engine/data/Describe.h"

DESCRIBE(NPCIconData) { FIELDS(nameStringID, iconNPC); }
