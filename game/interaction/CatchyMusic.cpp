/*
 * While the music plays, a routine goes over the running animators twice a second and sets their
 * mood parameter: true if any playing music of that mood is within reach. Stopping does one more
 * round at once, so nobody nods on.
 */
#include "game/interaction/CatchyMusic.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"

#include <algorithm>

DESCRIBE(CatchyMusic)
{
    FIELDS(reach, mood);
    OPERATION(Play);
    OPERATION(Stop);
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
    // Must be cleared before the round below: Reaches looks at it, and this music would still
    // count as playing.
    playing = nullptr;
    TellPeople();
}

void CatchyMusic::OnDisabled()
{
    Listed::OnDisabled();
    Stop();
}

Routine CatchyMusic::LetPeopleNod()
{
    while (true)
    {
        co_await Seconds(0.5f);
        TellPeople();
    }
}

/// Another one may still play beside it. Those who don't care about it have no such parameter.
void CatchyMusic::TellPeople() const
{
    for (Animator* const person : Animator::GetRunning())
    {
        const auto reachesThem = [&](const CatchyMusic* music)
        { return music && music->mood == mood && music->Reaches(*person->object); };
        if (person)
            person->Set(mood, std::ranges::any_of(GetRunning(), reachesThem));
    }
}

bool CatchyMusic::Reaches(const SceneObject& person) const
{
    return playing && glm::distance(person.GetPosition(), object->GetPosition()) < reach;
}
