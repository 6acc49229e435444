/*
 * Lets somebody chat in talks picked at random from those found at creation. While a talk runs,
 * and for a short delay after it, the person cannot be addressed.
 */
#include "game/npcs/NPCRepeatableDialogScript.h"

#include "engine/base/Chance.h"
#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/ui/localisation/LanguageLibraryManager.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

DESCRIBE(NPCRepeatableDialogScript)
{
    FIELDS(delayInteractableAfterDoneDialogue);
    OPERATION(InteractRepeatableDialogueNPC);
}

void NPCRepeatableDialogScript::OnCreated()
{
    npcController = object->GetComponent<NPCControllerScript>();
    dialogScript = object->GetComponent<QuestDialogScript>();
    const auto nameNext = [this] { return fmt::format("talk-{}-{}", object->name, talks.size() + 1); };
    // Counts up from 1 and stops at the first gap: with talks 1, 2 and 4 only the first two are
    // found.
    for (std::string name = nameNext(); LanguageLibraryManager::FindTalk(name); name = nameNext())
        talks.push_back(name);
    if (talks.empty())
        LogWarning("{} has nothing to say: there is no talk {}", object->name, nameNext());
}

/// Nobody tells the same joke twice in a row.
const std::string& NPCRepeatableDialogScript::ChooseTalk()
{
    // The talk heard last is at the back, so the pick is made among those before it and swapped
    // there. With three talks it is index 0 or 1; with a single one max keeps the range from being
    // empty. The list must not be empty.
    const int others = std::max<int>(talks.size() - 1, 1);
    std::swap(talks[Chance::Whole(0, others)], talks.back());
    return talks.back();
}

void NPCRepeatableDialogScript::InteractRepeatableDialogueNPC()
{
    if (talks.empty())
        return;
    npcController->SetInteractionTriggerAndCanvas(false);
    const Callback<> end{this, &NPCRepeatableDialogScript::ScheduleInteractable};
    // The same callback serves both cases, or a talk that is not found would leave the trigger off
    // for good.
    dialogScript->PlayTalk(ChooseTalk(), {.onNotFound = end, .onEnd = end});
}

void NPCRepeatableDialogScript::ScheduleInteractable()
{
    CallLater(this, delayInteractableAfterDoneDialogue,
              [this] { npcController->SetInteractionTriggerAndCanvas(true); });
}
