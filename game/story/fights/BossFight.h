#pragma once
#include "engine/scene/Scene.h"
#include "game/core/Undisturbed.h"
#include "game/core/audio/AudioID.h"
#include "game/quests/QuestID.h"

class Particles;
class Routine;

/// A fight that ends a quest. Its arena, with all who fight, is there only meanwhile. It lasts until the player has
/// won, or walks away: then she can come back.
class BossFight : public Component
{
public:
    void Describe(Description& description) override;
    void StartBossFight();  // for data

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void BeginBossFight();
    void SetArena(bool isThere);
    void DropCoins();
    void BossDies();
    Routine EndInTheDark();
    void EndBossFight();
    Routine ReturnToSceneMusic();

    QuestID questID;
    Ref<SceneObject> arena, playerPos;
    Ref<Particles> lostCoins;
    std::vector<Ref<SceneObject>> objectsToDeactivateDuringBossFight;
    AudioID music{"Fight Theme"};
    bool musicGoesOn = false;  // also when he is down, until somebody else plays something
    float reach = 25;          // metres; farther away she has left
    bool isGoingOn = false;
    Undisturbed undisturbed;
};
