/*
 * Queues texts and shows them one at a time on a single label. The entry on show stays at the
 * front until its tween ends, and that end starts the next one.
 */
#include "game/ui/popups/PopUpTexts.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"

DESCRIBE(PopUpTexts) { FIELDS(label); }

void PopUpTexts::Add(const std::string& text, float seconds, const Color& color)
{
    if (text.empty())
        return;
    waiting.push_back({text, seconds, color});
    // A size of 1 means that nothing was on show. Otherwise onDone of the running tween gets to
    // this text in its turn.
    if (waiting.size() == 1)
        ShowFirst();
}

void PopUpTexts::ShowFirst()
{
    if (waiting.empty())
        return;
    label->text = waiting.front().text;
    label->color = waiting.front().color;

    // Each of the two runs takes half of the time: 2 seconds give 1 up and 1 down.
    TweenCourse course{.seconds = waiting.front().seconds / 2, .ease = EaseType::easeOutQuint};
    course.times = 2;
    course.isPingPong = true;  // it comes quickly, stays, and goes quickly
    course.onDone = [this]
    {
        waiting.pop_front();
        ShowFirst();
    };
    Tweens::Run(this, course, [plate = object->GetComponent<Element>()](float share) { plate->opacity = share; });
}
