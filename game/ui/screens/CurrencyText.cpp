/*
 * Keeps a label at the player's amount of one currency and counts to each new amount over a short
 * span of real time.
 */
#include "game/ui/screens/CurrencyText.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/GameManager.h"

#include <algorithm>
#include <cmath>

DESCRIBE(CurrencyText)
{
    Label::Describe(description);
    FIELDS(currency);
}

void CurrencyText::OnEnabled() { GameManager::WaitUntilInitialize(this, &CurrencyText::ShowAtOnce); }

// With all three equal, the first frame does not count up from 0.
void CurrencyText::ShowAtOnce() { shown = from = to = GetAmount(); }

float CurrencyText::GetAmount() const { return GameManager::Instance()->GetCurrency(currency); }

void CurrencyText::OnLateFrame()
{
    constexpr double seconds = 0.4;
    if (GetAmount() != to)
    {
        // Starts from the number on show, so a change during a count makes no jump. From 100 to
        // 200 it shows 125 after 0.1 seconds.
        from = shown;
        to = GetAmount();
        countingSince = Time::RealNow();
    }
    const double share = std::min((Time::RealNow() - countingSince) / seconds, 1.0);
    shown = std::lerp(from, to, static_cast<float>(share));
    text = GameManager::Instance()->GetFormattedCurrency(currency, shown, /*withUnit*/ false);
}
