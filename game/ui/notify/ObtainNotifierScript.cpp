#include "game/ui/notify/ObtainNotifierScript.h"

#include "engine/scene/Describe.h"

#include <algorithm>

DESCRIBE(ObtainNotifierScript)
{
    FIELDS(entryLifetime, stepDown, looks);
    OPERATION(SetHoldNotify);
}

void ObtainNotifierScript::OnFrame()
{
    if (!HoldNotify && !notifyQueue.empty())
        TryShowNext();
}

void ObtainNotifierScript::TryShowNext()
{
    const auto entries = object->GetComponentsInChildren<NotifierEntry>(/*alsoInactive*/ true);
    const auto isFree = [](const NotifierEntry* entry) { return !entry->object->IsActiveSelf(); };
    const auto next = std::ranges::find_if(entries, isFree);
    if (next == entries.end() || std::ranges::any_of(entries, &NotifierEntry::isEntering))
        return;

    for (const NotifierEntry* entry : entries)
        if (!isFree(entry))
            TweenAnimationPlayer::Play(entry->object, stepDown);
    const ObtainNotifyData& line = notifyQueue.front();
    (*next)->DisplayNotif(line, looks.at(static_cast<int>(line.kind)), entryLifetime);
    notifyQueue.pop_front();
}

void ObtainNotifierScript::ClearAllNotify()
{
    notifyQueue.clear();
    for (NotifierEntry* entry : object->GetComponentsInChildren<NotifierEntry>(/*alsoInactive*/ true))
        entry->InstantDeactivate();
}
