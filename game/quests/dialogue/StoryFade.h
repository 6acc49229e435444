#pragma once
#include "engine/base/Callback.h"

// Something changes while the screen is black, even if somebody else fades meanwhile. The times are seconds.
void ChangeInTheDark(const Callback<>& change, float toBlack = 0.5f, float toClear = 1);
void ChangeAndStayInTheDark(const Callback<>& change);  // until the next fade, or somebody says that it is over
void LeaveTheDark();
