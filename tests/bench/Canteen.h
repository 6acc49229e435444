#pragma once

/// Milliseconds of a frame without drawing while so many customers walk, queue, eat and leave, among 1,500 chairs: the
/// median of 600 frames.
double MeasureCanteen(int customers);
