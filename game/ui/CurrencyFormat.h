#pragma once
#include <string>

/// How amounts are written, whatever the language: 1.500.
namespace CurrencyFormat
{
std::string FormatNumber(double amount);  // rounded to a whole number
}  // namespace CurrencyFormat
