#pragma once
#include "engine/base/Callback.h"

/// Changes something while the screen is black, even if somebody else fades meanwhile. The times are seconds.
void ChangeInTheDark(const Callback<>& change, float toBlack = 0.5f, float toClear = 1);
