#pragma once
#include "engine/base/Callback.h"
#include "engine/base/Log.h"
#include "engine/time/Time.h"

#include <map>
#include <utility>

/// What somebody does in one state. Any of it may be left out.
struct StateCallbacks
{
    Callback<> onEnter, onUpdate, onExit;
};

/// Does what belongs to the state that its owner is in. T is an enumeration; its value 0 comes first.
template <class T> class StateMachine
{
public:
    void Initialize(std::map<T, StateCallbacks> table)
    {
        stateTable = std::move(table);
        currentState = T();
        timeInState = 0;
    }
    void ChangeState(T newState)
    {
        if (isStarted && newState != currentState)
            Do(&StateCallbacks::onExit);
        currentState = newState;
        Do(&StateCallbacks::onEnter);
        timeInState = 0;
        isStarted = true;
    }
    void Tick()
    {
        timeInState += Time::Delta();
        Do(&StateCallbacks::onUpdate);
    }

    T currentState = T();
    float timeInState = 0;  // scaled seconds; onEnter still sees those of the state before
    bool isStarted = false;

private:
    void Do(Callback<> StateCallbacks::*action)
    {
        const auto [state, isMissing] = stateTable.try_emplace(currentState);
        if (isMissing)
            LogError("{} {} is not in the state table, so nothing happens in it", NameOf(typeid(T)),
                     static_cast<int>(currentState));
        (state->second.*action)();  // which may replace the table
    }

    std::map<T, StateCallbacks> stateTable;
};
