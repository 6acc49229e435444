#pragma once
#include "engine/physics/ContactListeners.h"
#include "game/story/fights/MeleeBoss.h"

class BuildItem;

/// From time to time he walks aside and hides behind his sleeves, where no punch reaches him, until he is well rested
/// or something hot hits him. He drops enough of it himself.
class StrangerBossScript : public MeleeBoss, public CollisionListener
{
public:
    void Describe(Description& description) override;

protected:
    void OnDisabled() override;
    Routine Fight() override;
    void OnHurt() override;
    void OnCollisionEnter(const Collision& collision) override;

private:
    Routine BeStunned();
    void SpawnPoisonPickable();

    float timeToDefend = 12, defendDur = 8, healthRegenWhileDefendPerSec = 1, stunnedDuration = 5;  // seconds
    std::vector<Ref<SceneObject>> defendPos;
    Event<> onDefend;
    const BuildItem* poisonPickable = nullptr;
    int hitToSpawnPoison = 4;  // punches for each
    Ref<SceneObject> stunnedParticle;

    int hitCount = 0;
    bool isDefending = false;
    std::vector<Ref<SceneObject>> bottles;
};
