#pragma once
#include "game/core/items/RewardData.h"
#include "game/services/achievements/UIAchievementCard.h"
#include "game/ui/widgets/ComponentPool.h"

class Image;

/// Shows the player what there is to achieve, and how what she has earned by it comes to her money.
class UIAchievementScript : public Component
{
public:
    void Describe(Description& description) override;

    void ShowPrize(RewardType type, const Image& on);

protected:
    void OnEnabled() override;

private:
    const SceneObject* cardTemplate = nullptr;
    Ref<SceneObject> spawnParent;
    ComponentPool<UIAchievementCard> achievementCards;

    Ref<Image> flyingPrize;
    std::vector<Ref<SceneObject>> purses;  // where it flies to: Lp, crystals
};
