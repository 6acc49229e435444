#pragma once
#include "engine/scene/Scene.h"

class Bar;
class Button;
class Image;
class Label;
class LanguageText;
class StandScript;
class UIBlueprintPreview;

/// The part of the plan that tells about one stand.
class UIBlueprintStandInfo : public Component
{
public:
    void Describe(Description& description) override;

    static constexpr float WageDuration = 300;  // seconds that the staff stay for one wage

    void ShowStandInfo(const StandScript& stand);

    /// Why the stand can be neither opened nor made better now, as a text for the player. Empty if it can.
    static std::string GetObstacle(const StandScript& stand);

private:
    void ShowTier(const StandScript& stand);
    void ShowStaff(const StandScript& stand);
    void ShowOffer(const StandScript& stand);

    Ref<UIBlueprintPreview> preview;
    Ref<Label> nameInfo, levelInfo;

    Ref<LanguageText> duration;
    Ref<Label> profit;

    Ref<SceneObject> stockInfo;  // not for carts, which never run out
    Ref<Label> stockCurrent;
    Ref<Bar> stockSlider;

    Ref<SceneObject> employeeInfo;
    Ref<SceneObject> employeeBlocker;  // in place of it, for stands without staff
    Ref<Image> employeeIcon;
    Ref<Label> employeeName, employeeCurrent;
    Ref<Bar> employeeSlider;
    Ref<LanguageText> payEmployeePrice;

    Ref<Button> upgradeButton;
};
