#include "game/inventory/NeedsRoom.h"

#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ModelCollider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/GameManager.h"
#include "game/core/Layer.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/npcs/Seat.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <vector>

using glm::vec3;

DESCRIBE(NeedsRoom) {}

/// By a guest, who can eat in peace. Whoever else sits there gets up.
static bool IsTaken(const SceneObject& thing)
{
    return std::ranges::any_of(thing.GetComponentsInChildren<Seat>(), [](const Seat* seat)
                               { return !seat->isForEverybody && seat->IsSafe() && !seat->IsFree(); });
}

static Bounds GetSize(const SceneObject& thing)
{
    Bounds size{vec3(1e6f), vec3(-1e6f)};
    for (const Collider* part : thing.GetComponentsInChildren<Collider>())
    {
        const Bounds bounds = part->GetBounds();
        size = {glm::min(size.low, bounds.low), glm::max(size.high, bounds.high)};
    }
    return size;
}

static bool StandsOn(const PickablesScript& thing, const SceneObject& furniture)
{
    constexpr float lowestSeat = 0.1f;
    const auto [low, high] = GetSize(furniture);
    const vec3 place = thing.object->GetPosition();
    const bool isOver = place.x > low.x && place.x < high.x && place.z > low.z && place.z < high.z;
    return isOver && GetSize(*thing.object).low.y > low.y + lowestSeat && !thing.itemToPlace->Hangs();
}

/// With all that stands on it.
static void MoveTo(vec3 place, SceneObject& furniture)
{
    std::vector<PickablesScript*> things = PlacedObjectStorage::Instance()->GetThings();
    std::erase_if(things, [&furniture](const PickablesScript* thing)
                  { return thing->object != &furniture && !StandsOn(*thing, furniture); });
    const vec3 way = place - furniture.GetPosition();
    for (const PickablesScript* thing : things)
    {
        for (Seat* seat : thing->object->GetComponentsInChildren<Seat>())
            seat->Take(nullptr);
        thing->object->SetPosition(thing->object->GetPosition() + way);
    }
}

/// On the floor, with nothing and nobody there.
static bool Fits(const SceneObject& thing, vec3 floor)
{
    constexpr float gap = 0.05f;
    const Bounds size = GetSize(thing);
    const vec3 sides = size.high - size.low;
    const float radius = std::hypot(sides.x, sides.z) / 2;
    const vec3 low = floor + vec3(0, radius + gap, 0),
               high = floor + vec3(0, std::max(radius + gap, sides.y - radius), 0);
    constexpr LayerMask everything = Layers({Layer::Default, Layer::Pickable, Layer::Character, Layer::Player});
    return std::ranges::all_of(Physics::FindInCapsule({low, high, radius}, everything),
                               [&thing](const Collider* near) { return near->object->IsPartOf(thing); });
}

/// Beside them or behind their back: one comes to them from the front.
static void MoveAside(SceneObject& thing, const SceneObject& newcomer)
{
    constexpr float step = 0.25f, farthest = 3, above = 0.3f;
    for (float way = step; way <= farthest; way += step)
        for (const float turn : {180, 150, 210, 120, 240, 90, 270})
        {
            const vec3 there =
                newcomer.GetPosition() + RotationOf({0, newcomer.GetAngles().y + turn, 0}) * vec3(0, 0, way);
            const auto beside = Navigation::FindNearest(there, step);
            const auto floor = beside
                                   ? Physics::CastRay(*beside + vec3(0, above, 0), {0, -1, 0}, 2 * above, fixedLayers)
                                   : std::nullopt;
            if (floor && Fits(thing, floor->point))
                return MoveTo(floor->point, thing);
        }
}

/// Whoever only passes by walks round it.
void NeedsRoom::OnFrame()
{
    constexpr float atRest = 0.5f;  // seconds
    const vec3 now = object->GetPosition();
    if (now != place)
    {
        place = now;
        secondsThere = 0;
        hasRoom = false;
    }
    if (hasRoom || !GameManager::HasSceneLoaded())
        return;
    secondsThere += Time::Delta();
    if (secondsThere <= atRest)
        return;
    secondsThere = 0;
    hasRoom = !PlacedObjectStorage::HasInstance() || MakeRoom();
}

bool NeedsRoom::MakeRoom() const
{
    std::set<const PickablesScript*> inTheWay;
    for (const Collider* part : object->GetComponentsInChildren<Collider>())
        if (!part->isTrigger && !dynamic_cast<const ModelCollider*>(part))  // only what is convex finds others
            for (const Collider* near : Physics::FindInTrigger(*part, Layers({Layer::Pickable})))
                inTheWay.insert(near->object->GetComponentInParents<PickablesScript>());
    std::vector<PickablesScript*> things = PlacedObjectStorage::Instance()->GetThings();
    std::erase_if(things, [&inTheWay](const PickablesScript* thing)
                  { return !inTheWay.contains(thing) || thing->itemToPlace->Hangs(); });
    const auto goesWithAnother = [all = things](const PickablesScript* thing)
    {
        return std::ranges::any_of(all,
                                   [thing](const PickablesScript* other) { return StandsOn(*thing, *other->object); });
    };
    std::erase_if(things, goesWithAnother);
    bool isDone = true;
    for (const PickablesScript* thing : things)
        if (IsTaken(*thing->object))
            isDone = false;
        else
            MoveAside(*thing->object, *object);
    return isDone;
}
