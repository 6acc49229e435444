#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/core/PlatformNumber.h"
#include "game/interaction/Punchable.h"
#include "game/ui/localisation/TextID.h"

class Animator;
class Bar;
class NavAgent;
class Routine;
class RunningRoutine;

/// Somebody whom the player punches until he gives up. She cannot lose: his blows cost her money, and nothing else.
class StoryBoss : public Component, public Punchable
{
public:
    void Describe(Description& description) override;
    bool Punched(bool isOneHit) override;
    bool IsDown() const { return isDown; }
    bool IsUntouchable() const { return !canTakeDmg; }
    Event<> OnBossDead, onMoneyDropped;

    void TakeMoney() { TakeMoney(hitMoneyCostFixed, hitMoneyAdditionalCostPercent); }  // as each of his blows does

    /// The percentage is of what she had when the fight began.
    void TakeMoney(float fixed, float additionalPercent, float noticeSeconds = 3);

protected:
    void OnCreated() override;
    void OnEnabled() override;  // he begins anew

    virtual Routine Fight() = 0;  // what he does as long as he stands
    virtual void OnHurt() {}      // by a punch that he has withstood
    virtual void OnDown() {}
    void Begin(Routine next);  // in place of what he does now

    void SetUntouchable(bool isNow);
    void Cry();  // what he has to say about it
    void Heal(float health);
    bool IsPlayerWithin(float distance) const;
    void FacePlayer() const;
    static glm::vec3 GetPlayerPosition();

    NavAgent* agent = nullptr;
    Animator* animator = nullptr;
    float maxHealth = 100;
    float weakness = 1;  // a punch takes so many times as much

private:
    void Announce(const std::string& moment);
    bool IsPlayerAway();
    void Die();
    Routine GetUpAgain();

    float currHealth = 0;
    bool canTakeDmg = true;
    Ref<SceneObject> shield;  // to be seen while he is untouchable
    TextID battleCry;
    Event<> onPunched, onPlayerHit;  // for those who watch
    Ref<Bar> healthBar;
    PlatformNumber dmgFromPlayer{1.25f, 1.75f};  // her aim is worse on phones
    PlatformNumber hitMoneyCostFixed{20}, hitMoneyAdditionalCostPercent{0.1f};
    float lpSnapshot = 0;  // hers when it began
    glm::vec3 lastHitPlace{0};
    int hitsInPlace = 0;  // since she last took a step or hit back

    // Two who fight together have to be down at once.
    Ref<StoryBoss> partner;
    PlatformNumber deadTimeToStartRegen{8}, deadRegenDur{3};  // seconds until he gets up again, and until he is well

    bool isDown = false;
    Ref<RunningRoutine> doing;
};
