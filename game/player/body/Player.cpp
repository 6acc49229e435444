#include "game/player/body/Player.h"

#include "engine/scene/Describe.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/view/SmoothLook.h"

DESCRIBE(Player) { FIELDS(controller, smoothLook); }
