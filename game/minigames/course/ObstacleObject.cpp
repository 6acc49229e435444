/*
 * Flags, the goal and the pit report the player's touch to the course above them, which remembers
 * how far she has come and sets her back there after a fall. The callback OnReachDestination
 * doubles as the sign that somebody is running: while it is empty, flags and falls do nothing.
 */
#include "game/minigames/course/ObstacleObject.h"

#include "engine/audio/Audio.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/quests/dialogue/StoryFade.h"

#include <algorithm>

DESCRIBE(ObstacleObject) { FIELDS(splash, splashSound, flagSound); }
DESCRIBE(ObstacleFlag) {}
DESCRIBE(ObstacleDestination) {}
DESCRIBE(ObstaclePit) {}

void ObstacleObject::OnCreated()
{
    // A flag's index in this list is its rank, so the children have to be found in the order of
    // the way.
    for (const ObstacleFlag* flag : object->GetComponentsInChildren<ObstacleFlag>())
        flags.push_back(flag->object);
}

void ObstacleObject::ReachFlag(const SceneObject& flag)
{
    const std::size_t reached = std::ranges::find(flags, &flag) - flags.begin();
    // Progress only goes forward: after the flag at index 3, touching the one at 2 changes
    // nothing. The flag at index 0 stays silent, as lastFlag starts there.
    if (!OnReachDestination || reached <= lastFlag)
        return;
    lastFlag = reached;
    Audio::PlayAt(flagSound, flag.GetPosition());
}

void ObstacleObject::ReachDestination() { OnReachDestination(); }

void ObstacleObject::FallOff()
{
    if (!OnReachDestination)
        return;
    const glm::vec3 place = PlayerScript::Instance()->object->GetPosition();
    Audio::PlayAt(splashSound, place);
    splash->SetPosition(place);
    splash->SetActive(true);
    // She is moved at the darkest moment, so that nobody sees the jump.
    ChangeInTheDark({this, &ObstacleObject::PutPlayerAtFlag}, /*toBlack*/ 0.3f, /*toClear*/ 0.3f);
}

void ObstacleObject::PutPlayerAtFlag()
{
    const SceneObject& flag = *flags[lastFlag];
    PlayerScript::Instance()->TeleportPlayer(flag);
}

static ObstacleObject* FindCourseOf(const Component& part, const Collider& other)
{
    return Player::Is(*other.object) ? part.object->GetComponentInParents<ObstacleObject>() : nullptr;
}

void ObstacleFlag::OnTriggerEnter(Collider& other)
{
    if (auto* const course = FindCourseOf(*this, other))
        course->ReachFlag(*object);
}

void ObstacleDestination::OnTriggerEnter(Collider& other)
{
    if (auto* const course = FindCourseOf(*this, other))
        course->ReachDestination();
}

void ObstaclePit::OnTriggerEnter(Collider& other)
{
    if (auto* const course = FindCourseOf(*this, other))
        course->FallOff();
}
