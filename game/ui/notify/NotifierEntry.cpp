/*
 * Shows one gain on a plate and puts it away again. DisplayNotif fills in the pieces, starts the
 * entrance and sets the time for the exit, whose slide ends in InstantDeactivate. isEntering is
 * true from the start of the entrance until the plate has slid in.
 */
#include "game/ui/notify/NotifierEntry.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Box.h"
#include "engine/ui/pieces/Image.h"

DESCRIBE(NotifyLook) { FIELDS(icon, color); }
DESCRIBE(NotifierEntry) { FIELDS(plate, obtainText, obtainIcon, obtainBG, slideIn, fadeIn, slideOut, fadeOut); }

void NotifierEntry::DisplayNotif(const Gain& gain, const NotifyLook& look, float lifetime)
{
    // Three of a thing add " ×3"; a single one gets no number.
    const std::string count = gain.count > 1 ? " ×" + std::to_string(gain.count) : "";
    obtainText->SetStringIDText(gain.textID, gain.more.substituteText, "", count);
    obtainIcon->SetPicture(gain.more.icon.empty() ? look.icon : gain.more.icon);
    obtainBG->color = look.color;

    object->GetComponent<Element>()->SetAnchoredPosition({0, 0});
    object->SetActive(true);
    PlayShowAnimation();
    // Counted from the start of the entrance, so the slide in is part of the lifetime.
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
    // Entry and plate are separate objects, and the slides and fades run on the plate, so both are
    // cancelled.
    Tweens::CancelAll(*object);
    Tweens::CancelAll(*plate);
    object->SetActive(false);
    isEntering = false;
}
