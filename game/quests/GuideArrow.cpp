/*
 * Keeps a mark at the goal that others set through PointAt, and follows it late in each frame. The
 * mark is off while the goal is missing or inactive, or the story's current quest is complete. A
 * new goal also turns the player's view once, if it is out of sight.
 */
#include "game/quests/GuideArrow.h"

#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/player/view/SmoothLook.h"
#include "game/quests/BaseStorySceneInstance.h"
#include "game/quests/QuestManager.h"
#include "game/quests/QuestNPC.h"
#include "game/ui/popups/PopUpWindow.h"

DESCRIBE(GuideArrow)
{
    FIELDS(mark, turnsHer);
    OPERATION(PointAt);
}

void GuideArrow::OnCreated()
{
    const auto hideIfOver = [this](const std::string& questID)
    {
        // The dash keeps similar names apart: "Story1-" does not match "Story10-2".
        if (questID.starts_with(object->GetComponentInParents<BaseStorySceneInstance>()->storyID + '-'))
            PointAt(nullptr);
    };
    QuestManager::Instance()->OnQuestClaimed.Add(this, hideIfOver);
}

void GuideArrow::PointAt(Ref<SceneObject> newGoal)
{
    // A turn still owed survives a second call with the same goal, which by itself asks for none.
    isNew |= !(newGoal == goal);
    goal = newGoal;
    Follow();
}

void GuideArrow::OnLateFrame()
{
    Follow();
    if (turnsHer && isNew && mark->IsActiveSelf() && GameInputManager::IsPlaying() && !PopUpWindow::IsAnyLocking())
        ShowGoal();
}

const QuestNPC* GuideArrow::GetQuest() const
{
    const auto* const story = object->GetComponentInParents<BaseStorySceneInstance>();
    return story ? story->GetCurrentQuest() : nullptr;
}

void GuideArrow::Follow()
{
    const QuestNPC* const quest = GetQuest();
    const bool isDone = quest && QuestManager::Instance()->IsQuestComplete(quest->QuestID);  // its giver waits for her
    mark->SetActive(goal && goal->IsActive() && !isDone);
    if (mark->IsActiveSelf())
        object->SetPosition(goal->GetPosition());
}

void GuideArrow::ShowGoal()
{
    // Used up even if the goal is already in view, so she isn't turned later.
    isNew = false;
    const glm::vec3 place = goal->GetPosition();
    if (!Camera::IsInView(place))
        PlayerScript::Instance()->playerMovementScript->smoothLook->LookAt(place, /*tweenDuration*/ 1, /*delay*/ 0);
}
