/*
 * Passes its description on to Button and adds no fields of its own.
 */
#include "game/quests/dialogue/NextDialogueButton.h"

#include "engine/scene/Describe.h"

DESCRIBE(NextDialogueButton) { Button::Describe(description); }
