/*
 * Makes the held thing shake when the player tries to get rid of it, and raises onWashedOff when
 * she washes while this component is running. It does not remove the thing itself; that is left to
 * whoever listens.
 */
#include "game/story/StuckToHand.h"

#include "engine/input/Input.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/Deed.h"
#include "game/core/GameInputManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/InPlayersHands.h"

#include <algorithm>
#include <cmath>

DESCRIBE(StuckToHand) { FIELDS(onWashedOff); }

void StuckToHand::OnCreated()
{
    const auto follow = [this](Deed deed, const std::string&)
    {
        if (deed == Deed::Wash && IsRunning())
            onWashedOff.Raise();
    };
    Deeds::done.Add(this, follow);
}

void StuckToHand::OnFrame()
{
    constexpr float seconds = 0.6f, waves = 40, width = 25;  // degrees
    const auto isTried = [](const char* action) { return Input::WasPressedThisFrame(action); };
    flutter = std::max(0.0f, flutter - Time::Delta());
    if (GameInputManager::IsPlaying() && (isTried("Drop") || isTried("Fire") || isTried("Pickup")))
    {
        flutter = seconds;
        AudioManager::Instance()->PlaySFX("duck");
    }
    // The swing fades with the time left, from at most 25 times 0.6, or 15 degrees, to exactly
    // zero, so the thing ends up straight.
    if (SceneObject* const thing = object->GetComponent<InPlayersHands>()->GetHeld())
        thing->SetLocalAngles({0, 0, std::sin(flutter * waves) * width * flutter});
}
