#pragma once
#include "engine/scene/Scene.h"

class Label;

/// Writes the time. The scene binds it to its clock.
class TimeDisplay : public Component
{
public:
    void Describe(Description& description) override;

    void OnTimeChanged(int hour, int minute, float time);

private:
    Ref<Label> text;
};
