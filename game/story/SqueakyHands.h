#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/QuestID.h"

class BuildItem;

/// The player's hands, once they are really clean: they squeak at whatever they touch, until somebody has heard it.
class SqueakyHands : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    void Squeak();
    void Take(const BuildItem* thing);

    QuestID questID;  // that has washed them
};
