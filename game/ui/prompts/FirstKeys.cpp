/*
 * Counts the seconds in which the player gives movement input and fades the key hints out during
 * the last of them. A stored preference then keeps the hints away at later starts.
 */
#include "game/ui/prompts/FirstKeys.h"

#include "engine/input/Input.h"
#include "engine/platform/Preferences.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"

#include <algorithm>

DESCRIBE(FirstKeys) { KeyHints::Describe(description); }

static constexpr float lesson = 4;  // seconds of walking; the hints fade in the last one
static const char* const learnt = "KnowsKeys";

void FirstKeys::OnStarted()
{
    if (Preferences::Has(learnt))
        walked = lesson;
}

void FirstKeys::OnFrame()
{
    // From 3 seconds on the count runs without input, so that the hints do not stop half faded. At
    // 3.4 the opacity is 0.6.
    const bool isFading = walked > lesson - 1;
    if (walked < lesson && (isFading || Input::GetDirection("Movement") != glm::vec2(0)))
    {
        walked += Time::Delta();
        if (walked >= lesson)
            Preferences::SetNumber(learnt, 1);
    }
    opacity = std::clamp(lesson - walked, 0.0f, 1.0f);
}
