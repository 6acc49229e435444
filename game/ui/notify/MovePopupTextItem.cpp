#include "game/ui/notify/MovePopupTextItem.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Image.h"
#include "engine/ui/pieces/Plate.h"
#include "game/core/audio/AudioManager.h"
#include "game/ui/localisation/LanguageText.h"

DESCRIBE(MovePopupTextItem)
{
    FIELDS(popupText, popupIcon, defaultTextColor, defaultBackground, defaultDurationHold, durationSameTextMultiplier,
           defaultSFXPopup, animateIn, animateOut);
}

void MovePopupTextItem::AddText(const PopupTextData& data)
{
    texts.push_back(data);
    if (texts.size() == 1)
        AnimateIn();
}

void MovePopupTextItem::OnFrame() { object->GetComponent<Plate>()->opacity = Time::scale > 0 ? 1 : 0; }

void MovePopupTextItem::SetData(const PopupTextData& data)
{
    popupText->SetStringIDText(data.stringID);
    popupText->color = data.textColor.value_or(defaultTextColor);
    popupIcon->SetPicture(data.iconSprite);
    popupIcon->object->SetActive(!data.iconSprite.empty());
    object->GetComponent<Plate>()->look = data.background.value_or(defaultBackground);
}

void MovePopupTextItem::AnimateIn()
{
    const PopupTextData& data = texts.front();
    SetData(data);
    object->SetActive(true);
    AudioManager::Instance()->PlaySFX(data.sfxPopup.empty() ? defaultSFXPopup : data.sfxPopup);
    TweenAnimationPlayer::Play(object, animateIn, {this, [this] { AnimateHold(1); }});
}

void MovePopupTextItem::AnimateHold(float share)
{
    const float duration = texts.front().durationHold;
    CallLater(this, (duration > 0 ? duration : defaultDurationHold) * share, [this] { OnHoldComplete(); });
}

void MovePopupTextItem::OnHoldComplete()
{
    if (texts.size() == 1 || texts[1].stringID != texts[0].stringID)
        return AnimateOut();
    texts.pop_front();
    SetData(texts.front());
    AnimateHold(durationSameTextMultiplier);
}

void MovePopupTextItem::AnimateOut()
{
    TweenAnimationPlayer::Play(object, animateOut, {this, &MovePopupTextItem::OnAnimateOutComplete});
}

void MovePopupTextItem::OnAnimateOutComplete()
{
    object->SetActive(false);
    texts.pop_front();
    if (!texts.empty())
        AnimateIn();
}
