#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Scene.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/tween/TweenAnimationData.h"

class Box;
class Image;

enum class NotifyKind
{
    Item,
    General,
    LP,
    Crystal,
    Other,
    Ticket
};

/// What a line can have besides its text.
struct ObtainNotifyData
{
    NotifyKind kind = NotifyKind::Other;
    std::string icon;  // that of its kind if not said
    std::vector<SubstituteText> substituteText;

    bool operator==(const ObtainNotifyData&) const = default;
};

/// What the player has just got.
struct Gain
{
    std::string textID;
    ObtainNotifyData more;
    int count = 1;  // how many of them
};

/// How lines of one kind look.
struct NotifyLook
{
    std::string icon;
    Color color;  // behind it

    void Describe(Description& description);
};

/// One line of the column of gains. Its object goes down the column, the plate on it slides in and out.
class NotifierEntry : public Component
{
public:
    void Describe(Description& description) override;

    void DisplayNotif(const Gain& gain, const NotifyLook& look, float lifetime);
    void InstantDeactivate();

    bool isEntering = false;

private:
    void PlayShowAnimation();
    void PlayHideAnimation();

    Ref<SceneObject> plate;
    Ref<LanguageText> obtainText;
    Ref<Image> obtainIcon;
    Ref<Box> obtainBG;
    TweenAnimationData slideIn, fadeIn, slideOut, fadeOut;
};
