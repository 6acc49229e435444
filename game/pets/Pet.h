#pragma once
#include "engine/scene/Scene.h"
#include "game/core/StateMachine.h"

#include <glm/vec3.hpp>

class Animator;
class NavAgent;
class PetData;

enum class PetState
{
    DisplayIdle,  // only to be looked at
    Idle,
    BackToPos
};

/// Something that a pet wears from one tier on.
struct PetCosmetic
{
    int tier = 0;
    Ref<SceneObject> cosmetic;

    void Describe(Description& description);
};

/// A pet in the flesh. Its home is a place, or the player herself, and near it it walks about and has a trick.
class Pet : public Component
{
public:
    void Describe(Description& description) override;

    void Spawn(const PetData& data, SceneObject* home = nullptr);  // without a home it is in a picture
    void SyncPetLevelData();                                       // it has been fed
    void PlayTrick();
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

    float GetDistanceToHome() const;
    void ChoosePlace();
    void AppearAtHome();

    std::vector<PetCosmetic> addon;
    Ref<SceneObject> petInteraction;  // not in a picture
    float specialIdleInterval = 8;    // seconds between two things that it thinks of
    float distanceToHouse = 1.5f;     // within which it is at home
    float farFromHouse = 3;           // then it goes back

    StateMachine<PetState> stateMachine;
    float stateTimer = 0;
    Ref<SceneObject> home;
    glm::vec3 homeThen{0}, place{0};  // where home was when it chose its place there
    float walkSpeed = 0;
    Animator* anim = nullptr;
    NavAgent* agent = nullptr;
};
