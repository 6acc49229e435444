#pragma once
#include "engine/scene/Scene.h"
#include "game/canteen/StandData.h"

/// Food that fills up a stand: it is handed over whole.
class StockPickableScript : public Component
{
public:
    void Describe(Description& description) override;

    StockType stockType = StockType::Gorengan;
    int stockAmount = 0;
};
