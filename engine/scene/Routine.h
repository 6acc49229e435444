#pragma once
#include "engine/scene/Scene.h"

#include <coroutine>
#include <exception>
#include <memory>
#include <type_traits>

/// The moments of a frame at which routines go on.
enum class RoutineTurn
{
    Frame,  // after the frame steps
    PhysicsStep
};

/// What a routine waits for: co_await Seconds(0.5f);
struct Wait
{
    bool await_ready() const { return holds && holds(condition); }
    void await_suspend(std::coroutine_handle<RunningRoutine> routine) const;
    void await_resume() const {}

    RoutineTurn turn = RoutineTurn::Frame;
    float seconds = 0;
    bool isRealTime = false;
    bool (*holds)(const void* condition) = nullptr;
    const void* condition = nullptr;
};

inline Wait NextFrame() { return {}; }
inline Wait NextPhysicsStep() { return {RoutineTurn::PhysicsStep}; }  // none comes while time stands still
inline Wait Seconds(float seconds) { return {RoutineTurn::Frame, seconds}; }
inline Wait RealSeconds(float seconds) { return {RoutineTurn::Frame, seconds, true}; }

/// A condition that already holds is not waited for.
template <class Condition> Wait Until(Condition&& condition)
{
    static_assert(std::is_lvalue_reference_v<Condition> || std::is_trivially_destructible_v<Condition>,
                  "name the condition first: const auto isDone = [...]; co_await Until(isDone);");
    const auto holds = [](const void* condition) -> bool
    { return (*static_cast<const std::remove_reference_t<Condition>*>(condition))(); };
    return {RoutineTurn::Frame, 0, false, holds, &condition};
}

/// A started routine. A Ref to it tells whether it still runs.
class RunningRoutine : public Entity
{
public:
    void Stop();

    /// Lets all go on that have waited long enough. Only the loop calls it.
    static void GoOn(RoutineTurn turn);

    // The rest is what the compiler asks for.
    RunningRoutine() {}
    Routine get_return_object();
    std::suspend_always initial_suspend() const { return {}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    void return_void() const {}
    void unhandled_exception() const { std::terminate(); }

private:
    friend class Component;
    friend class Stage;
    friend struct Wait;

    static void StopAllOf(const SceneObject& object, const Component* only = nullptr);
    bool IsDue(RoutineTurn now) const;
    void Resume();

    Component* owner = nullptr;
    Wait wait;
    double waitEnds = 0;
    long waitingSince = 0;  // the frame
    bool isResuming = false;
    bool isStopped = false;
};

struct EndRoutine
{
    void operator()(RunningRoutine* routine) const
    {
        std::coroutine_handle<RunningRoutine>::from_promise(*routine).destroy();
    }
};

/// What an operation returns that can wait. Start it with StartRoutine.
class [[nodiscard]] Routine : public std::unique_ptr<RunningRoutine, EndRoutine>
{
    using unique_ptr::unique_ptr;
};

inline Routine RunningRoutine::get_return_object() { return Routine(this); }

template <class Owner, class... Arguments> struct std::coroutine_traits<Routine, Owner&, Arguments...>
{
    static_assert(std::is_convertible_v<Owner*, Component*>, "a routine is an operation of a component, not a lambda");
    static_assert((!std::is_reference_v<Arguments> && ...),
                  "a routine takes its arguments by value: others may be gone when it goes on");
    using promise_type = RunningRoutine;
};
