/*
 * Finds the middle of some values, reordering them; there must be one.
 */
#pragma once
#include <algorithm>
#include <vector>

inline double Median(std::vector<double>& values)
{
    const auto middle = values.begin() + values.size() / 2;
    std::ranges::nth_element(values, middle);
    return *middle;
}
