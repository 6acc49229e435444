#pragma once
#include "engine/scene/Listed.h"

class NpcMovement;
class Routine;
class RunningRoutine;

/// Somebody who has a break: walks about, sits down for a while and joins others.
class Stroller : public Listed<Stroller>
{
public:
    void Describe(Description& description) override;

    void Come(glm::vec3 gate);  // running from there, unless he is here
    void GoHome(glm::vec3 gate);
    void RunAndStay(glm::vec3 place);  // until they are to come
    void LookIn(glm::vec3 place);      // running, to see what goes on there, unless he is to stay

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    Routine RunIn();
    Routine SpendTheBreak();
    Routine LeaveBy(glm::vec3 gate);
    Routine SeeWhatGoesOn(glm::vec3 place);
    void Begin(Routine next);
    void SetOff();

    float range = 9;  // metres that he goes from where he began

    glm::vec3 home{0};
    Ref<RunningRoutine> doing;
    NpcMovement* movement = nullptr;
};
