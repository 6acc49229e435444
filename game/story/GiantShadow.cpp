/*
 * Casts the player's shadow on a cloth while an audience asks for one pose after another. OnFrame
 * places, scales and poses the shadow as long as she is in the light. Entertain runs beside it as
 * a routine, takes the wishes in their order and repeats each call until the deed is seen. Both
 * ask IsPlayerInLight and DoesPlayer, so a wish is granted by the same test that poses the shadow.
 */
#include "game/story/GiantShadow.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerPunchScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/Saying.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>
#include <cmath>

using glm::vec3;

DESCRIBE(ShadowWish) { FIELDS(deed, says, who, cheer, onSeen); }
DESCRIBE(GiantShadow) { FIELDS(shadow, clothDistance, clothWidth, seat, invitation, wishes, onBegin, onAllSeen); }

static bool DoesPlayer(ShadowDeed deed)
{
    const PlayerScript& player = *PlayerScript::Instance();
    const PlayerMovement& body = *player.playerMovementScript->controller;
    switch (deed)
    {
    // Being off the ground is enough, so a fall counts as well.
    case ShadowDeed::Jump: return !body.grounded;
    case ShadowDeed::Crouch: return body.crouched;
    case ShadowDeed::Punch: return player.playerPunchScript->isPunching;
    }
    return false;
}

// No member keeps the progress, so each enabling begins with the first wish again.
void GiantShadow::OnEnabled() { StartRoutine(Entertain()); }

bool GiantShadow::IsPlayerInLight() const
{
    const vec3 place = object->ToLocal(PlayerScript::Instance()->object->GetPosition());
    // The light widens evenly from the lamp to the cloth. With both at 5 m, half the width is 1 m
    // at a distance of 2, and 2.5 m at the cloth.
    const float halfWidth = clothWidth / 2 * place.z / clothDistance;
    // The lower bound also keeps OnFrame from dividing by a distance near zero, since it goes on
    // only when this holds.
    return place.z > 0.5f && place.z < clothDistance && std::abs(place.x) < halfWidth;
}

/// By a way round the light.
bool GiantShadow::IsPlayerAtSeat() const
{
    constexpr float near = 1.5f;
    return PlayerScript::Instance()->GetDistanceTo(seat->GetPosition()) < near;
}

/// The nearer she is to the lamp, the larger it is. It shows no more than the cloth can.
void GiantShadow::OnFrame()
{
    shadow->SetActive(IsPlayerInLight());
    if (!shadow->IsActiveSelf())
        return;
    constexpr float smallest = 1.3f, largest = 1.9f, flat = 0.02f;
    const vec3 place = object->ToLocal(PlayerScript::Instance()->object->GetPosition());
    // At 2 m from the lamp and 0.5 m to the side, growth is 2.5, which puts the shadow 1.25 m to
    // the side, on the line from the lamp through her. Just the size is clamped, here to 1.9; a
    // clamped position would leave that line.
    const float growth = clothDistance / place.z, size = std::clamp(growth, smallest, largest);
    shadow->SetLocalPosition({place.x * growth, 0, clothDistance});
    shadow->SetLocalScale({size, size, flat});
    auto& animator = *shadow->GetComponent<Animator>();
    animator.Set("jumps", DoesPlayer(ShadowDeed::Jump));
    animator.Set("crouches", DoesPlayer(ShadowDeed::Crouch));
    animator.Set("punches", DoesPlayer(ShadowDeed::Punch));
}

/// Her fist has to be free for it.
static void TellToEmptyHand()
{
    if (PlayerScript::Instance()->pickupScript->GetCurrHeldItem())
        PopupTextManager::Instance()->Tell("wastafel-cant-interact-holding-object");
}

Routine GiantShadow::Entertain()
{
    // Reaching the seat counts too, so whoever avoids the light still gets called.
    co_await Until([this] { return IsPlayerInLight() || IsPlayerAtSeat(); });
    onBegin.Raise();
    // The reference is held across waits, so the list must not change while the routine runs.
    for (ShadowWish& wish : wishes)
    {
        constexpr float callsEvery = 3.5f;  // seconds
        // Starts at the full interval, so the first call comes at once. If she is already doing
        // the deed in the light, the loop is skipped and nobody calls.
        for (float silent = callsEvery; !IsPlayerInLight() || !DoesPlayer(wish.deed); silent += Time::Delta())
        {
            if (silent >= callsEvery)
            {
                // Chosen at each call: if she steps into the light, the next call names the wish
                // instead of the invitation.
                const TextID& wanted = IsPlayerInLight() ? wish.says : invitation;
                Saying::Shout(*wish.who, LanguageLibraryManager::GetText(wanted), callsEvery);
                PopupTextManager::Instance()->Tell(wanted);
                if (wish.deed == ShadowDeed::Punch)
                    TellToEmptyHand();
                silent = 0;
            }
            co_await NextFrame();
        }
        PopupTextManager::Instance()->ClearNotices();
        AudioManager::Instance()->PlaySFX(wish.cheer);
        wish.onSeen.Raise();
        // Without this pause a second wish for the same deed could be granted by the same jump.
        co_await Seconds(1.2f);
    }
    onAllSeen.Raise();
}
