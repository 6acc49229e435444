#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/QuestID.h"

/// Shows how far a quest has come: the first thing below it before the first step, the next one after that, and so on.
/// The last one stays.
class QuestStages : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    void Follow(const std::string& changed);

    QuestID questID;
};
