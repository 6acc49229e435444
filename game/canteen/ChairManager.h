#pragma once
#include "engine/scene/Managers.h"

class ChairPickableScript;

/// Knows the chairs of the canteen that customers can sit on.
class ChairManager : public SceneInstance<ChairManager>
{
public:
    void Describe(Description& description) override;

    ChairPickableScript* GetEmptyChair() const;  // any of the best ones that have a free seat; null if there is none
    void AddPlacedChair(ChairPickableScript& chair);
    void RemovePlacedChair(ChairPickableScript& chair);

private:
    std::vector<Ref<ChairPickableScript>> placedChairsList;
};
