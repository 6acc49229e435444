/*
 * OnFrame offers the prompt while the player is near enough, the errand goes on and no call has
 * just been made. CallBudi makes each stroller who counts as a boy run his own Answer: he shouts,
 * stops and looks at her, then goes back to what he did. CallSiti sends the others to the gate
 * instead. Both go through the running strollers and tell them apart with IsBoy.
 */
#include "game/errands/NameCaller.h"

#include "engine/audio/Audio.h"
#include "engine/base/Chance.h"
#include "engine/people/PersonView.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerInteractScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NpcMovement.h"
#include "game/npcs/Saying.h"
#include "game/npcs/Sociable.h"
#include "game/npcs/Stroller.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>

// Shared by the wait before the next call, the message after it and the time for which a boy looks
// at her, so they change together.
static constexpr float secondsToLook = 2.5f;

DESCRIBE(NameCaller)
{
    FollowsErrand::Describe(description);
    FIELDS(prompt, gate, range, answer, voices);
    OPERATION(CallBudi);
    OPERATION(CallSiti);
}

bool NameCaller::CanCall() const
{
    const glm::vec3 way = PlayerScript::Instance()->object->GetPosition() - object->GetPosition();
    const bool isGameOn = !prompt->GetComponent<Collider>()->IsRunning();
    return IsGoingOn() && !isGameOn && secondsToWait <= 0 && glm::length(way) < range;
}

/// She need not look at anything for it. What she does look at comes first.
void NameCaller::OnFrame()
{
    // Runs on below zero, which does no harm, since CanCall only asks whether it is zero or less.
    secondsToWait -= Time::Delta();
    PlayerInteractScript& player = *PlayerScript::Instance()->playerInteractScript;
    // While she could call but the game is not in play, neither branch runs and the prompt stays
    // as it was.
    if (!CanCall() || player.CanUseOther(*prompt))
        player.TriggerExit(*prompt);
    else if (GameInputManager::IsPlaying())
        player.TriggerEnter(*prompt);
}

static bool IsBoy(const Stroller& somebody)
{
    const auto& wear = somebody.object->GetComponent<PersonView>()->GetLook().wear;
    // Decided by clothes alone: one piece whose name ends in "skirt" is enough for no.
    return std::ranges::none_of(wear, [](const std::string& clothes) { return clothes.ends_with("skirt"); });
}

void NameCaller::CallBudi()
{
    secondsToWait = secondsToLook;
    for (Stroller* somebody : Stroller::GetRunning())
        if (somebody && IsBoy(*somebody))
            StartRoutine(Answer(somebody));
    CallLater(this, secondsToLook, [] { PopupTextManager::Instance()->Tell("budi-reads"); });
}

/// He stops and looks at her.
Routine NameCaller::Answer(Stroller* boy)
{
    const Ref<SceneObject> person = boy->object;
    auto& movement = *boy->object->GetComponent<NpcMovement>();
    auto& company = *boy->object->GetComponent<Sociable>();
    co_await Seconds(Chance::Number(0.1f, 0.6f));  // they do not all think alike
    // The words stand for 2.5 - 0.8 = 1.7 seconds, so they are gone before he turns away.
    Saying::Shout(*person, "<text=" + answer + ">", secondsToLook - 0.8f);
    Audio::PlayAt(Chance::OneOf(voices), person->GetPosition());
    // He must neither walk on nor start a chat while he looks at her. Both settings are undone at
    // the end, and have to be, or he would stay like that.
    movement.isWaiting = true;
    company.SetEnabled(false);
    // Counted from after his delay, so the boys finish between 2.6 and 3.1 seconds after the call.
    const double end = Time::Now() + secondsToLook;
    co_await Until(
        [&, end]
        {
            // Asked again at each check, so he keeps facing her while she moves. Whoever sits
            // stays as he sits.
            if (!movement.IsSitting())
                movement.TurnTo(PlayerScript::Instance()->object->GetPosition() - person->GetPosition());
            return Time::Now() >= end;
        });
    company.SetEnabled(true);
    movement.isWaiting = false;
}

void NameCaller::CallSiti()
{
    for (Stroller* somebody : Stroller::GetRunning())
        if (somebody && !IsBoy(*somebody))
            somebody->LookIn(gate->ToWorld({Chance::Number(-2, 2), 0, Chance::Number(1.2f, 3)}));
}
