#pragma once
#include "engine/scene/World.h"
#include "game/quests/BaseStorySceneInstance.h"

/// The rumour about the soup. It is told in the city, and for two quests in the internet café.
class StoryCh4SceneInstance : public BaseStorySceneInstance
{
public:
    void Describe(Description& description) override;

    // For data.
    void SetParty(bool isOn) { party.ApplyAfterQuest(isOn); }
    void Q35TeleportToWarnet();
    void Q37TeleportToCity();
    void ActivateObjectsDuringQ3637(bool isNow) { objectsDuringQ3637.ApplyAfterQuest(isNow); }

private:
    SceneName warnetSceneName, citySceneName;
    ObjectsActivateDeactivateAfterQuest party;  // goes on each evening; by day they have other things to do
    ObjectsActivateDeactivateAfterQuest objectsDuringQ3637;
};
