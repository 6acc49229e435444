/*
 * Adds up how far the player's camera turns from frame to frame, and makes whole rounds of it. A
 * new number of rounds changes the look of the thing in her hands, and up to the third it is
 * shouted, too. Turning back far enough starts the sum again in the other direction.
 */
#include "game/story/RoundDough.h"

#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/InPlayersHands.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/Saying.h"
#include "game/player/body/Player.h"

#include <cmath>

DESCRIBE(RoundDough) { FIELDS(teacher, onRound); }

static float GetYaw() { return GetHeading(PlayerScript::Instance()->playerCamera->object->GetForward()); }

void RoundDough::OnEnabled()
{
    lastYaw = GetYaw();
    turned = back = 0;
    rounds = 0;
}

void RoundDough::OnFrame()
{
    const float yaw = GetYaw();
    // The shorter way round: from 359 to 1 degree is a step of 2, not of -358.
    const float step = std::remainder(yaw - lastYaw, 360.0f);
    // Kept up to date even without control, or the turns of a cutscene would arrive later as one
    // big step.
    lastYaw = yaw;
    if (Player::CanControl())  // nobody else turns her
        Turn(step);
}

void RoundDough::Turn(float degrees)
{
    constexpr float unsteady = 25;
    const bool isOnward = degrees * turned >= 0;
    // Small steps back gather here and leave turned alone. At 400 degrees, three steps of -10 make
    // -30, which is beyond unsteady: turned becomes -30, and the rounds fall from 1 to 0.
    back = isOnward ? 0 : back + degrees;
    if (isOnward)
        turned += degrees;
    else if (std::abs(back) > unsteady)
    {
        if (rounds > 0)
            AudioManager::Instance()->PlaySFX("duck");
        turned = back;
        back = 0;
    }
    if (const int now = static_cast<int>(std::abs(turned) / 360); now != rounds)
    {
        rounds = now;
        ShowRound();
    }
}

void RoundDough::ShowRound()
{
    constexpr int enough = 3;
    constexpr float seconds = 2;
    if (rounds > enough)
        return;
    const auto& looks = object->GetComponent<InPlayersHands>()->GetHeld()->GetChildren();
    // The number of rounds is the index, so the held thing needs four children, from no round to
    // three.
    for (std::size_t i = 0; i < looks.size(); ++i)
        looks[i]->SetActive(i == static_cast<std::size_t>(rounds));
    if (rounds == 0)
        return;
    AudioManager::Instance()->PlaySFX(rounds == enough ? "Quest Finish" : "Pickup");
    Saying::Shout(*teacher, std::to_string(rounds) + "!", seconds);
    if (rounds == enough)
        onRound.Raise();
}
