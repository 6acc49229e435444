#pragma once
#include "game/core/CurrencyType.h"

#include <string>

/// How amounts are written.
namespace CurrencyFormat
{
std::string FormatNumber(double amount);  // rounded to a whole number, whatever the language: "1.500"
std::string FormatDecimal(float number);  // as the player's language has it: "1.5" or "1,5"

/// Minutes and seconds: "04:30", from an hour on "1:04:30". There is no less than none.
std::string FormatTime(float seconds);
std::string FormatMinutes(float seconds);  // "64:30", where one compares minutes

/// "1 Ticket", "2 Tickets"
std::string AddUnit(const std::string& number, const std::string& unitID);

/// With its unit: "Lp 1.500", or "Lp 1.5K" where there is little room.
std::string FormatCurrency(double amount, CurrencyType type, bool abbreviate);
}  // namespace CurrencyFormat
