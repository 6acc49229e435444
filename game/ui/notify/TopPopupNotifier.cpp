#include "game/ui/notify/TopPopupNotifier.h"

#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Image.h"
#include "game/ui/screens/GameUIScreensManager.h"

#include <algorithm>

DESCRIBE(TopPopupNotifier)
{
    FIELDS(Icon, text, subtext, defaultIcon, besideTitle, beforeClose, beforeBuffs, slideIn, fadeIn, fadeOut);
}

void TopPopupNotifier::OnFrame()
{
    object->GetParent()->GetComponent<Element>()->SetAnchoredPosition({GetWayAside(), 0});
}

float TopPopupNotifier::GetWayAside() const
{
    constexpr float farthest = 150;  // then a long one reaches the money on the other side
    const float half = object->GetComponent<Element>()->GetSize().x / 2;
    if (!GameUIScreensManager::HasOpenScreen())
        return Platform::isPhone ? std::clamp(beforeBuffs - half, -farthest, 0.0f) : 0;
    const float aside = besideTitle + half;
    return Platform::isPhone ? std::min(aside, beforeClose - half) : aside;  // elsewhere that button is lower
}

void TopPopupNotifier::AddNotify(const NotifyData& notice)
{
    if (std::ranges::count(notifyQueue, notice.textID, &NotifyData::textID) > 0)
        return;
    notifyQueue.push_back(notice);
    if (notifyQueue.size() == 1)
        ShowNotify(notice);
}

static void ShowLine(LanguageText& line, const std::string& text, const NotifyData& notice)
{
    if (notice.useTextID)
        line.SetStringIDText(text, notice.substituteText);
    else
        line.SetText(text);
}

void TopPopupNotifier::ShowNotify(const NotifyData& notice)
{
    Icon->SetPicture(notice.icon.empty() ? defaultIcon : notice.icon);
    ShowLine(*text, notice.textID, notice);
    ShowLine(*subtext, notice.SubtextID, notice);
    subtext->object->SetActive(!notice.SubtextID.empty());

    object->SetActive(true);
    TweenAnimationPlayer::Play(object, slideIn);
    TweenAnimationPlayer::Play(object, fadeIn);
    CallLaterInRealTime(this, notice.duration, [this] { PlayHideAnimation(); });
}

void TopPopupNotifier::PlayHideAnimation()
{
    TweenAnimationPlayer::Play(object, fadeOut, {this, &TopPopupNotifier::OnHideComplete});
}

void TopPopupNotifier::OnHideComplete()
{
    object->SetActive(false);
    notifyQueue.pop_front();
    if (!notifyQueue.empty())
        ShowNotify(notifyQueue.front());
}

void TopPopupNotifier::ClearAllPopup()
{
    Tweens::CancelAll(*object);
    object->SetActive(false);
    notifyQueue.clear();
}
