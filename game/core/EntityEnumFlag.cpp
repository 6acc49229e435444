/*
 * Answers from a list filled by data, in which one object may have several kinds.
 */
#include "game/core/EntityEnumFlag.h"

#include "engine/data/Describe.h"

#include <algorithm>

DESCRIBE(EntityEnumFlag) { FIELDS(entityEnum); }

bool EntityEnumFlag::Is(EntityKind kind) const { return std::ranges::count(entityEnum, kind) > 0; }
