/*
 * Two routines share the boy's day. CountAloud runs from the start and shows one number after
 * another, but is silent while game is set. The talk calls EverybodyHides, which starts
 * LetThePlayerCount and keeps it in game: it sends the boy and the strollers to hiding places,
 * waits until the player has stood still long enough, and then calls them all back.
 */
#include "game/errands/HideAndSeek.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/Saying.h"
#include "game/npcs/Stroller.h"
#include "game/ui/localisation/CurrencyFormat.h"

#include <algorithm>

DESCRIBE(HideAndSeek)
{
    FIELDS(palm, hidingPlaces);
    OPERATION(OpenEyes);
    OPERATION(EverybodyHides);
}

void HideAndSeek::OnCreated() { body = object->GetComponent<NPCControllerScript>(); }
void HideAndSeek::OnStarted() { StartRoutine(CountAloud()); }

Routine HideAndSeek::CountAloud()
{
    // Half a second lies between two numbers, as 2.4 - 1.9 = 0.5. The first one said is 11006, for
    // number goes up before it is shown.
    constexpr float pause = 2.4f, shown = 1.9f;
    while (true)
    {
        co_await Seconds(pause);
        if (!game && GameInputManager::IsPlaying())
            Saying::Show(*object, CurrencyFormat::FormatNumber(++number) + "…", shown);
    }
}

void HideAndSeek::OpenEyes()
{
    object->GetComponent<Animator>()->SetTrigger("look");
    body->RotateInPlace(PlayerScript::Instance()->object);
}

void HideAndSeek::EverybodyHides()
{
    // A second call while game is set changes nothing, so nobody is sent away twice.
    if (!game)
        game = StartRoutine(LetThePlayerCount());
}

Routine HideAndSeek::LetThePlayerCount()
{
    constexpr float longEnough = 10, step = 0.3f;
    // The talk may still be open here, and nobody runs before it is over.
    co_await Until([] { return GameInputManager::IsPlaying(); });
    SendAway();
    const SceneObject& player = *PlayerScript::Instance()->object;
    glm::vec3 place = player.GetPosition();
    for (float still = 0; still < longEnough; still += Time::Delta())
    {
        co_await NextFrame();
        // Measured from the last place that counted, not from the last frame, so small steps add
        // up: at 0.1 a frame she is past 0.3 after a few frames, and the ten seconds begin again.
        if (glm::distance(place, player.GetPosition()) > step)
        {
            place = player.GetPosition();
            still = 0;
        }
    }
    CallBack();
}

/// Each runs to the next place that is free; there are enough for a village.
void HideAndSeek::SendAway()
{
    // A copy, since places are struck off as they are taken and the next game needs them all.
    std::vector<Ref<SceneObject>> free = hidingPlaces;
    const auto takeNearest = [&free](glm::vec3 from)
    {
        const auto distance = [from](const Ref<SceneObject>& place)
        { return glm::distance(place->GetPosition(), from); };
        const auto nearest = std::ranges::min_element(free, {}, distance);
        // Copied out before the erase, which makes the iterator invalid.
        const Ref<SceneObject> place = *nearest;
        free.erase(nearest);
        return place;
    };
    // The boy chooses first and without a check, so there must be at least one hiding place.
    // Strollers who find none left stay as they are.
    body->MoveToTarget(*takeNearest(object->GetPosition()), {});
    for (Stroller* const stroller : Stroller::GetRunning())
        if (stroller && !free.empty())
            stroller->RunAndStay(takeNearest(stroller->object->GetPosition())->GetPosition());
}

void HideAndSeek::CallBack()
{
    for (Stroller* const stroller : Stroller::GetRunning())
        if (stroller)
            stroller->Come(stroller->object->GetPosition());
    const auto countAgain = [this] { object->GetComponent<Animator>()->SetTrigger("count"); };
    body->MoveToTarget(*palm, {.showInteraction = true, .onArrive = {this, countAgain}});
}
