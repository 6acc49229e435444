/*
 * Lists the click event as the one field a Clickable describes.
 */
#include "engine/ui/Clickable.h"

#include "engine/scene/Describe.h"

DESCRIBE(Clickable) { FIELDS(OnClick); }
