#include "game/interaction/buffs/PlayerBuffUIIcon.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Label.h"

#include <fmt/format.h>

DESCRIBE(PlayerBuffUIIcon) { FIELDS(type, timerText); }

void PlayerBuffUIIcon::UpdateUI(float secondsLeft)
{
    const int seconds = static_cast<int>(secondsLeft);
    timerText->SetText(fmt::format("{:02}:{:02}", seconds / 60, seconds % 60));
}
