/*
 * Checks how amounts and times are written for the player. Amounts depend on the currency and on
 * the language in the save, so their tests run within a game, while times need none. Full amounts
 * are whole numbers with dots between the thousands, and short ones have at most two decimals and
 * a K or M.
 */
#include "game/ui/localisation/CurrencyFormat.h"

#include "game/save/OfflineDataManager.h"
#include "tests/GameTest.h"

namespace
{
using CurrencyFormat::FormatCurrency;

using CurrencyFormatAmounts = GameTest;

TEST_F(CurrencyFormatAmounts, AreWrittenInFullOrShort)
{
    struct Case
    {
        double amount;
        const char *number, *abbreviated;
    };
    // Short amounts are rounded after division and lose zeros at the end: 1235 gives 1.235 and so
    // 1.24K, and 1005 gives 1K. The unit is chosen before rounding, so 999999 is 1000K and not 1M.
    // Negative amounts are not shortened and get no dots either.
    constexpr Case cases[] = {{0, "0", "0"},
                              {12.5, "13", "12.5"},
                              {999, "999", "999"},
                              {1000, "1.000", "1K"},
                              {1005, "1.005", "1K"},
                              {1050, "1.050", "1.05K"},
                              {1235, "1.235", "1.24K"},
                              {1500, "1.500", "1.5K"},
                              {9999, "9.999", "10K"},
                              {12345, "12.345", "12.35K"},
                              {999999, "999.999", "1000K"},
                              {1000000, "1.000.000", "1M"},
                              {1234567, "1.234.567", "1.23M"},
                              {2500000, "2.500.000", "2.5M"},
                              {-1500, "-1.500", "-1500"},
                              {-2500000, "-2.500.000", "-2500000"}};
    for (const auto& [amount, number, abbreviated] : cases)
    {
        EXPECT_EQ(CurrencyFormat::FormatNumber(amount), number);
        EXPECT_EQ(FormatCurrency(amount, CurrencyType::Lp, /*abbreviate*/ true), std::string("Lp ") + abbreviated);
    }
}

TEST(CurrencyFormatTimes, HaveHoursOnlyIfThereAreAny)
{
    struct Case
    {
        float seconds;
        const char* written;
    };
    // Seconds are cut and not rounded, so 59.9 stays 00:59, and a negative time counts as none.
    // Hours do not turn into days: 86400 / 3600 gives 24:00:00.
    for (const auto& [seconds, written] :
         {Case{-3, "00:00"}, {59.9f, "00:59"}, {270, "04:30"}, {3599, "59:59"}, {3600, "1:00:00"}, {86400, "24:00:00"}})
        EXPECT_EQ(CurrencyFormat::FormatTime(seconds), written);
}

class CurrencyFormatUnits : public GameTest
{
};

TEST_F(CurrencyFormatUnits, AreThoseOfTheCurrency)
{
    // Lp stands before the amount, Crystals after it, and tickets have no unit.
    EXPECT_EQ(FormatCurrency(1500, CurrencyType::Lp, /*abbreviate*/ false), "Lp 1.500");
    EXPECT_EQ(FormatCurrency(1500, CurrencyType::Crystal, /*abbreviate*/ false), "1.500 Crystals");
    EXPECT_EQ(FormatCurrency(1500, CurrencyType::Ticket, /*abbreviate*/ false), "1.500");
}

TEST_F(CurrencyFormatUnits, HaveTheDecimalSignOfTheLanguage)
{
    EXPECT_EQ(CurrencyFormat::FormatDecimal(1.2f), "1.2");
    // The sign is looked up at each call, so the change shows at once, also in short amounts: 1500
    // / 1000 becomes 1,5K.
    OfflineDataManager::Instance()->SetLanguageUsed(Language::Indonesia);
    EXPECT_EQ(CurrencyFormat::FormatDecimal(1.2f), "1,2");
    EXPECT_EQ(FormatCurrency(1500, CurrencyType::Lp, /*abbreviate*/ true), "Lp 1,5K");
}
}  // namespace
