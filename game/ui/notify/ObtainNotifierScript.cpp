/*
 * Gains wait in a queue until the column has room for them. AddNotify fills the queue, and OnFrame
 * lets TryShowNext move at most one gain a frame from its front into an entry. An entry is free
 * when its object is inactive, so no separate list of shown lines is kept.
 */
#include "game/ui/notify/ObtainNotifierScript.h"

#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Element.h"
#include "engine/ui/pieces/Curtain.h"
#include "game/ui/screens/GameUIScreensManager.h"

#include <algorithm>

DESCRIBE(ObtainNotifierScript)
{
    FIELDS(entryLifetime, upToWallet, stepDown, looks);
    OPERATION(SetHoldNotify);
}

void ObtainNotifierScript::OnFrame()
{
    GoOutOfTheWay();
    const bool isCovered = Curtain::Covers(*object->GetComponentInParents<Canvas>());  // by a window
    if (!HoldNotify && !isCovered && !notifyQueue.empty())
        TryShowNext();
}

void ObtainNotifierScript::AddNotify(const std::string& textID, const ObtainNotifyData& more)
{
    // Only waiting gains are compared, so a line already on screen keeps its count. An item added
    // twice while lines are held shows once, with count 2.
    const auto isSameItem = [&](const Gain& waiting)
    { return more.kind == NotifyKind::Item && waiting.textID == textID && waiting.more == more; };
    const auto same = std::ranges::find_if(notifyQueue, isSameItem);
    if (same != notifyQueue.end())
        ++same->count;
    else
        notifyQueue.push_back({textID, more});
}

void ObtainNotifierScript::SetShown(bool isShown)
{
    SetHoldNotify(!isShown);
    object->GetComponentInParents<Canvas>()->opacity = isShown ? 1 : 0;
}

void ObtainNotifierScript::GoOutOfTheWay()
{
    // Without the display its corner is free, and nothing needs the room that the column leaves for thumbs.
    const auto* const screens = GameUIScreensManager::HasInstance() ? GameUIScreensManager::Instance() : nullptr;
    const bool isCornerFree = screens && screens->hudPanel && !screens->hudPanel->IsActiveSelf();
    const glm::vec2 inColumn = object->GetComponent<Element>()->GetAnchoredPosition();
    // Takes back the column's own offset: with inColumn (20, -300) and upToWallet 100 the parent
    // goes to (-20, 400), and both add up to (0, 100).
    const glm::vec2 aside = isCornerFree ? glm::vec2(0, upToWallet) - inColumn : glm::vec2(0);
    object->GetParent()->GetComponent<Element>()->SetAnchoredPosition(aside);
}

void ObtainNotifierScript::TryShowNext()
{
    const auto entries = object->GetComponentsInChildren<NotifierEntry>(/*alsoInactive*/ true);
    const auto isFree = [](const NotifierEntry* entry) { return !entry->object->IsActiveSelf(); };
    const auto next = std::ranges::find_if(entries, isFree);
    // The gain stays queued if no entry is free or one is still entering, and a later frame tries
    // again.
    if (next == entries.end() || std::ranges::any_of(entries, &NotifierEntry::isEntering))
        return;

    for (const NotifierEntry* entry : entries)
        if (!isFree(entry))
            TweenAnimationPlayer::Play(entry->object, stepDown);
    // A reference into the queue, so the pop has to come after DisplayNotif. The kind is an index:
    // Ticket is 5, and at() throws unless looks has six.
    const Gain& gain = notifyQueue.front();
    (*next)->DisplayNotif(gain, looks.at(static_cast<int>(gain.more.kind)), entryLifetime);
    notifyQueue.pop_front();
}

void ObtainNotifierScript::ClearAllNotify()
{
    notifyQueue.clear();
    for (NotifierEntry* entry : object->GetComponentsInChildren<NotifierEntry>(/*alsoInactive*/ true))
        entry->InstantDeactivate();
}
