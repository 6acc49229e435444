/*
 * Describes which stock a pickup holds and how much of it.
 */
#include "game/canteen/StockPickableScript.h"

#include "engine/scene/Describe.h"

DESCRIBE(StockPickableScript) { FIELDS(stockType, stockAmount); }
