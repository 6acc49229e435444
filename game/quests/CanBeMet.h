#pragma once
#include <string>

/// Whether the player can turn to somebody with an errand: false as long as a quest has them. All who would ask for
/// them go by this, wherever she is. Whoever only sleeps at night can be met.
bool CanBeMet(const std::string& targetID);
