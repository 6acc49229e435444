#pragma once
#include "engine/scene/Routine.h"

/// Music that gets into people's heads: those near by nod along until it stops.
class CatchyMusic : public Component
{
public:
    void Describe(Description& description) override;

    void Play();
    void Stop();

protected:
    void OnDisabled() override { Stop(); }  // somebody may carry it off in the middle

private:
    Routine LetPeopleNod();

    float reach = 7;  // metres
    Ref<RunningRoutine> playing;
};
