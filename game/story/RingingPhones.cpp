/*
 * Starts a routine that sorts the people by their distance from the player and then goes through
 * the list, with a shout and a sound at each person. The waits between them make the rhythm, and
 * they shrink towards the end.
 */
#include "game/story/RingingPhones.h"

#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/Saying.h"

#include <algorithm>

DESCRIBE(RingingPhones)
{
    FIELDS(says, sound);
    OPERATION(Ring);
}

void RingingPhones::Ring() { StartRoutine(RingAll()); }

/// From the player outwards.
Routine RingingPhones::RingAll()
{
    std::vector<Ref<PersonView>> people;
    for (PersonView* person : World::FindAll<PersonView>())
        people.push_back(person);
    const glm::vec3 player = PlayerScript::Instance()->object->GetPosition();
    // Distances count from where she stood at the start: the order stays, even if she walks on
    // meanwhile.
    std::ranges::sort(people, {},
                      [player](const Ref<PersonView>& person)
                      { return glm::distance(person->object->GetPosition(), player); });

    constexpr std::size_t few = 9;
    constexpr float pause = 0.9f, soon = 0.16f, atOnce = 0.04f;
    for (std::size_t rung = 0; rung < people.size(); ++rung)
    {
        // The routine waits between phones, so somebody may be gone when their turn comes.
        if (people[rung])
            RingAt(*people[rung]);
        // Waits 0.9 seconds after the first, 0.16 after the second to the eighth, 0.9 again after
        // the ninth, and 0.04 after the others.
        co_await Seconds(rung == 0 || rung + 1 == few ? pause : rung < few ? soon : atOnce);
    }
}

void RingingPhones::RingAt(PersonView& person) const
{
    constexpr float seconds = 3;
    Saying::Shout(*person.object, "<text=" + says + ">", seconds);
    AudioManager::Instance()->PlaySFXAtPoint(sound, person.object->GetPosition());
}
