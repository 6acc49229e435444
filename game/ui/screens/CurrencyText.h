#pragma once
#include "engine/ui/pieces/Label.h"
#include "game/core/CurrencyType.h"

/// Tells how much money of one kind the player has. What comes or goes is counted, as coins are.
class CurrencyText : public Label
{
public:
    void Describe(Description& description) override;
    void OnEnabled() override;
    void OnLateFrame() override;

private:
    void ShowAtOnce();
    float GetAmount() const;

    CurrencyType currency = CurrencyType::Lp;
    float shown = 0, from = 0, to = 0;
    double countingSince = 0;  // real time
};
