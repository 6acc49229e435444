#pragma once
#include "engine/base/Entity.h"
#include "game/ui/localisation/TextID.h"

/// Somebody whom the game shows with name and picture: data/npcs/name-cook-gorengan.json
class NPCIconData : public Entity
{
public:
    void Describe(Description& description) override;

    TextID nameStringID;
    std::string iconNPC;  // a name of data/look/crowd.json, or an emoji
};
