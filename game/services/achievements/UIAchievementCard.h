#pragma once
#include "engine/scene/Scene.h"

class Bar;
class Button;
class Image;
class Label;
class LanguageText;
struct AchievementData;

/// An achievement on its screen: how far the player is, and what she gets for it.
class UIAchievementCard : public Component
{
public:
    void Describe(Description& description) override;

    void SetUp(const AchievementData& definition);
    void Claim();  // if she has earned it and has room for it

private:
    void RefreshCard();

    Ref<LanguageText> titleText, descText;
    Ref<Label> progressText, rewardText;
    Ref<Bar> progressBar;
    Ref<Image> rewardImage;
    Ref<Button> claimBtn;
    Ref<SceneObject> blocker;

    const AchievementData* achievementData = nullptr;
};
