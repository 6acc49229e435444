#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Listed.h"
#include "game/canteen/RespectManager.h"
#include "game/canteen/StandData.h"
#include "game/core/audio/AudioID.h"
#include "game/interaction/Punchable.h"

#include <glm/vec2.hpp>

class Animator;
class ChairPickableScript;
class CustomerCanvasScript;
class NpcMovement;
class Routine;
class RunningRoutine;
class StandScript;

enum class CustomerState
{
    WalkToStand,
    IdleInQueue,
    WalkToChair,
    IdleInChair,
    WalkBackToSpawn
};

/// How much somebody takes of one kind of food.
struct CustomerRandomRequestStockAmount
{
    StockType stockType = StockType::Gorengan;
    glm::vec2 requestStockRandomAmount{1, 3};

    void Describe(Description& description);
};

/// Comes to eat: queues, is served and pays, sits down if there is a chair, and leaves. Now and then one pays with
/// money that he has drawn himself, and strolls off; a punch changes his mind.
class CustomerScript : public Listed<CustomerScript>, public Punchable
{
public:
    void Describe(Description& description) override;

    int customerGroupIdx = 0;  // of the spawner
    int requestedStockAmount = 0;
    CustomerState state = CustomerState::WalkToStand;
    static inline Event<CustomerScript*> becameNext;  // it is his turn

    void Spawned(StandScript& stand, glm::vec3 exit);
    void RefreshQueuePos(const SceneObject& place);
    void BecomeNext();  // to be served
    void StartBeingServed();
    void FinishBeingServed();
    void CustomerDiusir(bool runs);  // is sent away
    bool Punched(bool isOneHit) override;

protected:
    void OnCreated() override;

private:
    // The visit. Each of these ends the one before.
    Routine Queue();
    Routine Eat(Ref<ChairPickableScript> chair);
    Routine Leave(bool runs);
    void Begin(Routine next);

    void BeOneself();
    void Pay();
    void RefuseToPay();
    void PayAfterAll();
    void TakeFood();
    void FinishEating(const ChairPickableScript& chair);
    void LeaveStandQueue();
    void LeaveContent();
    void LeaveAngrily(bool runs);
    void GetAngry();
    glm::vec2 GetRequestStockRandomAmount() const;

    RespectType type = RespectType::Student;
    std::vector<CustomerRandomRequestStockAmount> requestStockRandomAmount;
    glm::vec2 generalRequestStockRandomAmount{1, 3};  // of all other food
    glm::vec2 boongRequestStockRandomAmount{5, 7};    // of any if he does not pay
    const SceneObject* refusalTemplate = nullptr;     // seen and heard of him then; who lacks it always pays
    glm::vec2 waitingTimeRandomDur{40, 80}, eatingTimeRandomDur{10, 20};  // seconds
    float payMultiplier = 1;
    AudioID sfxDipukulAudioID{"ThiefDipukul"};  // when he is punched
    Ref<CustomerCanvasScript> canvas;

    Ref<StandScript> targetedStand;
    glm::vec3 despawnPoint{0};
    float price = 0;  // of what he has got
    bool willNotPay = false;
    Ref<SceneObject> refusal;
    bool isNext = false;
    bool wasPunched = false;
    Ref<RunningRoutine> visit;
    NpcMovement* movement = nullptr;
    Animator* animator = nullptr;
};
