#include "game/inventory/ObjectPlacer.h"

#include "engine/models/ModelView.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/time/Time.h"
#include "game/core/Layer.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/ItemPropertiesHolder.h"
#include "game/inventory/Likeness.h"
#include "game/npcs/Seat.h"

#include <algorithm>

using glm::vec3;

DESCRIBE(ObjectPlacer)
{
    FIELDS(maxPlaceDistance, continuousRotationSpeed, faceMeOnPickupUntilManualRotate, faceMeOnlyOnPickup,
           resetRotationAfterPlace, OnGhostObjectCreation, OnGhostObjectDestroy, OnGhostObjectPlace);
}

void ObjectPlacer::OnCreated() { eyes = object->GetComponentInParents<Camera>(); }

void ObjectPlacer::ShowGhostOf(PickablesScript* newThing)
{
    if (thing == Ref(newThing) && (ghost || !newThing))  // one may have gone with its scene
        return;
    if (ghost)
        OnGhostObjectDestroy.Raise();
    World::Destroy(ghost.Get());
    thing = newThing;
    ghost = nullptr;
    surface = {};
    canPlace = false;
    if (!newThing || !newThing->itemToPlace->GetTemplate())
        return;
    const BuildItem& item = *newThing->itemToPlace;
    ghost = AddLikeness(*item.GetTemplate(), GetPropertiesOf(*newThing->object), Layer::Ghost);
    Paint(false);
    SetFacesPlacer(faceMeOnPickupUntilManualRotate);
    if (resetRotationAfterPlace)
        placementYaw = 0;
    OnGhostObjectCreation.Raise();
}

void ObjectPlacer::SetFacesPlacer(bool faces)
{
    faceMeOnPickupUntilManualRotate = faces;
    isFacingPlacer = (faces || faceMeOnlyOnPickup) && thing && !thing->itemToPlace->isWallObject;
}

void ObjectPlacer::OnLateFrame()
{
    if (!ghost || !thing)
        return;
    surface = FindSurface();
    ghost->SetActive(IsOnSurface());
    if (surface && isFacingPlacer)
    {
        Face();
        isFacingPlacer = faceMeOnPickupUntilManualRotate;
    }
    canPlace = surface && FindRoom();
    if (isGreen != canPlace)
        Paint(canPlace);
}

/// A floor goes on to most sides, where a table ends; and unlike a roof, the player sees it from above.
bool ObjectPlacer::IsFloor(vec3 place) const
{
    constexpr float beside = 0.9f, knee = 0.45f;
    constexpr int sides = 8, mostEnds = 5;  // as in a corner
    if (place.y > eyes->object->GetPosition().y)
        return false;
    int ends = 0;
    for (int side = 0; side < sides; ++side)
    {
        const vec3 way = RotationOf({0, 360.0f * static_cast<float>(side) / sides, 0}) * vec3(0, 0, beside);
        ends += !Physics::CastRay(place + way + vec3(0, knee, 0), {0, -1, 0}, 2 * knee, solidLayers);
    }
    return ends <= mostEnds;
}

bool ObjectPlacer::Suits(const Hit& hit) const
{
    const BuildItem& item = *thing->itemToPlace;
    const float up = hit.normal.y;
    const bool isFurniture = hit.object->layer == Layer::Pickable;
    if (up > 0.9f)
    {
        const bool isTable = isFurniture || !IsFloor(hit.point);
        return !item.isCeilingObject && !(isTable ? item.notPlaceableOnTable : item.isWallObject);
    }
    const bool isWall = std::abs(up) < 0.3f, isCeiling = up < -0.7f;
    return !isFurniture && ((isWall && item.isWallObject) || (isCeiling && item.isCeilingObject));
}

/// The first one that she sees. What stands comes down to the floor there, or in front of what is in its way.
std::optional<ObjectPlacer::Surface> ObjectPlacer::FindSurface() const
{
    const vec3 from = eyes->object->GetPosition(), forward = eyes->GetDirection(aim);
    const auto seen = Physics::CastRay(from, forward, maxPlaceDistance, solidLayers);
    if (seen && Suits(*seen))
        return Surface{seen->point, seen->normal};
    if (thing->itemToPlace->Hangs())
        return {};
    constexpr float before = 0.05f, step = 0.25f, deepest = 5;
    for (float way = seen ? seen->distance - before : maxPlaceDistance; way > 0; way -= step)
        for (const Hit& hit : Physics::CastRayThrough(from + forward * way, {0, -1, 0}, deepest, solidLayers))
            if (Suits(hit))
                return Surface{hit.point, hit.normal};
    return {};
}

