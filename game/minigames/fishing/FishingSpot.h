#pragma once
#include "engine/scene/Scene.h"
#include "game/core/items/ItemData.h"
#include "game/core/items/ItemDropChances.h"
#include "game/minigames/InteractMinigame.h"

class Animator;
class ModelView;
class Particles;

/// What bites on one kind of tackle.
struct FishChances : ItemDropChances
{
    bool useGoldenRod = false;
    bool usePremiumBait = false;

    void Describe(Description& description);
};

/// A place to fish: what lives there, how hard it fights, and where the player stands.
class FishingSpot : public Component, public PrizeGiver
{
public:
    void Describe(Description& description) override;

    void InitializeSpot();  // the player comes to fish; whoever is new gets it explained first
    void ResetSpot();

    const BuildItem* GetFishes() const;  // that bites now
    bool isSpecialDrop() const { return currentDropTable == &specialDrop; }
    void SpecialRewardClaimed() const;  // the next one takes its time
    std::vector<const BuildItem*> GetRewardList() const override;

    Ref<SceneObject> playerFishingPos;
    Ref<Animator> lure;   // floats where the line ends, and shows what the fish does
    Ref<ModelView> fish;  // that leaves the water there
    Ref<Particles> fishJumpFX;
    ItemRarity barDifficulty{};

private:
    void BeginFishingHere();
    const ItemDropChances* GetItemDropCollection(bool useGoldenRod, bool usePremiumBait) const;

    std::vector<FishChances> fishChances;
    SpecialItemDropChances specialDrop;  // now and then in their place
    Ref<SceneObject> interactArea;       // not while she fishes

    const ItemDropChances* currentDropTable = nullptr;
};
