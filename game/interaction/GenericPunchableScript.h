#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/interaction/Punchable.h"

/// Does what data says whenever it is punched: a sack swings.
class GenericPunchableScript : public Component, public Punchable
{
public:
    void Describe(Description& description) override;
    bool Punched(bool isOneHit) override;

    Event<> OnPunched;
};
