/*
 * Drives a pet through the states of a state machine, which Spawn sets up together with its data
 * and its home. At home it alternates between Idle and BackToPos, which walks to a new place
 * nearby. Both look for a target first in every update; if there is one, the way leads through
 * MoveToTarget and Attack back to BackToPos. The states share stateTimer, which counts down to the
 * trick in Idle and holds the delay before the chase in MoveToTarget.
 */
#include "game/pets/Pet.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Chance.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/platform/GameWindow.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/Layer.h"
#include "game/core/RangeRandom.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/events/EventManager.h"
#include "game/events/obstacles/ObstacleKid.h"
#include "game/interaction/PlayerScript.h"
#include "game/pets/PetData.h"
#include "game/pets/PetManager.h"
#include "game/save/SavedRecords.h"
#include "game/ui/notify/PopupTextManager.h"

#include <glm/glm.hpp>

using glm::vec3;

DESCRIBE(PetCosmetic) { FIELDS(tier, cosmetic); }
DESCRIBE(Pet)
{
    FIELDS(addon, petInteraction, specialIdleInterval, distanceToHouse, farFromHouse, chaseSpeed, chaseDelayRange,
           distanceToTarget);
    OPERATION(Greet);
}

void Pet::OnCreated()
{
    anim = object->GetComponentInChildren<Animator>(/*alsoInactive*/ true);
    agent = object->GetComponent<NavAgent>();
    // Kept as the measure for walking, since the chase and the way home both overwrite the agent's
    // speed.
    walkSpeed = agent->speed;
    SceneLoadManager::Instance()->onStartChangingScene.Add(this, &Pet::CatchInTime);
    GameWindow::closeRequested.Add(this, &Pet::CatchInTime);
}

void Pet::Spawn(const PetData& data, SceneObject* newHome)
{
    // DisplayIdle has no handlers, so a pet in a picture neither walks nor looks for targets.
    stateMachine.Initialize(
        {{PetState::DisplayIdle, {}},
         {PetState::Idle, {.onEnter = {this, &Pet::OnIdleEnter}, .onUpdate = {this, &Pet::OnIdleUpdate}}},
         {PetState::BackToPos,
          {.onEnter = {this, &Pet::OnBackToPosEnter}, .onUpdate = {this, &Pet::OnBackToPosUpdate}}},
         {PetState::MoveToTarget,
          {.onEnter = {this, &Pet::OnMoveToTargetEnter}, .onUpdate = {this, &Pet::OnMoveToTargetUpdate}}},
         {PetState::Attack, {.onEnter = {this, &Pet::OnAttackEnter}, .onUpdate = {this, &Pet::OnAttackUpdate}}}});
    petData = &data;
    home = newHome;
    // Reads petData, which therefore has to be set before.
    SyncPetLevelData();
    agent->SetEnabled(static_cast<bool>(home));
    stateMachine.ChangeState(home ? PetState::BackToPos : PetState::DisplayIdle);
}

// Goes through all parts, so it can be called again after each change of tier. At tier 2, parts of
// tier 1 and 2 are shown and those of tier 3 hidden.
void Pet::SyncPetLevelData()
{
    const int tier = petData->GetSaveData().petCurrentTier;
    anim->Set("Tier", static_cast<float>(tier));
    for (const PetCosmetic& part : addon)
        part.cosmetic->SetActive(part.tier <= tier);
}

void Pet::OnFrame() { stateMachine.Tick(); }

void Pet::PlayTrick(bool isHeard)
{
    anim->SetTrigger("SpecialIdle");
    if (isHeard)
        object->GetComponent<AudioSource>()->Play();
}

void Pet::Greet()
{
    // Entering Idle stops the agent, so that the pet does not walk on during its trick.
    stateMachine.ChangeState(PetState::Idle);
    PlayTrick();
}

/// On the floor: she may stand on something.
float Pet::GetDistanceToHome() const
{
    const vec3 way = home->GetPosition() - object->GetPosition();
    return glm::length(vec3(way.x, 0, way.z));
}

