#pragma once
#include "game/core/CurrencyType.h"

#include <optional>

struct RewardData;

/// What the player gets for something that she has already.
struct Refund
{
    CurrencyType currency = CurrencyType::Lp;
    float amount = 0;
};

/// What was in a surprise box.
struct LootboxPrize
{
    const RewardData* reward = nullptr;
    std::optional<Refund> refund = {};  // in its place

    /// Hers from now on.
    static LootboxPrize Take(const RewardData& reward);
};
