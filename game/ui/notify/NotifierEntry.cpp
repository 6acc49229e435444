#include "game/ui/notify/NotifierEntry.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Box.h"
#include "engine/ui/pieces/Image.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "game/ui/localisation/LanguageText.h"

DESCRIBE(NotifyLook) { FIELDS(icon, color); }
DESCRIBE(NotifierEntry) { FIELDS(plate, obtainText, obtainIcon, obtainBG, slideIn, fadeIn, slideOut, fadeOut); }

static void ShowText(LanguageText& text, const ObtainNotifyData& line)
{
    if (!line.useTextID)
        return text.SetText(line.textID);
    const std::string name = line.nameID.empty() ? line.extraText : LanguageLibraryManager::GetText(line.nameID);
    const std::string count = line.count > 1 ? " ×" + std::to_string(line.count) : "";
    text.SetStringIDText(line.textID, {{"{{item}}", name}}, "", count);
}

void NotifierEntry::DisplayNotif(const ObtainNotifyData& line, const NotifyLook& look, float lifetime)
{
    ShowText(*obtainText, line);
    obtainIcon->SetPicture(line.icon.empty() ? look.icon : line.icon);
    obtainBG->color = look.color;

    object->GetComponent<Element>()->SetAnchoredPosition({0, 0});
    object->SetActive(true);
    PlayShowAnimation();
    CallLaterInRealTime(this, lifetime, [this] { PlayHideAnimation(); });
}

void NotifierEntry::PlayShowAnimation()
{
    isEntering = true;
    TweenAnimationPlayer::Play(plate.Get(), fadeIn);
    TweenAnimationPlayer::Play(plate.Get(), slideIn, {this, [this] { isEntering = false; }});
}

void NotifierEntry::PlayHideAnimation()
{
    TweenAnimationPlayer::Play(plate.Get(), fadeOut);
    TweenAnimationPlayer::Play(plate.Get(), slideOut, {this, &NotifierEntry::InstantDeactivate});
}

void NotifierEntry::InstantDeactivate()
{
    Tweens::CancelAll(*object);
    Tweens::CancelAll(*plate);
    object->SetActive(false);
    isEntering = false;
}
