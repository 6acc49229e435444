#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/QuestMarkerTarget.h"

/// What the map leads to when the player marks a quest.
class QuestMarkableScript : public Component
{
public:
    void Describe(Description& description) override;

    QuestMarkerTarget markableIDEnum = {};
};
