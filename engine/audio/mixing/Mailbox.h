#pragma once
#include <array>
#include <atomic>

/// Hands the latest state of something from one thread to one other. Neither ever waits.
template <class State> class Mailbox
{
public:
    void Send(const State& state)
    {
        states[writing] = state;
        writing = between.exchange(writing | Fresh) & ~Fresh;
    }

    /// The same one again if nothing new was sent.
    const State& Receive()
    {
        if (between & Fresh)
            reading = between.exchange(reading) & ~Fresh;
        return states[reading];
    }

private:
    static constexpr int Fresh = 4;

    std::array<State, 3> states;
    int writing = 0, reading = 1;
    std::atomic<int> between = 2;
};
