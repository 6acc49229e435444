/*
 * Rounds an amount and puts dots between groups of three digits: 1234567 becomes "1.234.567" and
 * -1500 becomes "-1.500".
 */
#include "game/ui/CurrencyFormat.h"

#include <cmath>
#include <fmt/format.h>

std::string CurrencyFormat::FormatNumber(double amount)
{
    std::string digits = fmt::format("{:.0f}", std::round(amount) + 0.0);  // never "-0"
    const int first = digits.starts_with('-') ? 1 : 0;
    for (int place = static_cast<int>(digits.size()) - 3; place > first; place -= 3)
        digits.insert(place, 1, '.');
    return digits;
}
