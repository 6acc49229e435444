#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Listed.h"
#include "game/ui/localisation/TextID.h"

/// Thinks that it is morning whenever a light falls on it.
class EarlyRiser : public Listed<EarlyRiser>
{
public:
    void Describe(Description& description) override;
    void SetLit(bool isLitNow);

    float height = 0.9f;  // of what the light has to fall on
    TextID says;          // over somebody's head

private:
    Event<> onMorning;
    bool isLit = false;
};

/// One who crows, a little more hoarse each time.
class HoarseCockerel : public Component
{
public:
    void Describe(Description& description) override;
    void GetHoarser();
};
