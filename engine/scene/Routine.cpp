/*
 * Runs the coroutines of components. StartRoutine lists a routine and runs it up to its first
 * wait, await_suspend notes what it waits for, and GoOn resumes those that are due in a turn. Stop
 * ends one and leaves a null slot, which GoOn erases only after its loop, so indices stay valid
 * meanwhile.
 */
#include "engine/scene/Routine.h"

#include "engine/base/Log.h"
#include "engine/scene/Stage.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <vector>

static std::vector<Routine> routines;  // null where one has ended

void Wait::await_suspend(std::coroutine_handle<RunningRoutine> routine) const
{
    RunningRoutine& waiting = routine.promise();
    waiting.wait = *this;
    waiting.waitingSince = Time::Frame();
    waiting.waitEnds = (isRealTime ? Time::RealNow() : Time::Now()) + seconds;
}

Ref<RunningRoutine> Component::StartRoutine(Routine routine)
{
    if (!object->IsActive())
        return LogWarning("{} is not active, so its routine does not start", object->name), nullptr;
    RunningRoutine* const started = routine.get();
    // Taken before Resume, which may already end the routine and destroy it.
    const Ref<RunningRoutine> running = started;
    started->owner = this;
    ++object->runningRoutines;
    routines.push_back(std::move(routine));
    started->Resume();
    return running;
}

void RunningRoutine::Resume()
{
    const auto handle = std::coroutine_handle<RunningRoutine>::from_promise(*this);
    isResuming = true;
    handle.resume();
    isResuming = false;
    // Also catches a Stop that was called while the routine ran and could not destroy it then.
    if (isStopped || handle.done())
        Stop();
}

void RunningRoutine::Stop()
{
    isStopped = true;
    if (isResuming)
        return;  // it ends with its next wait
    --owner->object->runningRoutines;
    const auto slot = std::ranges::find(routines, this, &Routine::get);
    // Empties the slot before the coroutine is destroyed. This object goes with it, so nothing
    // here may touch a member afterwards.
    const Routine ended = std::move(*slot);
}

void RunningRoutine::StopAllOf(const SceneObject& object, const Component* only)
{
    const auto isMeant = [&](const Component* owner) { return owner->object == &object && (!only || owner == only); };
    for (std::size_t i = 0; i < routines.size(); ++i)
        if (routines[i] && isMeant(routines[i]->owner))
            routines[i]->Stop();
}

bool RunningRoutine::IsDue(RoutineTurn now) const
{
    if (wait.turn != now || Stage::IsDoomed(*owner))
        return false;
    if (now == RoutineTurn::Frame && waitingSince == Time::Frame())
        return false;  // it has had its turn in this frame
    constexpr double rounding = 1e-4;
    // A wait of 0.5 seconds begun at 10 is over from just above 10.4999.
    const bool isTimeOver = (wait.isRealTime ? Time::RealNow() : Time::Now()) > waitEnds - rounding;
    return isTimeOver && (!wait.holds || wait.holds(wait.condition));
}

void RunningRoutine::GoOn(RoutineTurn turn)
{
    // Routines started during the loop are appended beyond count and wait for a later turn; the
    // index survives the list's growth.
    for (std::size_t i = 0, count = routines.size(); i < count; ++i)
        if (routines[i] && routines[i]->IsDue(turn))
            routines[i]->Resume();
    std::erase(routines, nullptr);
}
