#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Scene.h"

class Box;
class Image;
class LanguageText;
struct RewardData;

/// The card of something that can be in a surprise box.
class CaseSkinItem : public Component
{
public:
    void Describe(Description& description) override;

    void Setup(const RewardData& newReward);
    const RewardData* reward = nullptr;

protected:
    void OnEnabled() override;

private:
    Ref<Image> itemIcon;
    Ref<Box> itemRarity;
    Ref<LanguageText> itemNameText;
    Ref<SceneObject> ownedMark;     // there can be only one, and the player has it
    std::vector<Color> cardRarity;  // of each rarity
};
