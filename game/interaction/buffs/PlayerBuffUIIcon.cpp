/*
 * Writes the seconds left of a buff into a label, in the format of CurrencyFormat::FormatMinutes.
 */
#include "game/interaction/buffs/PlayerBuffUIIcon.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Label.h"
#include "game/ui/localisation/CurrencyFormat.h"

DESCRIBE(PlayerBuffUIIcon) { FIELDS(type, timerText); }

void PlayerBuffUIIcon::UpdateUI(float secondsLeft) { timerText->SetText(CurrencyFormat::FormatMinutes(secondsLeft)); }
