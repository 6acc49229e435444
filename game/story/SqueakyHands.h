#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/QuestID.h"

class BuildItem;

/// The player's hands, which a quest wants to be really clean. The soap jumps out of them, and afterwards they squeak
/// at whatever they touch, until somebody has heard it.
class SqueakyHands : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    void LoseSoap();
    void Squeak();
    void Take(const BuildItem* thing);

    QuestID questID;  // that has washed them
};
