/*
 * Names the radius, its one setting, in the component's description.
 */
#include "engine/navigation/StandsInTheWay.h"

#include "engine/scene/Describe.h"

DESCRIBE(StandsInTheWay) { FIELDS(radius); }
