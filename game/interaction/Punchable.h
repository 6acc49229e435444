#pragma once

/// Something that can be punched, and decides itself what that does to it.
class Punchable
{
public:
    virtual ~Punchable() = default;

    /// Whether the blow has landed. One that is strong enough to knock out anybody says so.
    virtual bool Punched(bool isOneHit) = 0;
};
