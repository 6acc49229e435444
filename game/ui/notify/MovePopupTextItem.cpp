/*
 * Sends a queue of texts through one plate: slide in, hold, slide out, then the next. The first
 * text is the one on show and stays in the queue until it has slid out, so a queue that is not
 * empty means a busy plate. Each step starts the next by a callback, and AddTextToQueue sets this
 * going only for the first text.
 */
#include "game/ui/notify/MovePopupTextItem.h"

#include "engine/audio/Audio.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Image.h"
#include "engine/ui/pieces/Plate.h"
#include "game/ui/localisation/LanguageText.h"

DESCRIBE(PopupTextData) { FIELDS(stringID, iconSprite, background, textColor, durationHold, sfxPopup); }
DESCRIBE(MovePopupTextItem)
{
    FIELDS(popupText, popupIcon, defaultDurationHold, durationSameTextMultiplier, isAbleToChangeOnHold, defaultSFXPopup,
           animateIn, animateOut);
}

void MovePopupTextItem::AddTextToQueue(const PopupTextData& data)
{
    texts.push_back(data);
    if (texts.size() == 1)
        AnimateIn();
}

void MovePopupTextItem::ClearQueue()
{
    Tweens::CancelAll(*object);
    object->SetActive(false);
    texts.clear();
}

void MovePopupTextItem::OnFrame() { object->GetComponent<Plate>()->opacity = Time::scale > 0 ? 1 : 0; }

void MovePopupTextItem::SetData(const PopupTextData& data)
{
    popupText->SetStringIDText(data.stringID);
    // A text colour with no alpha counts as not set, and the ink that belongs to the background is
    // used.
    popupText->color = data.textColor.a > 0 ? data.textColor : LacquerOf(data.background).ink;
    object->GetComponent<Plate>()->look = data.background;
    popupIcon->SetPicture(data.iconSprite);
    popupIcon->object->SetActive(!data.iconSprite.empty());
}

void MovePopupTextItem::AnimateIn()
{
    SetData(texts.front());
    object->SetActive(true);
    Audio::Play(texts.front().sfxPopup.empty() ? defaultSFXPopup : texts.front().sfxPopup);
    TweenAnimationPlayer::Play(object, animateIn, {this, [this] { AnimateHold(1); }});
}

void MovePopupTextItem::AnimateHold(float share)
{
    const float own = texts.front().durationHold;
    // A hold time of 0 or less means the default one.
    CallLater(this, (own > 0 ? own : defaultDurationHold) * share, [this] { OnHoldComplete(); });
}

void MovePopupTextItem::OnHoldComplete()
{
    // Only the ids are compared. Icon, colours and hold time may differ, so SetData runs again for
    // the next text.
    const bool isSameNext = texts.size() > 1 && texts[1].stringID == texts[0].stringID;
    if (!isSameNext || !isAbleToChangeOnHold)
        return AnimateOut();
    texts.pop_front();
    SetData(texts.front());
    // With a hold of 2 seconds and a multiplier of 0.5, the repeated text stays for 1 second more.
    AnimateHold(durationSameTextMultiplier);
}

void MovePopupTextItem::AnimateOut()
{
    TweenAnimationPlayer::Play(object, animateOut, {this, &MovePopupTextItem::OnAnimateOutComplete});
}

void MovePopupTextItem::OnAnimateOutComplete()
{
    object->SetActive(false);
    // Removed only now: had it gone earlier, a text added during the slide out would find an empty
    // queue and start sliding in at once.
    texts.pop_front();
    if (!texts.empty())
        AnimateIn();
}
