#pragma once
#include "engine/scene/Listed.h"
#include "engine/scene/Routine.h"

/// Music that gets into people's heads: those near by nod along until it stops. Other things are as catchy.
class CatchyMusic : public Listed<CatchyMusic>
{
public:
    void Describe(Description& description) override;

    void Play();
    void Stop();

protected:
    void OnDisabled() override;  // somebody may carry it off in the middle

private:
    Routine LetPeopleNod();
    void TellPeople() const;
    bool Reaches(const SceneObject& person) const;

    float reach = 7;             // metres
    std::string mood = "music";  // the parameter of their animators
    Ref<RunningRoutine> playing;
};
