#pragma once

/// Somebody's wish that the player waits, such as that of a fade. It ends with its owner, and she goes on when nobody
/// wishes it any more, unless a screen or a cutscene holds her.
class PlayerHold
{
public:
    PlayerHold() = default;
    PlayerHold(const PlayerHold&) = delete;
    PlayerHold& operator=(const PlayerHold&) = delete;
    ~PlayerHold() { Set(false); }

    void Set(bool isOnNow);
    static bool IsAnyOn() { return wishes > 0; }

private:
    bool isOn = false;
    static inline int wishes = 0;
};
