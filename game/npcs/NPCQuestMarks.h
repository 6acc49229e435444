#pragma once
#include "engine/scene/Scene.h"

/// Shows what somebody has for the player. It notices by itself when a quest is done.
class NPCQuestMarks : public Component
{
public:
    void Describe(Description& description) override;

    void SetNothing();
    void SetQuestAvailable();
    void SetQuestOnProgress(const std::string& questID);
    void SetMiniQuestOnProgress();
    void SetMiniQuestCompleted();
    bool IsCalling() const;  // the player, who can do something at once

protected:
    void OnCreated() override;

private:
    void OnTrackedQuestFinished(const std::string& questID);
    void Show(const Ref<SceneObject>& marker);

    Ref<SceneObject> availableQuestMarker, onProgressQuestMarker, finishedQuestMarker;
    std::string currQuestID;
};

/// Above their head, unless their words are there.
class NPCQuestCanvasScript : public NPCQuestMarks
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;
};

/// On maps.
class NPCQuestMapIconScript : public NPCQuestMarks
{
public:
    void Describe(Description& description) override;
};
