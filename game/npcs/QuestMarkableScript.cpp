/*
 * Makes the quest marker target of an object a described field, and adds no behaviour.
 */
#include "game/npcs/QuestMarkableScript.h"

#include "engine/scene/Describe.h"

DESCRIBE(QuestMarkableScript) { FIELDS(markableIDEnum); }
