#include "game/story/PowerCut.h"

#include "engine/render/Daylight.h"
#include "engine/scene/Describe.h"

DESCRIBE(PowerCut) {}

void PowerCut::OnLateFrame() { Daylight::GetLight().lamps = 0; }  // the hour has just lit them