glm::quat ObjectPlacer::GetTurn() const
{
    const vec3 up(0, 1, 0), normal = surface->normal;
    if (thing->itemToPlace->isWallObject)  // its back touches the wall
    {
        const float pitch = -std::atan2(normal.y, glm::length(glm::vec2(normal.x, normal.z)));
        return RotationOf({glm::degrees(pitch), GetHeading(normal), placementYaw});
    }
    const glm::quat turn = RotationOf({0, placementYaw, 0});
    return thing->itemToPlace->isCeilingObject ? turn : glm::quat(up, normal) * turn;
}

static bool IsSeating(const SceneObject& thing) { return thing.GetComponentInChildren<Seat>(/*alsoInactive*/ true); }

/// Towards the player, but a chair or a bench beside a table towards that.
void ObjectPlacer::Face()
{
    const auto turnTo = [this](vec3 faced) { placementYaw = GetHeading(faced - ghost->GetPosition()); };
    ghost->SetPosition(surface->point);
    turnTo(eyes->object->GetPosition());
    if (!IsSeating(*thing->object))
        return;
    FindRoom();
    if (const auto edge = FindTableEdge())
        turnTo(*edge);
}

/// The nearest one to the ghost's lap.
std::optional<vec3> ObjectPlacer::FindTableEdge() const
{
    constexpr float lap = 0.5f, reach = 0.75f, lowestTable = 0.4f, highestTable = 0.8f;
    const vec3 place = ghost->GetPosition() + vec3(0, lap, 0);
    std::optional<vec3> nearest;
    for (const Collider* near : Physics::FindInBall(place, reach, Layers({Layer::Pickable})))
    {
        const float height = near->GetBounds().high.y - ghost->GetPosition().y;
        const bool isTable = !IsSeating(*near->object) && height > lowestTable && height < highestTable;
        const vec3 edge = near->GetClosestPoint(place);
        if (isTable && (!nearest || glm::distance(edge, place) < glm::distance(*nearest, place)))
            nearest = edge;
    }
    return nearest;
}

/// Where she looks, or as near to it as there is room, towards her: furniture comes to stand against walls and tables.
bool ObjectPlacer::FindRoom()
{
    constexpr float farthest = 1.5f, step = 0.15f, exact = 0.002f;
    ghost->SetRotation(GetTurn());
    const vec3 ahead = eyes->object->GetForward() * vec3(1, 0, 1);
    const vec3 back = glm::length(ahead) > 0 ? -glm::normalize(ahead) : vec3(0);
    const auto fits = [&](float way) { return FitsAt(surface->point + back * way); };

    float way = 0;
    while (!fits(way))
    {
        way += step;
        if (thing->itemToPlace->Hangs() || way > farthest)
        {
            ghost->SetPosition(surface->point);
            return false;
        }
    }
    for (float less = step / 2; way > 0 && less > exact; less /= 2)
        if (fits(way - less))
            way -= less;
    fits(way);  // the last one that was tried may have been too far
    return !Touches(Layers({Layer::Character, Layer::Player}));
}

/// Puts the ghost there.
bool ObjectPlacer::FitsAt(vec3 place)
{
    constexpr float unevenness = 0.1f;
    const float gap = thing->itemToPlace->isCeilingObject ? 0.12f : 0.02f;  // roofs slope
    const vec3 normal = surface->normal;
    const auto ground = Physics::CastRay(place + normal * unevenness, -normal, 2 * unevenness, solidLayers);
    if (!ground)
        return false;
    ghost->SetPosition(ground->point + normal * gap);  // else it would touch what it stands on
    const bool isFree = !Touches(solidLayers);
    ghost->SetPosition(ground->point);
    return isFree;
}

bool ObjectPlacer::Touches(LayerMask layers) const
{
    return std::ranges::any_of(ghost->GetComponentsInChildren<Collider>(), [&](const Collider* collider)
                               { return !Physics::FindInTrigger(*collider, layers).empty(); });
}

void ObjectPlacer::Paint(bool isGreenNow)
{
    isGreen = isGreenNow;
    for (ModelView* view : ghost->GetComponentsInChildren<ModelView>(/*alsoInactive*/ true))
    {
        view->SetOpacity(0.7f);
        view->SetTint(isGreen ? Color{0.35f, 0.95f, 0.45f, 0.55f} : Color{1, 0.2f, 0.15f, 0.65f});
    }
}

void ObjectPlacer::SnapRotate()
{
    isFacingPlacer = false;
    placementYaw = 90 * (std::floor(placementYaw / 90) + 1);
}

void ObjectPlacer::TryAddRotation(bool isPositive)
{
    isFacingPlacer = false;
    placementYaw += (isPositive ? 1 : -1) * continuousRotationSpeed * Time::Delta();
}
