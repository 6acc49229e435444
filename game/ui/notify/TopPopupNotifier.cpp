/*
 * Notices stand in a queue whose front is the one on screen, and it stays there until its fade-out
 * has ended. AddNotify starts the chain when the queue was empty; after that OnFrame counts the
 * time down, PlayHideAnimation fades, and OnHideComplete pops the front and shows the next. While
 * a notice is queued, secondsLeft at or below 0 means that the front is leaving.
 */
#include "game/ui/notify/TopPopupNotifier.h"

#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/pieces/Curtain.h"
#include "engine/ui/pieces/Image.h"
#include "game/ui/screens/GameUIScreensManager.h"

#include <algorithm>
#include <ranges>

DESCRIBE(TopPopupNotifier)
{
    FIELDS(Icon, text, subtext, defaultIcon, belowTitle, beforeBuffs, slideIn, fadeIn, fadeOut);
}

void TopPopupNotifier::OnFrame()
{
    const glm::vec2 way =
        GameUIScreensManager::HasOpenScreen() ? glm::vec2(0, -belowTitle) : glm::vec2(GetWayAside(), 0);
    object->GetParent()->GetComponent<Element>()->SetAnchoredPosition(way);
    // Time stands still under a window, and a notice that is already fading is not told to hide
    // again.
    if (secondsLeft <= 0 || Curtain::Covers(*object->GetComponentInParents<Canvas>()))
        return;
    secondsLeft -= Time::RealDelta();
    if (secondsLeft <= 0)
        PlayHideAnimation();
}

float TopPopupNotifier::GetWayAside() const
{
    constexpr float farthest = 150;  // then a long one reaches the money on the other side
    const float half = object->GetComponent<Element>()->GetSize().x / 2;
    // Moves left just far enough for the right edge to end at beforeBuffs. With beforeBuffs 200, a
    // width of 500 gives -50, 300 gives 0, and 800 would give -200 but stops at -150.
    return Platform::isPhone ? std::clamp(beforeBuffs - half, -farthest, 0.0f) : 0;
}

void TopPopupNotifier::AddNotify(const std::string& textID, const NotifyData& more)
{
    // A notice that is fading out no longer counts as a duplicate, so the same text can be queued
    // behind it and is shown again.
    const bool isFirstLeaving = !notifyQueue.empty() && secondsLeft <= 0;
    if (std::ranges::count(notifyQueue | std::views::drop(isFirstLeaving ? 1 : 0), textID, &Notice::textID) > 0)
        return;
    notifyQueue.push_back({textID, more});
    if (notifyQueue.size() == 1)
        ShowFirst();
}

void TopPopupNotifier::ShowFirst()
{
    const auto& [textID, more] = notifyQueue.front();
    Icon->SetPicture(more.icon.empty() ? defaultIcon : more.icon);
    text->SetStringIDText(textID, more.substituteText);
    subtext->SetStringIDText(more.SubtextID, more.substituteText);
    subtext->object->SetActive(!more.SubtextID.empty());

    object->SetActive(true);
    TweenAnimationPlayer::Play(object, slideIn);
    TweenAnimationPlayer::Play(object, fadeIn);
    secondsLeft = more.duration;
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
        ShowFirst();
}

void TopPopupNotifier::ClearAllPopup()
{
    Tweens::CancelAll(*object);
    object->SetActive(false);
    notifyQueue.clear();
}
