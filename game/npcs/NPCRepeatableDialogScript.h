#pragma once
#include "engine/scene/Scene.h"

class NPCControllerScript;
class QuestDialogScript;

/// Somebody who only chats, as often as the player likes. What "tukang-parkir" says is in data/LanguageLibrary:
/// "talk-tukang-parkir-1", "talk-tukang-parkir-2" and so on, one at a time.
class NPCRepeatableDialogScript : public Component
{
public:
    void Describe(Description& description) override;

    void InteractRepeatableDialogueNPC();

protected:
    void OnCreated() override;

private:
    const std::string& ChooseTalk();
    void ScheduleInteractable();

    float delayInteractableAfterDoneDialogue = 1;  // seconds

    std::vector<std::string> talks;  // the last one was heard last
    NPCControllerScript* npcController = nullptr;
    QuestDialogScript* dialogScript = nullptr;
};
