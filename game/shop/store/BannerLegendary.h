#pragma once
#include "engine/scene/Scene.h"

class Image;
class LanguageText;
class LootboxStoreData;

/// The stall of a store of surprise boxes. Now and then it shows another of the rare prizes.
class BannerLegendary : public Component
{
public:
    void Describe(Description& description) override;
    void OpenLootboxScreen();

protected:
    void OnEnabled() override;

private:
    Routine TurnOver();
    void ShowNextReward();

    const LootboxStoreData* data = nullptr;
    Ref<Image> image;
    Ref<LanguageText> textID;
    float timeDuration = 6;  // seconds, also while the game stands still
    int index = 0;           // of the next one
};
