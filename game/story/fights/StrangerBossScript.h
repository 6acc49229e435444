#pragma once
#include "engine/physics/ContactListeners.h"
#include "game/story/fights/MeleeBoss.h"

class BuildItem;
class GuideArrow;

/// From time to time he walks aside and hides behind his sleeves, where no punch reaches him, until he is well rested
/// or something hot hits him. He drops enough of it himself.
class StrangerBossScript : public MeleeBoss, public TriggerListener
{
public:
    void Describe(Description& description) override;

protected:
    void OnDisabled() override;
    Routine Fight() override;
    void OnHurt() override;
    void OnDown() override { ComeToHisSenses(); }
    void OnTriggerEnter(Collider& other) override;

private:
    void SetDefending(bool isNow);
    Routine BeStunned();
    void ComeToHisSenses();
    void ShowPoison();
    void SpawnPoisonPickable();

    PlatformNumber timeToDefend{12}, defendDur{8}, healthRegenWhileDefendPerSec{0.5f}, stunnedDuration{5};  // seconds
    float weaknessWhileStunned = 2.5f;  // a good throw is worth more than many punches
    std::vector<Ref<SceneObject>> defendPos;
    Event<> onDefend;
    const BuildItem* poisonPickable = nullptr;
    int hitToSpawnPoison = 8;  // punches for each
    Ref<GuideArrow> arrow;     // to what she can throw
    Ref<SceneObject> stunnedParticle;

    int hitCount = 0;
    bool isDefending = false;
    std::vector<Ref<SceneObject>> bottles;
};
