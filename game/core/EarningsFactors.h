#pragma once

/// What customers pay, and how popular they make the canteen, counts so many times.
inline constexpr float EarningsFactors = 2 * 1.5f;
