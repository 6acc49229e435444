#pragma once

/// How high a jump or a throw is after that share of its time: 0 at both ends, 1 in the middle.
inline float GetArc(float share) { return 4 * share * (1 - share); }
