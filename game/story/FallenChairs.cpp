/*
 * Tips over the chairs nearest to this object, and later leads the player to each fallen one until
 * none is left. No list is kept between the two: the placed chairs are searched in each frame and
 * judged by their tilt, so one that fell for another reason counts too. At the end the quest gets
 * its progress, and the cat jumps onto the last chair.
 */
#include "game/story/FallenChairs.h"

#include "engine/physics/Body.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tween.h"
#include "game/canteen/ChairPickableScript.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/npcs/Seat.h"
#include "game/quests/GuideArrow.h"
#include "game/quests/QuestManager.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using glm::vec3;

DESCRIBE(FallenChairs)
{
    FIELDS(amount, cat, arrow);
    OPERATION(TipOver);
    OPERATION(AwaitHelp);
}

static std::vector<ChairPickableScript*> FindChairs()
{
    return PlacedObjectStorage::Instance()->object->GetComponentsInChildren<ChairPickableScript>();
}

// The height of the turned up vector is the cosine of the tilt: 0.9 allows about 26 degrees, while
// a chair tipped by 80 has 0.17.
static bool Stands(const SceneObject& chair) { return (chair.GetRotation() * vec3(0, 1, 0)).y > 0.9f; }

static SceneObject* FindFallen()
{
    for (const ChairPickableScript* chair : FindChairs())
        if (!Stands(*chair->object))
            return chair->object;
    return nullptr;
}

void FallenChairs::TipOver()
{
    std::vector<ChairPickableScript*> chairs = FindChairs();
    const auto distance = [this](const ChairPickableScript* chair)
    { return glm::distance(chair->object->GetPosition(), object->GetPosition()); };
    std::ranges::sort(chairs, {}, distance);
    // If there are fewer chairs than amount, all of them fall.
    chairs.resize(std::min<std::size_t>(chairs.size(), amount));
    for (const ChairPickableScript* chair : chairs)
    {
        constexpr vec3 ontoItsBack{-80, 0, 0}, overFloor{0, 0.3f, 0};
        // Physics has to take over the chair, or it would hang in the air as it is placed here. It
        // is lifted first, so that turning it doesn't push it into the floor.
        chair->object->GetComponent<Body>()->SetKinematic(false);
        chair->object->SetPosition(chair->object->GetPosition() + overFloor);
        chair->object->SetRotation(chair->object->GetRotation() * RotationOf(ontoItsBack));
    }
    AudioManager::Instance()->PlaySFXAtPoint("Crash", object->GetPosition());
}

void FallenChairs::AwaitHelp(const QuestID& quest) { StartRoutine(LeadToEach(quest)); }

// The quest is taken by value, because the routine runs on after the caller's reference may be
// gone.
Routine FallenChairs::LeadToEach(QuestID quest)
{
    const PickupPlaceScript& hand = *PlayerScript::Instance()->pickupScript;
    Ref<SceneObject> last;
    while (!QuestManager::Instance()->IsCompletedQuestClaimed(quest))
    {
        // A chair in her hands may be upright and so no longer counts as fallen. The last one is
        // remembered for that, and the loop ends only when she has let go of it. If none lay there
        // from the start, it ends at once.
        if (SceneObject* const fallen = FindFallen())
            last = fallen;
        else if (!last || !hand.Holds(*last))
            break;
        // While she carries the chair, the arrow leads to this object, and otherwise to the chair.
        arrow->PointAt(hand.Holds(*last) ? object : last.Get());
        co_await NextFrame();
    }
    if (last && last->IsActive())
        StartRoutine(LetCatSleepOn(last));
    QuestManager::Instance()->AddQuestProgress(quest, 1);
}

static void Jump(SceneObject& cat, vec3 to, glm::quat rotation)
{
    constexpr float seconds = 0.6f;
    const auto step = [&cat, from = cat.GetPosition(), to](float share)
    {
        constexpr float height = 0.45f;
        // The arc is zero at both ends and 0.45 high halfway, so the cat lands exactly on its
        // goal.
        const vec3 arc(0, height * std::sin(share * std::numbers::pi_v<float>), 0);
        cat.SetPosition(glm::mix(from, to, share) + arc);
    };
    Tweens::Run(&cat, {.seconds = seconds}, step);
    TurnTo(&cat, rotation, {.seconds = seconds});
}

/// Until it is moved, or somebody wants to sit there.
Routine FallenChairs::LetCatSleepOn(Ref<SceneObject> chair)
{
    const Seat* const seat = chair->GetComponentInChildren<Seat>();
    if (!cat || !seat)
        co_return;
    // Noted before the jump, as the way back needs them.
    const vec3 home = cat->GetPosition();
    const glm::quat homeRotation = cat->GetRotation();
    Jump(*cat, seat->object->GetPosition() + vec3(0, seat->height, 0), seat->object->GetRotation());
    AudioManager::Instance()->PlaySFXAtPoint("cat", seat->object->GetPosition());
    const unsigned moves = chair->GetMoves();
    // The chair is checked first, because the seat belongs to it and must not be asked once it is
    // gone. Comparing the count of moves also notices a chair that was put back in the same place.
    co_await Until([&] { return !chair || chair->GetMoves() != moves || !seat->IsFree(); });
    Jump(*cat, home, homeRotation);
}
