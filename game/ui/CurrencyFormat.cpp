#include "game/ui/CurrencyFormat.h"

#include <cmath>
#include <fmt/format.h>

static std::string GroupDigits(std::string digits)
{
    const int first = digits.starts_with('-') ? 1 : 0;
    for (int place = static_cast<int>(digits.size()) - 3; place > first; place -= 3)
        digits.insert(place, 1, '.');
    return digits;
}

std::string CurrencyFormat::FormatNumber(int amount) { return GroupDigits(std::to_string(amount)); }
std::string CurrencyFormat::FormatNumber(float amount)
{
    const float rounded = std::round(amount) + 0.0f;  // never "-0"
    return GroupDigits(fmt::format("{:.0f}", rounded));
}
