/*
 * Leads somebody along a list of places with the routine Go, which starts at the first place
 * whenever the component is enabled. Meanwhile OnFrame compares the distance to the player with
 * the shyness. The two meet in isShy: SetShy makes the movement wait, and Go does not leave a
 * place as long as it is set.
 */
#include "game/npcs/Wayfarer.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tween.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NpcMovement.h"

DESCRIBE(Wayfarer) { FIELDS(places, runs, goesRound, secondsAtPlace, shyness, patience, onPlace, onShy, onLastPlace); }

void Wayfarer::OnCreated() { movement = object->GetComponent<NpcMovement>(); }

void Wayfarer::OnEnabled()
{
    // Clears a waiting that was left from before, so that the movement can start.
    SetShy(false);
    StartRoutine(Go());
}

Routine Wayfarer::Go()
{
    const auto hasArrived = [this] { return movement->HasArrived(); };
    // With a patience of 0 or less only shyness holds him. Otherwise the player also has to be
    // within that many metres.
    const auto mayGoOn = [this] { return !isShy && (patience <= 0 || IsPlayerWithin(patience)); };
    do
        for (const Ref<SceneObject>& place : places)
        {
            if (runs)
                movement->RunTo(place->GetPosition());
            else
                movement->WalkTo(place->GetPosition());
            co_await Until(hasArrived);
            // Whoever passes by does not raise onPlace either.
            if (secondsAtPlace > 0)
            {
                onPlace.Raise();
                co_await Seconds(secondsAtPlace);
            }
            co_await Until(mayGoOn);
        }
    while (goesRound);
    // Those who go round never get here.
    onLastPlace.Raise();
}

bool Wayfarer::IsPlayerWithin(float distance) const
{
    return PlayerScript::Instance()->GetDistanceTo(object->GetPosition()) < distance;
}

void Wayfarer::OnFrame()
{
    constexpr float stepBack = 0.8f;  // until he feels safe again
    // The limit is wider while he is shy, so that he does not flicker at the edge: with a shyness
    // of 3 he stops below 3 metres and goes on from 3.8.
    const bool isShyNow = shyness > 0 && IsPlayerWithin(isShy ? shyness + stepBack : shyness);
    if (isShyNow != isShy)
        SetShy(isShyNow);
}

void Wayfarer::SetShy(bool isShyNow)
{
    constexpr float secondsToStop = 0.3f;
    isShy = movement->isWaiting = isShyNow;
    if (isShy)
        CallLater(this, secondsToStop, [this] { onShy.Raise(); });
}
