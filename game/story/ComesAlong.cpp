/*
 * Makes somebody follow the player from Come until Stay. In each frame of play the distance to her
 * decides whether he stands beside her, walks after her or has lost her, and the three flags
 * remember which it was. The navigation agent is enabled only while he walks.
 */
#include "game/story/ComesAlong.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/Saying.h"
#include "game/ui/localisation/LanguageLibraryManager.h"

DESCRIBE(ComesAlong)
{
    FIELDS(speed, losesHerBeyond, callsOut, onReached);
    OPERATION(Come);
    OPERATION(Stay);
}

void ComesAlong::OnCreated()
{
    agent = object->GetComponent<NavAgent>();
    animator = object->GetComponent<Animator>();
}

void ComesAlong::Come()
{
    isComing = true;
    // Forgetting that he was with her makes onReached fire again, even if he is already beside
    // her.
    isWithHer = isLost = false;
}

void ComesAlong::Stay()
{
    if (isComing)
        Stand();
    isComing = false;
}

void ComesAlong::OnFrame()
{
    if (!isComing)
        return;
    if (!GameInputManager::IsPlaying())
        return Stand();
    constexpr float near = 1.5f, tooFar = 2.2f;
    const float distance = PlayerScript::Instance()->GetDistanceTo(object->GetPosition());
    // Two limits keep him from starting and stopping all the time: at 1.8 metres he stays if he
    // was with her, but keeps walking if he is still on his way.
    if (distance > (isWithHer ? tooFar : near))
        return GoToPlayer(distance);
    Stand();
    isLost = false;
    if (!isWithHer)
    {
        isWithHer = true;
        onReached.Raise();
    }
}

void ComesAlong::GoToPlayer(float distance)
{
    if (losesHerBeyond > 0 && distance > losesHerBeyond)
        return LosePlayer();
    // Being back within losesHerBeyond is not enough: he waits until OnFrame finds her close, or
    // until Come is called again.
    if (isLost)
        return;
    isWithHer = false;
    agent->SetEnabled(true);
    agent->speed = speed;
    agent->SetDestination(PlayerScript::Instance()->object->GetPosition());
    constexpr float fastestWalk = 3;
    animator->Set("MoveState", speed > fastestWalk ? 1 : 0.5f);
}

void ComesAlong::Stand()
{
    agent->SetEnabled(false);
    animator->Set("MoveState", 0);
}

void ComesAlong::LosePlayer()
{
    // OnFrame gets here in every frame while she is too far away, but he should call out once.
    if (isLost)
        return;
    isLost = true;
    Stand();
    constexpr float seconds = 4;
    object->GetComponent<AudioSource>()->Play();
    Saying::Shout(*object, LanguageLibraryManager::GetText(callsOut), seconds);
}
