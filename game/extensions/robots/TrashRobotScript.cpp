/*
 * Gives the robot litter to work on: FindWork picks a piece within reach, BeginWork takes it from
 * TrashManager and draws it to the mouth, and GoOnWorking counts the meal down before destroying
 * it. New litter prompts a search at once, and removal of the targeted piece clears targetedTrash,
 * which ends a walk that has lost its purpose.
 */
#include "game/extensions/robots/TrashRobotScript.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/extensions/TrashManager.h"
#include "game/interaction/PickablesScript.h"
#include "game/services/achievements/AchievementManager.h"

using glm::vec3;

DESCRIBE(TrashRobotScript)
{
    Robot::Describe(description);
    FIELDS(bite, achievements);
}

void TrashRobotScript::OnStarted()
{
    Robot::OnStarted();
    TrashManager::Instance()->OnTrashAdded.Add(this, &TrashRobotScript::LookForWork);
    TrashManager::Instance()->OnTrashRemoved.Add(this, &TrashRobotScript::OnTrashRemoved);
}

SceneObject* TrashRobotScript::FindWork()
{
    targetedTrash =
        TrashManager::Instance()->GetTrashGameobject([this](const SceneObject& trash) { return CanReach(trash); });
    return targetedTrash.Get();
}

/// The player may have been faster.
void TrashRobotScript::OnTrashRemoved(SceneObject* trash)
{
    if (targetedTrash.Get() == trash)
        targetedTrash = nullptr;
}

/// From the first bite on the litter is gone, whatever happens to the robot.
void TrashRobotScript::BeginWork()
{
    // The reference is taken first, since removing the piece may clear targetedTrash through
    // OnTrashRemoved. From then on meal keeps hold of it.
    SceneObject& trash = *targetedTrash;
    auto* const pickable = trash.GetComponent<PickablesScript>();
    facing = trash.GetPosition() - object->GetPosition();
    TrashManager::Instance()->RemoveTrashGameobject(trash);
    AchievementManager::Instance()->AddAchievementProgress(achievements, 1);  // but no deed of the player's

    // An actionSpeedBoost of 50 gives a pace of 1.5: the piece flies for 0.2 seconds and a clip of
    // 3 seconds is over in 2.
    const float pace = upgrade.GetPace();
    Animate("speedMult", pace);
    Animate("DisposeTrash", 1);
    pickable->SetHeld(true);
    trash.SetParent(bite.Get());
    MoveLocallyTo(&trash, vec3(0), {.seconds = 0.3f / pace, .ease = EaseType::easeInOutSine});
    meal = &trash;
    mealTime = animators.front()->GetClipLength("dispose") / pace;
}

bool TrashRobotScript::GoOnWorking()
{
    mealTime -= Time::Delta();
    if (mealTime > 0)
        return true;
    World::Destroy(meal.Get());
    return false;
}
