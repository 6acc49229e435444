#pragma once
#include "engine/scene/Scene.h"

struct QuestNPC;

/// Shows the player where to go or what to take, until the quest is over. If that is behind her, she looks there once.
class GuideArrow : public Component
{
public:
    void Describe(Description& description) override;
    void PointAt(Ref<SceneObject> newGoal);  // wherever that goes; null: at nothing
    const SceneObject* GetGoal() const { return mark->IsActiveSelf() ? goal.Get() : nullptr; }
    const QuestNPC* GetQuest() const;  // whose way it shows; null: none

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    void Follow();
    void ShowGoal();

    Ref<SceneObject> mark;
    bool turnsHer = true;  // not while she has to keep an eye on somebody
    Ref<SceneObject> goal;
    bool isNew = false;
};
