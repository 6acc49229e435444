/*
 * Turns numbers into what the player reads. The dots of FormatNumber are the same in each
 * language, while FormatDecimal and AddUnit ask for the current one, so a finished string does not
 * follow a later change of language. FormatCurrency builds on the others and chooses by type and
 * by the room there is.
 */
#include "game/ui/localisation/CurrencyFormat.h"

#include "game/save/OfflineDataManager.h"
#include "game/ui/localisation/LanguageLibraryManager.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

std::string CurrencyFormat::FormatNumber(double amount)
{
    std::string digits = fmt::format("{:.0f}", std::round(amount) + 0.0);  // never "-0"
    const int first = digits.starts_with('-') ? 1 : 0;
    // Goes from right to left, so a new dot does not shift the places still to come: 1234567 gets
    // its dots at 4 and then at 1. The bound keeps a dot from following the minus sign, so "-150"
    // stays as it is.
    for (int place = static_cast<int>(digits.size()) - 3; place > first; place -= 3)
        digits.insert(place, 1, '.');
    return digits;
}

std::string CurrencyFormat::FormatDecimal(float number)
{
    std::string digits = fmt::format("{}", number);
    if (OfflineDataManager::Instance()->languageUsed == Language::Indonesia)
        std::ranges::replace(digits, '.', ',');
    return digits;
}

std::string CurrencyFormat::FormatTime(float seconds)
{
    const int whole = std::max(0, static_cast<int>(seconds)), hours = whole / 3600;
    // Minutes wrap at the hour here: 3870 seconds give "1:04:30", where FormatMinutes gives
    // "64:30".
    return (hours > 0 ? fmt::format("{}:", hours) : "") + fmt::format("{:02}:{:02}", whole / 60 % 60, whole % 60);
}

std::string CurrencyFormat::FormatMinutes(float seconds)
{
    const int whole = std::max(0, static_cast<int>(seconds));
    return fmt::format("{:02}:{:02}", whole / 60, whole % 60);
}

std::string CurrencyFormat::AddUnit(const std::string& number, const std::string& unitID)
{
    // Compares the written number, so "1K" takes the plural.
    return number + ' ' + LanguageLibraryManager::GetText(number == "1" ? unitID + "-one" : unitID);
}

/// Of thousands the first two decimals count: 12345 is "12.35K".
static std::string FormatAbbreviated(float amount)
{
    const auto shorten = [](double units)
    { return CurrencyFormat::FormatDecimal(static_cast<float>(std::nearbyint(units * 100) / 100)); };
    if (amount >= 1e6f)
        return shorten(amount / 1e6f) + 'M';
    if (amount >= 1e3f)
        return shorten(amount / 1e3f) + 'K';
    return CurrencyFormat::FormatDecimal(amount);
}

std::string CurrencyFormat::FormatCurrency(double amount, CurrencyType type, bool abbreviate)
{
    const std::string number = abbreviate ? FormatAbbreviated(static_cast<float>(amount)) : FormatNumber(amount);
    if (type == CurrencyType::Lp)
        return "Lp " + number;
    return type == CurrencyType::Crystal ? AddUnit(number, "crystal") : number;
}
