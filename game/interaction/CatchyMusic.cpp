#include "game/interaction/CatchyMusic.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"

DESCRIBE(CatchyMusic)
{
    FIELDS(reach);
    OPERATION(Play);
    OPERATION(Stop);
}

/// Those who don't care about music have no such parameter.
static void TellWhoHears(glm::vec3 place, float reach)
{
    for (Animator* const person : Animator::GetRunning())
        if (person)
            person->Set("music", glm::distance(person->object->GetPosition(), place) < reach);
}

void CatchyMusic::Play()
{
    if (!playing)
        playing = StartRoutine(LetPeopleNod());
}

void CatchyMusic::Stop()
{
    if (playing)
        playing->Stop();
    TellWhoHears({}, 0);
}

Routine CatchyMusic::LetPeopleNod()
{
    while (true)
    {
        TellWhoHears(object->GetPosition(), reach);
        co_await Seconds(0.5f);
    }
}