void Pet::OnIdleEnter()
{
    anim->Set("States", 0);
    anim->speed = 1;
    agent->Stop();
    stateTimer = specialIdleInterval;
}

void Pet::OnIdleUpdate()
{
    constexpr float patience = 0.5f, sight = 3, longestTrick = 3.5f;  // seconds and metres
    // The state has changed by then, so nothing more of Idle may run.
    if (GoForTarget())
        return;
    // BackToPos can end in Idle while home is still far away. Without this short wait the two
    // states could take turns at every frame.
    if (GetDistanceToHome() > farFromHouse && stateMachine.timeInState > patience)
        return stateMachine.ChangeState(PetState::BackToPos);
    const vec3 toPlayer = PlayerScript::Instance()->object->GetPosition() - object->GetPosition();
    if (glm::length(toPlayer) < sight)
        agent->TurnTo(toPlayer);
    // The timer runs on below zero, and isResting makes sure that the trick starts only in the
    // frame in which it gets there. With an interval of 10 the trick comes after 10 seconds, and
    // the walk to another place after about 13.5.
    const bool isResting = stateTimer > 0;
    stateTimer -= Time::Delta();
    if (isResting && stateTimer <= 0)
        PlayTrick(/*isHeard*/ Chance::Happens(0.3f));
    if (stateTimer < -longestTrick)
        stateMachine.ChangeState(PetState::BackToPos);
}

void Pet::OnBackToPosEnter()
{
    // The chase switches this off, and every chase ends in this state.
    petInteraction->SetActive(true);
    anim->Set("States", 1);
    ChoosePlace();
}

/// By somebody's legs, or by something to use: a pet would cover its prompt.
static bool IsTaken(vec3 place)
{
    constexpr float height = 0.5f, room = 0.45f;
    const vec3 middle = place + vec3(0, height, 0);
    // Both ends are the same point, which makes the capsule a ball that reaches from 0.05 to 0.95
    // above the place.
    return !Physics::FindInCapsule({middle, middle, room}, Layers({Layer::Character, Layer::Prompt}), Triggers::Seen)
                .empty();
}

// Takes the first free one of up to 80 random places around home. If all are taken, the last one
// is used all the same, and where no place can be found, home itself is tried.
void Pet::ChoosePlace()
{
    homeThen = home->GetPosition();
    for (int tries = 0; tries < 80; ++tries)
    {
        place = Navigation::FindRandom(homeThen, distanceToHouse).value_or(homeThen);
        if (!IsTaken(place))
            return;
    }
}

void Pet::OnBackToPosUpdate()
{
    constexpr float tooFar = 12, fastest = 3;
    if (GoForTarget())
        return;
    const float distance = GetDistanceToHome();
    // Home may move, as it does when it is the player. A new place is chosen only when it has gone
    // farther than distanceToHouse since the last choice; doing so at each frame would keep the
    // pet changing its direction.
    if (glm::distance(home->GetPosition(), homeThen) > distanceToHouse)
        ChoosePlace();
    // With a distanceToHouse of 1.5 it walks at its usual speed up to 1.5 metres from home, twice
    // as fast at 3, and three times as fast from 4.5 on.
    agent->speed = walkSpeed * glm::clamp(distance / distanceToHouse, 1.0f, fastest);
    // The steps follow the real speed, so the animation slows down when the agent does. Idle sets
    // it back to 1.
    anim->speed = glm::length(agent->GetVelocity()) / walkSpeed;
    agent->SetDestination(place);
    // Walks on until it has arrived, unless home is 12 metres away or more: then it gives up
    // walking at once.
    if (!agent->HasArrived() && distance < tooFar)
        return;
    if (distance > farFromHouse)  // no way leads there, or it is slow
        AppearAtHome();
    stateMachine.ChangeState(PetState::Idle);
}

