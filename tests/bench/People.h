#pragma once
#include <map>
#include <string>

/// Milliseconds of a frame without drawing, all together as "frame" and by service: the medians of 600 frames.
using PeopleCosts = std::map<std::string, double>;

/// That many people walk about on a floor of 60 x 60 m, among 1,500 pieces of furniture and 40 areas that notice them.
/// Ends the program if fewer than nine in ten of them are walking. Each number of people is measured once.
const PeopleCosts& MeasurePeople(int count);
