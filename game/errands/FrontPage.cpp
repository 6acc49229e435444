#include "game/errands/FrontPage.h"

#include "engine/base/Chance.h"
#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/world/Pedestrian.h"

DESCRIBE(FrontPage)
{
    FIELDS(newspaper);
    OPERATION(ComeOut);
}

void FrontPage::ComeOut() { StartRoutine(HandOut()); }

/// Those who only come now get theirs, too. Now and then somebody looks for the rest of the hand up in the sky.
Routine FrontPage::HandOut()
{
    constexpr float carriesInBothHands = 1, curious = 0.04f;
    for (;; co_await Seconds(1))
        for (const Pedestrian* reader : Pedestrian::GetRunning())
        {
            if (!reader)
                continue;
            auto& view = *reader->object->GetComponent<PersonView>();
            auto& animator = *reader->object->GetComponent<Animator>();
            if (!view.GetHeldThing().model)
                view.Hold(newspaper, Grip::Tray);
            animator.Set("WalkType", carriesInBothHands);
            if (Chance::Happens(curious))
                animator.SetTrigger("point-2");
        }
}
