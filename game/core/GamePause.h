#pragma once
#include "engine/time/Time.h"

/// Somebody's wish that the game stands still, such as that of an open screen. It ends with its owner, and the game
/// goes on when nobody wishes it any more.
class GamePause
{
public:
    GamePause() = default;
    GamePause(const GamePause&) = delete;
    GamePause& operator=(const GamePause&) = delete;
    ~GamePause() { Set(false); }

    void Set(bool isOnNow)
    {
        if (isOnNow == isOn)
            return;
        isOn = isOnNow;
        wishes += isOn ? 1 : -1;
        Time::scale = wishes > 0 ? 0 : 1;
    }
    bool IsOn() const { return isOn; }

private:
    bool isOn = false;
    static inline int wishes = 0;
};
