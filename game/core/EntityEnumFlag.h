#pragma once
#include "engine/scene/Scene.h"

enum class EntityKind
{
    PlayerSpawnPedRadius,
    Trash,
    Sell,
    BasketBall,
    Ch1BossFightThrowable,
    Throwable  // it knocks down what hangs in trees
};

/// Says what kinds of thing its object is, to whoever touches or removes it.
class EntityEnumFlag : public Component
{
public:
    void Describe(Description& description) override;

    bool Is(EntityKind kind) const;

private:
    std::vector<EntityKind> entityEnum;
};
