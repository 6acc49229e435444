#pragma once
#include "game/core/items/ItemDropChances.h"

#include <string>

/// What a game gives to those who win it.
struct GamePrize
{
    ItemDropChances reward;
    SpecialItemDropChances specialReward;  // now and then in its place
    std::string specialCooldownID;         // that must be over before the next special one; empty: none

    void Describe(Description& description);

    /// Puts so many of one thing into her bag, or a single special one, and tells her. What finds no room lies before
    /// her.
    void Give(int amount = 1) const;

    static void Give(const BuildItem& thing, int amount);  // likewise

    void AddTo(std::vector<const BuildItem*>& list) const;  // all that there is to win, each thing once

private:
    bool IsSpecialNow() const;
};
