#include "game/quests/GuideArrow.h"

#include "engine/scene/Describe.h"
#include "game/quests/BaseStorySceneInstance.h"
#include "game/quests/QuestManager.h"

DESCRIBE(GuideArrow)
{
    FIELDS(mark);
    OPERATION(PointAt);
}

void GuideArrow::OnCreated()
{
    const auto hideIfOver = [this](const std::string& questID)
    {
        if (questID.starts_with(object->GetComponentInParents<BaseStorySceneInstance>()->storyID + '-'))
            PointAt(nullptr);
    };
    QuestManager::Instance()->OnQuestClaimed.Add(this, hideIfOver);
}

void GuideArrow::PointAt(Ref<SceneObject> newGoal)
{
    goal = newGoal;
    Follow();
}

void GuideArrow::OnLateFrame() { Follow(); }

void GuideArrow::Follow()
{
    mark->SetActive(goal && goal->IsActive());
    if (mark->IsActiveSelf())
        object->SetPosition(goal->GetPosition());
}
