/*
 * Moves a person between walking, standing and sitting. The commands only set a goal through Go,
 * and OnFrame notices the arrival, sits them down or lets them stand, and sets speed and
 * animation. A seat is reserved from SitOn until FreeSeat, so also on the way there. The agent is
 * off while they sit and comes back after getting up.
 */
#include "game/npcs/NpcMovement.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/people/PersonView.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/core/Layer.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/npcs/Seat.h"

#include <algorithm>
#include <cmath>

static const TweenCourse Gently{.seconds = 0.4f, .ease = EaseType::easeInOutSine};

DESCRIBE(NpcMovement) {}

void NpcMovement::OnCreated()
{
    agent = object->GetComponent<NavAgent>();
    animator = object->GetComponent<Animator>();
    view = object->GetComponent<PersonView>();
    walkSpeed = pace = agent->speed;
}

void NpcMovement::OnDisabled() { FreeSeat(); }

void NpcMovement::WalkTo(glm::vec3 place)
{
    LeaveSeat();
    Go(place, walkSpeed);
}

void NpcMovement::RunTo(glm::vec3 place)
{
    LeaveSeat();
    Go(place, runSpeed);
}

void NpcMovement::StandAt(const SceneObject& post)
{
    WalkTo(post.GetPosition());
    // Set after WalkTo, because Go clears it.
    facing = post.GetForward();
}

void NpcMovement::SitOn(Seat& newSeat)
{
    LeaveSeat();
    seat = &newSeat;
    seat->Take(this);
    Go(seat->object->GetPosition(), walkSpeed);
}

bool NpcMovement::CanSitOn(const Seat& wanted) const
{
    constexpr float reach = 0.7f, highestStep = 0.3f;
    const glm::vec3 place = wanted.object->GetPosition(), overFurniture(0, 1.2f, 0);
    // Looks for a walkable point within 0.7 of the seat. A difference in height of 0.25 passes,
    // 0.35 does not. The ray runs 1.2 above both points, so only what reaches that high is in the
    // way.
    const auto beside = agent->FindNearest(place, reach);
    if (!beside)
        return false;
    const glm::vec3 way = place - *beside;
    return std::abs(way.y) < highestStep
           && !Physics::CastRay(*beside + overFurniture, way, glm::length(way), fixedLayers);
}

void NpcMovement::Go(glm::vec3 place, float speed)
{
    state = State::Walks;
    goal = place;
    facing.reset();
    pace = agent->speed = speed;
    agent->SetDestination(place);
}

bool NpcMovement::IsCutOff() const
{
    constexpr float near = 1.5f;  // furniture may stand on the very place
    if (state != State::Stands || !goal)
        return false;
    // Only the distance along the ground counts, not the height.
    const glm::vec3 way = *goal - object->GetPosition();
    return glm::length(glm::vec2(way.x, way.z)) > near;
}

bool NpcMovement::HasLeft() const { return HasArrived() && !(IsCutOff() && Camera::IsInView(object->GetPosition())); }

void NpcMovement::RestFor(float seconds) { restEnds = Time::Now() + seconds; }

bool NpcMovement::HasRested() const
{
    return Time::Now() > restEnds || NPCQuestUtility::IsRoomNeeded(object->GetPosition());
}

void NpcMovement::GoOnFrom(glm::vec3 place)
{
    restEnds = 0;
    // Not LeaveSeat, whose glide back to besideSeat would pull against the warp.
    if (state == State::Sits)
        GetUp();
    FreeSeat();
    agent->SetEnabled(true);
    agent->Warp(place);
}

void NpcMovement::OnFrame()
{
    // Somebody still on the way does not get up in LeaveSeat, so the walk is ended here too.
    if (HasLostSeat())
    {
        LeaveSeat();
        agent->Stop();
        state = State::Stands;
    }
    if (state == State::Walks)
        agent->SetDestination(*goal);  // forgotten if they were away meanwhile
    // While they get up the state is already Walks but the agent is still off, so its arrival must
    // not count yet.
    if (state == State::Walks && agent->IsEnabled() && agent->HasArrived())
    {
        state = State::Stands;
        if (seat && CanSitOn(*seat))
            SitDown();
        else
            FreeSeat();
    }
    if (state == State::Stands && facing)
        TurnTo(*facing);

    // pace itself is left alone, so they go on as fast as before once both flags are cleared.
    agent->speed = isWaiting || isKeptBack ? 0 : pace;
    const bool isOnTheWay = glm::length(agent->GetVelocity()) > 0.15f;
    // With a walkSpeed of 1.4, a pace of 3 gives 1 and a pace of 1.4 gives 0.5. Below a speed of
    // 0.15 they count as standing.
    const float walksOrRuns = pace > walkSpeed ? 1 : 0.5f;
    animator->Set("MoveState", isOnTheWay ? walksOrRuns : 0);
}

void NpcMovement::TurnTo(glm::vec3 direction)
{
    // Covers a share of the remaining angle, 8% in a frame of 0.02 seconds. The limit of 1
    // prevents overshooting in long frames.
    object->SetRotation(glm::slerp(object->GetRotation(), FacingAlong(direction), std::min(1.0f, 4 * Time::Delta())));
}

void NpcMovement::SitDown()
{
    state = State::Sits;
    agent->SetEnabled(false);  // the chair stands where nobody can walk
    view->SetSeatHeight(seat->height);
    animator->Set("IdleType", 2);
    // Has to be noted before the glide starts, as this is where LeaveSeat brings them back.
    besideSeat = object->GetPosition();
    MoveTo(object, seat->object->GetPosition(), Gently);
    ::TurnTo(object, seat->object->GetRotation(), Gently);
}

bool NpcMovement::HasLostSeat() const
{
    return seat.WasDestroyed() || (seat && !(seat->IsTakenBy(*this) && seat->IsSafe()));
}

void NpcMovement::FreeSeat()
{
    // Somebody else may have the seat by now, and they must not lose it.
    if (seat && seat->IsTakenBy(*this))
        seat->Take(nullptr);
    seat = nullptr;
}

void NpcMovement::GetUp()
{
    state = State::Stands;
    animator->Set("IdleType", 0);
}

void NpcMovement::LeaveSeat()
{
    // Before the test for sitting, so that a seat reserved on the way is given up as well.
    FreeSeat();
    if (state != State::Sits)
        return;
    GetUp();
    MoveTo(object, besideSeat, Gently);
    // Waits as long as the glide takes, so that agent and tween do not both move the object.
    CallLater(this, Gently.seconds, [this] { agent->SetEnabled(true); });
}
