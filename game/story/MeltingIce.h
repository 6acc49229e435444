#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/QuestID.h"

/// Drips in the player's hand, however fast she runs: with each step of its quest there is less of it. The last one who
/// wants some gets the stick.
class MeltingIce : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;

private:
    void Drip();
    bool IsLastDropGone(int eaten);

    QuestID questID;
    std::vector<std::string> looks;  // recipes, from all of it to the stick
    std::string lastTaster;          // a name in the scene

    float seconds = 0;  // in her hand
    float secondsToDrop = 0;
    bool isStick = false;
};
