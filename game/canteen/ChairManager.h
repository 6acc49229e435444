#pragma once
#include "engine/scene/Managers.h"

class ChairPickableScript;
class NpcMovement;

/// Knows the chairs of the canteen that customers can sit on.
class ChairManager : public SceneInstance<ChairManager>
{
public:
    void Describe(Description& description) override;

    /// Any of the best ones with a free seat that the guest can get to; null if there is none.
    ChairPickableScript* GetEmptyChair(const NpcMovement& guest) const;
    void AddPlacedChair(ChairPickableScript& chair);
    void RemovePlacedChair(ChairPickableScript& chair);

private:
    std::vector<Ref<ChairPickableScript>> placedChairsList;
};
