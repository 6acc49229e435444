#include "engine/render/DirectionalLight.h"

#include "engine/scene/Describe.h"

DESCRIBE(DirectionalLight) { FIELDS(color, intensity); }
