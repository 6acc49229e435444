#pragma once
#include "engine/audio/SoundName.h"
#include "game/errands/FollowsErrand.h"

class Routine;
class Stroller;

/// Lets the player call for somebody all over the school yard, and everybody of that name answers.
class NameCaller : public FollowsErrand
{
public:
    void Describe(Description& description) override;

    void CallBudi();  // every boy, but one
    void CallSiti();  // and teachers, too

protected:
    void OnFrame() override;

private:
    Routine Answer(Stroller* boy);
    bool CanCall() const;

    Ref<SceneObject> prompt;
    Ref<SceneObject> gate;  // where somebody else calls
    float range = 22;       // metres, in which she is heard
    TextID answer;
    std::vector<SoundName> voices;
    float secondsToWait = 0;
};
