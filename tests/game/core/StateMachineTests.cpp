/*
 * Checks a state machine that keeps a table of callbacks for entering, updating and leaving each
 * state. Noting() makes callbacks that write down their kind and state, so Read() gives the exact
 * order of what was called since the last reading.
 */
#include "game/core/StateMachine.h"
#include "tests/GameTest.h"

enum class Mood
{
    Calm,
    Hungry,
    Angry
};

namespace
{
class StateMachines : public GameTest
{
protected:
    StateCallbacks Noting(const std::string& state)
    {
        const auto note = [this, state](const char* what)
        { return Callback<>(owner, [this, text = what + (' ' + state) + '\n'] { told += text; }); };
        return {note("enter"), note("update"), note("exit")};
    }
    std::string Read() { return std::exchange(told, {}); }

    SceneObject* const owner = World::AddObject("Somebody");
    StateMachine<Mood> machine;
    std::string told;
};

TEST_F(StateMachines, LeaveOneStateAndEnterTheNext)
{
    // The machine begins in Calm without a change of state: Calm is updated, and the first change
    // tells only of entering Hungry.
    machine.Initialize({{Mood::Calm, Noting("calm")}, {Mood::Hungry, Noting("hungry")}, {Mood::Angry, {}}});
    PlayFrame();
    machine.Tick();
    EXPECT_EQ(Read(), "update calm\n");
    machine.ChangeState(Mood::Hungry);
    EXPECT_EQ(Read(), "enter hungry\n");
    machine.Tick();
    machine.Tick();
    EXPECT_FLOAT_EQ(machine.timeInState, 0.04f);
    // Changing to the current state enters it again and sets its time back to 0, but does not
    // leave it first.
    machine.ChangeState(Mood::Hungry);
    EXPECT_EQ(Read(), "update hungry\nupdate hungry\nenter hungry\n");
    EXPECT_EQ(machine.timeInState, 0);
    // Angry has a row without callbacks, so only its neighbours leave a line.
    machine.ChangeState(Mood::Angry);
    machine.Tick();
    machine.ChangeState(Mood::Calm);
    EXPECT_EQ(Read(), "exit hungry\nenter calm\n");

    machine.ChangeState(Mood::Angry);
    machine.Initialize({{Mood::Calm, Noting("new calm")}, {Mood::Hungry, {}}});
    EXPECT_EQ(machine.currentState, Mood::Calm);
    // Whatever the new table's start has told is dropped. What matters is that leaving Calm then
    // calls the new exit.
    Read();
    machine.ChangeState(Mood::Hungry);
    EXPECT_EQ(Read(), "exit new calm\n");
}

TEST_F(StateMachines, ActionsMayChangeTheStateAndTheTable)
{
    // The callback replaces the table it is stored in and then still uses its captured text. A
    // long text has memory of its own, so reading it would go wrong if the machine did not keep
    // the running callback alive.
    const std::string name = "a text that is too long to be kept without memory of its own";
    const auto startAnew = [this, name]
    {
        machine.Initialize({{Mood::Calm, {}}, {Mood::Angry, Noting("angry")}});
        machine.ChangeState(Mood::Angry);
        told += name;
    };
    machine.Initialize({{Mood::Hungry, {.onEnter = {owner, startAnew}}}});
    machine.ChangeState(Mood::Hungry);
    EXPECT_EQ(Read(), "enter angry\n" + name);
    EXPECT_EQ(machine.currentState, Mood::Angry);
}

TEST_F(StateMachines, AForgottenStateIsReportedOnce)
{
    const LogCatcher log;
    machine.Initialize({{Mood::Calm, {}}});
    // Angry has the value 2, which the report names. Entering, updating and leaving it must
    // together give a single line.
    machine.ChangeState(Mood::Angry);
    machine.Tick();
    machine.ChangeState(Mood::Calm);
    EXPECT_EQ(log.lines, std::vector<std::string>{"Mood 2 is not in the state table, so nothing happens in it"});
}
}  // namespace
