#pragma once

/// Somebody's wish, such as that the game stands still. It ends with its owner, and counts as long as anybody has one
/// of its kind. The kind follows whenever one begins or ends.
template <class Kind> class Wish
{
public:
    Wish() = default;
    Wish(const Wish&) = delete;
    Wish& operator=(const Wish&) = delete;
    ~Wish() { Set(false); }

    void Set(bool isOnNow)
    {
        if (isOnNow == isOn)
            return;
        isOn = isOnNow;
        wishes += isOn ? 1 : -1;
        Kind::Follow();
    }
    bool IsOn() const { return isOn; }
    static bool IsAnyOn() { return wishes > 0; }

private:
    bool isOn = false;
    static inline int wishes = 0;
};