void Pet::AppearAtHome()
{
    const auto beside = Navigation::FindNearest(home->GetPosition(), distanceToHouse);
    if (!beside)
        return;  // she is in the air
    // Has to come before Warp, as it marks the spot from which the pet vanishes.
    PetManager::Instance()->PlayPuff(object->GetPosition());
    agent->Warp(*beside);
}

// Returns the first child that fits, in the order of the events, not the nearest. The event must
// be of a kind that the pet can handle at its tier, and the child must still be at it.
ObstacleKid* Pet::FindTarget() const
{
    if (!EventManager::HasInstance())
        return nullptr;
    for (const Ref<EventBaseClass>& event : EventManager::Instance()->GetActiveEvents())
    {
        const auto* const obstacle = dynamic_cast<const ObstacleEvent*>(event.Get());
        if (!obstacle || !petData->CanHandle(obstacle->GetType()))
            continue;
        for (const Ref<ObstacleKid>& kid : obstacle->GetSpawnedNPC())
            if (kid->IsAtIt())
                return kid.Get();
    }
    return nullptr;
}

bool Pet::GoForTarget()
{
    // Also stores null, so that no earlier target remains. The result tells the caller that the
    // state has changed.
    targetNPC = FindTarget();
    if (targetNPC)
        stateMachine.ChangeState(PetState::MoveToTarget);
    return static_cast<bool>(targetNPC);
}

/// A thief whom it is after does not get away because the player leaves.
void Pet::CatchInTime()
{
    if (stateMachine.currentState == PetState::MoveToTarget && targetNPC && targetNPC->IsAtIt())
        targetNPC->Punched(/*isOneHit*/ true);
}

void Pet::OnMoveToTargetEnter()
{
    petInteraction->SetActive(false);
    anim->Set("States", 0);
    anim->speed = 1;
    agent->Stop();
    // Holds until the next update of BackToPos, which sets a speed from the distance to home.
    agent->speed = chaseSpeed;
    stateTimer = RangeRandom::RandomFloat(chaseDelayRange);
}

void Pet::OnMoveToTargetUpdate()
{
    // Asked in each frame, because the child may be gone or done before the pet reaches it, and
    // the lines below need it.
    if (!targetNPC || !targetNPC->IsAtIt())
        return stateMachine.ChangeState(PetState::BackToPos);
    const vec3 target = targetNPC->object->GetPosition(), way = target - object->GetPosition();
    // For the time drawn on entering, 3 to 5 seconds by default, the pet only turns towards the
    // child.
    if (stateMachine.timeInState < stateTimer)
        return agent->TurnTo(way);
    constexpr float hurry = 2.5f;
    anim->Set("States", 1);
    anim->speed = hurry;
    // Set anew in each frame, so that the pet follows a child that moves.
    agent->SetDestination(target);
    // Measured on the floor, so a difference in height does not keep the pet from attacking.
    if (glm::length(glm::vec2(way.x, way.z)) < distanceToTarget)
        stateMachine.ChangeState(PetState::Attack);
}

void Pet::OnAttackEnter()
{
    anim->Set("States", 0);
    anim->speed = 1;
    anim->SetTrigger("Attack");
    agent->Stop();
    object->GetComponent<AudioSource>()->Play();
    // The blow counts as soon as the state begins. The seconds in OnAttackUpdate only let the
    // animation play to its end.
    targetNPC->Punched(/*isOneHit*/ true);
    const auto tell = [this]
    {
        PopupTextManager::Instance()->Tell(
            "pet-helped",
            {.icon = petData->itemSprite, .substituteText = {{"{pet}", "<text=" + petData->itemNameID + ">"}}});
    };
    // The message may have to wait, so its text and icon are put together only when it is told.
    PopupTextManager::Instance()->WhenPlayerHasTime({this, tell});
}

void Pet::OnAttackUpdate()
{
    constexpr float seconds = 2.4f;  // as long as the longest one
    if (stateMachine.timeInState > seconds)
        stateMachine.ChangeState(PetState::BackToPos);
}
