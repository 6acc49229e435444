/*
 * Gives buttons an operation that opens the link set in data.
 */
#include "game/core/menu/OpenUrlScript.h"

#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"

DESCRIBE(OpenUrlScript)
{
    FIELDS(link);
    OPERATION(OpenUrl);
}

void OpenUrlScript::OpenUrl() { Platform::openAddress(link); }
