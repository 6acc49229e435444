#include "game/player/view/SmoothLook.h"

#include "engine/scene/Describe.h"

DESCRIBE(SmoothLook) { FIELDS(sensitivityMouse); }

void SmoothLook::SetRotation(float pitch, float yaw) { object->SetAngles({pitch, yaw, 0}); }
