/*
 * When a customer becomes next in the queue, Rumble runs, provided the errand is going on. It
 * picks one of the bellies by chance, plays the sound at its pitch and shows its words at the
 * customer.
 */
#include "game/errands/HungrySurvey.h"

#include "engine/audio/AudioSource.h"
#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/canteen/CustomerScript.h"
#include "game/npcs/Saying.h"

DESCRIBE(EmptyBelly) { FIELDS(pitch, says); }

DESCRIBE(HungrySurvey)
{
    FollowsErrand::Describe(description);
    FIELDS(bellies);
}

void HungrySurvey::OnCreated()
{
    voice = object->GetComponent<AudioSource>();
    CustomerScript::becameNext.Add(this, &HungrySurvey::Rumble);
}

void HungrySurvey::Rumble(CustomerScript* customer)
{
    constexpr float seconds = 2.5f;
    if (!IsGoingOn())
        return;
    const EmptyBelly& belly = Chance::OneOf(bellies);
    // The sound source sits on this object, so it has to move to the customer before it plays.
    object->SetPosition(customer->object->GetPosition());
    voice->pitch = belly.pitch;
    voice->Play();
    Saying::Show(*customer->object, "<text=" + belly.says + ">", seconds);
}
