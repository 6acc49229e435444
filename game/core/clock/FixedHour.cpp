#include "game/core/clock/FixedHour.h"

#include "engine/render/Daylight.h"
#include "engine/scene/Describe.h"

DESCRIBE(FixedHour) { FIELDS(hour); }

void FixedHour::OnCreated() { Daylight::SetHour(hour); }

/// The next scene may have neither a clock nor an hour.
void FixedHour::OnDestroyed() { Daylight::SetHour(12); }
