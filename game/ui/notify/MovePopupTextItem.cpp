#include "game/ui/notify/MovePopupTextItem.h"

#include "engine/audio/Audio.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Image.h"
#include "engine/ui/pieces/Plate.h"
#include "game/ui/localisation/LanguageText.h"

DESCRIBE(MovePopupTextItem)
{
    FIELDS(popupText, popupIcon, defaultDurationHold, durationSameTextMultiplier, isAbleToChangeOnHold, defaultSFXPopup,
           animateIn, animateOut);
}

void MovePopupTextItem::AddTextToQueue(const std::string& textID, const std::string& icon)
{
    texts.push_back({textID, icon});
    if (texts.size() == 1)
        AnimateIn();
}

void MovePopupTextItem::OnFrame() { object->GetComponent<Plate>()->opacity = Time::scale > 0 ? 1 : 0; }

void MovePopupTextItem::SetData(const PopupTextData& data)
{
    popupText->SetStringIDText(data.stringID);
    popupIcon->SetPicture(data.iconSprite);
    popupIcon->object->SetActive(!data.iconSprite.empty());
}

void MovePopupTextItem::AnimateIn()
{
    SetData(texts.front());
    object->SetActive(true);
    Audio::Play(defaultSFXPopup);
    TweenAnimationPlayer::Play(object, animateIn, {this, [this] { AnimateHold(1); }});
}

void MovePopupTextItem::AnimateHold(float share)
{
    CallLater(this, defaultDurationHold * share, [this] { OnHoldComplete(); });
}

void MovePopupTextItem::OnHoldComplete()
{
    const bool isSameNext = texts.size() > 1 && texts[1].stringID == texts[0].stringID;
    if (!isSameNext || !isAbleToChangeOnHold)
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
