#pragma once
#include "engine/scene/Scene.h"
#include "game/interaction/Punchable.h"

class EventBabiNgepet;
class Particles;

/// The pig spirit, while it stands there and breathes only when nobody looks. Whoever turns round still sees
/// its breath in the air. One punch is enough.
class NPCBabiNgepet : public Component, public Punchable
{
public:
    void Describe(Description& description) override;
    void Spawned(EventBabiNgepet& event);
    bool Punched(bool isOneHit) override;

protected:
    void OnFrame() override;

private:
    Ref<Particles> breathToSee;
    Ref<EventBabiNgepet> ownerEvent;  // none when it has gone
};
