#pragma once
#include "engine/scene/Scene.h"
#include "game/core/StateMachine.h"

#include <glm/vec3.hpp>

class Animator;
class NavAgent;
class ObstacleKid;
class PetData;

enum class PetState
{
    DisplayIdle,  // only to be looked at
    Idle,
    MoveToTarget,
    BackToPos,
    Attack
};

/// Something that a pet wears from one tier on.
struct PetCosmetic
{
    int tier = 0;
    Ref<SceneObject> cosmetic;

    void Describe(Description& description);
};

/// A pet in the flesh. Its home is a place, or the player herself, and near it it walks about and has a trick. When
/// children get in the way of business, it leaves its home and puts them to flight.
class Pet : public Component
{
public:
    void Describe(Description& description) override;

    void Spawn(const PetData& data, SceneObject* home = nullptr);  // without a home it is in a picture
    void SyncPetLevelData();                                       // it has been fed
    void PlayTrick(bool isHeard = true);
    void Greet();  // the player, who strokes it

    const PetData* petData = nullptr;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void OnIdleEnter();
    void OnIdleUpdate();
    void OnBackToPosEnter();
    void OnBackToPosUpdate();
    void OnMoveToTargetEnter();
    void OnMoveToTargetUpdate();
    void OnAttackEnter();
    void OnAttackUpdate();

    ObstacleKid* FindTarget() const;
    bool GoForTarget();  // if there is one
    void CatchInTime();

    float GetDistanceToHome() const;
    void ChoosePlace();
    void AppearAtHome();

    std::vector<PetCosmetic> addon;
    Ref<SceneObject> petInteraction;  // not in a picture
    float specialIdleInterval = 10;   // seconds that it rests before its trick
    float distanceToHouse = 1.5f;     // within which it is at home
    float farFromHouse = 3;           // then it goes back
    float chaseSpeed = 4.5f;
    glm::vec2 chaseDelayRange{3, 5};  // seconds in which it does not believe its eyes
    float distanceToTarget = 0.75f;

    StateMachine<PetState> stateMachine;
    float stateTimer = 0;
    Ref<SceneObject> home;
    glm::vec3 homeThen{0}, place{0};  // where home was when it chose its place there
    Ref<ObstacleKid> targetNPC;
    float walkSpeed = 0;
    Animator* anim = nullptr;
    NavAgent* agent = nullptr;
};
