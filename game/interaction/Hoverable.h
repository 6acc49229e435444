#pragma once

/// Notices that the player looks at its object. It may hear that she looks away without having heard that she did look.
class Hoverable
{
public:
    virtual ~Hoverable() = default;
    virtual void Hovered() = 0;
    virtual void Unhovered() = 0;
};
