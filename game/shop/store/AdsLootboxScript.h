#pragma once
#include "engine/scene/Scene.h"

class LootboxStoreData;

/// Gives a surprise box to whoever watches a commercial: the first one of a store.
class AdsLootboxScript : public Component
{
public:
    void Describe(Description& description) override;
    void ShowAds();
    void OpenLootbox();

protected:
    void OnFrame() override;

private:
    void OnRewardedSpinWatched();

    const LootboxStoreData* store = nullptr;
    Ref<SceneObject> buttonSpin;
};
