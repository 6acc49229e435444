/*
 * Each late frame puts the board back home, measures it there, looks for the smallest shift round
 * the head that is free, and glides towards that. Positions are shares of the picture, with y
 * going up, and z is the distance ahead of the camera. The boards work on each other through area
 * and ahead: each publishes where it is going, and nearer ones read it to keep clear. Both must
 * therefore be set before FindWay compares them.
 */
#include "game/ui/widgets/StaysInSight.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/pieces/Plate.h"
#include "game/core/Layer.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/screens/GameUIScreensManager.h"

#include <algorithm>
#include <cmath>

using namespace glm;

DESCRIBE(StaysInSight) { FIELDS(aboveFace); }

/// Whether something that is read or pressed lies there. The corners are shares of the picture.
static bool IsCoveredBy(const SceneObject& screen, vec2 low, vec2 high)
{
    const Canvas& canvas = *screen.GetComponent<Canvas>();
    const auto isThere = [&](const ShownElement& part)
    {
        Element* const element = part.element.Get();
        const vec2 from = vec2(part.rect.x, part.rect.y) / canvas.size;
        const vec2 to = from + vec2(part.rect.width, part.rect.height) / canvas.size;
        // Elements count y from the top and the picture from the bottom, so the bounds are
        // flipped: 0.7 to 0.8 in the picture is 0.2 to 0.3 here. Only plates and controls that are
        // running count, so mere decoration does not push a board away.
        return from.x < high.x && to.x > low.x && from.y < 1 - low.y && to.y > 1 - high.y && element
               && element->IsRunning() && (dynamic_cast<Plate*>(element) || element->AsControl());
    };
    return std::ranges::any_of(canvas.GetShown(), isThere);
}

static bool IsFree(vec2 place, vec2 reach)
{
    constexpr float margin = 0.02f;
    const vec2 low = place - reach - margin, high = place + reach + margin;
    if (low.x < 0 || high.x > 1 || high.y > 1)
        return false;
    // Without a manager there is no display to ask for, so only the popups are tested then.
    const bool hasDisplay = GameUIScreensManager::HasInstance();
    return !(hasDisplay && IsCoveredBy(*GameUIScreensManager::Instance()->hudPanel, low, high))
           && !IsCoveredBy(*PopupTextManager::Instance()->object, low, high);
}

/// Past walls, furniture and whoever stands about.
static bool IsSeen(vec3 face, const Camera& eyes)
{
    constexpr float ownReach = 0.4f;  // metres, of whoever has that face
    const vec3 from = eyes.object->GetPosition();
    // The ray ends short of the face, or the person's own body could count as an obstacle: for a
    // face 5 metres away it goes 4.6.
    return !Physics::CastRay(from, face - from, distance(from, face) - ownReach, solidLayers);
}

void StaysInSight::OnLateFrame()
{
    // Everything below is measured from home. Without this, the shift of the last frame would be
    // counted again.
    object->SetLocalPosition(home);
    // The default has low at 1 and high at 0, which only an area larger than the picture could
    // overlap. So a board that returns early below is in nobody's way.
    area = {};
    const Camera* const eyes = Camera::GetActive();
    const vec3 board = eyes ? eyes->ToPicture(object->GetPosition()) : vec3(0);
    auto& canvas = *object->GetComponent<Canvas>();
    // Without a camera z is 0, so this also guarantees that eyes is not null from here on.
    if (board.z <= 0 || canvas.GetVisibility() <= 0)
        return;
    canvas.isInFront = IsSeen(object->GetPosition() - vec3(0, aboveFace, 0), *eyes);
    ahead = board.z;
    FindArea(*eyes);
    const vec2 goal = FindWay(*eyes);
    // The goal is published and not the eased way, so that others avoid the place where this board
    // will come to rest.
    area = {area.low + goal, area.high + goal};
    constexpr float speed = 12;  // shares of the rest, a second
    // At 0.02 seconds a frame it covers 24 percent of the rest. The cap keeps a frame longer than
    // a twelfth of a second from overshooting.
    way += (goal - way) * std::min(speed * Time::Delta(), 1.0f);
    object->SetPosition(eyes->ToWorld(board + vec3(way, 0)));
}

/// At home.
void StaysInSight::FindArea(const Camera& eyes)
{
    const auto& canvas = *object->GetComponent<Canvas>();
    // The bounds start inside out, so the first part sets both of them. If there is none, corner
    // stays beyond end, which the test below notices.
    vec2 corner = canvas.size, end(0);
    for (const ShownElement& part : canvas.GetShown())
    {
        const ScreenPainter::Rect rect = canvas.GetPlace(part);
        corner = min(corner, vec2(rect.x, rect.y));
        end = max(end, vec2(rect.x + rect.width, rect.y + rect.height));
    }
    if (corner.x > end.x)
        return;  // it is empty
    const mat4 place = canvas.GetBoardPlace();
    // On the board y goes down, so its left end at end.y is the lower left in the picture, which
    // is low.
    area = {eyes.ToPicture(place * vec4(corner.x, end.y, 0, 1)), eyes.ToPicture(place * vec4(end.x, corner.y, 0, 1))};
}

/// By a board farther away, which this one would hide.
bool StaysInSight::IsTaken(vec2 found) const
{
    const vec2 low = area.low + found, high = area.high + found;
    const auto isThere = [&](const StaysInSight* other)
    {
        // Only the nearer of two boards gives way, so they do not dodge each other in turn. The
        // strict comparison also leaves out this board itself.
        return other && other->ahead > ahead && all(lessThan(low, other->area.high))
               && all(greaterThan(high, other->area.low));
    };
    return std::ranges::any_of(GetRunning(), isThere);
}

vec2 StaysInSight::FindWay(const Camera& eyes) const
{
    const vec3 board = eyes.ToPicture(object->GetPosition());
    const vec3 face = eyes.ToPicture(object->GetPosition() - vec3(0, aboveFace, 0));
    const bool isFaceInSight =
        face.z > 0 && all(greaterThan(vec2(face), vec2(0))) && all(lessThan(vec2(face), vec2(1)));
    if (!isFaceInSight)
        return vec2(0);

    const auto& canvas = *object->GetComponent<Canvas>();
    // From the middle of the board to its upper right corner: half its size in the picture.
    const vec2 reach = vec2(eyes.ToPicture(canvas.GetBoardPlace() * vec4(canvas.size.x, 0, 0, 1))) - vec2(board);
    constexpr float halfHead = 0.22f;  // metres
    const vec3 ear = object->GetPosition() + eyes.object->GetRotation() * vec3(halfHead, 0, 0);
    // Half a board and half a head, so that at 90 degrees the board is level with the face and
    // just beside it. At 0 degrees goRound gives no shift at all.
    const float aside = reach.x + eyes.ToPicture(ear).x - board.x, up = board.y - face.y;
    const auto goRound = [&](float angle)
    { return vec2(aside * std::sin(radians(angle)), up * (std::cos(radians(angle)) - 1)); };
    const bool isOnItsWay = std::abs(way.x) > 0.001f;
    // A board that is already aside keeps trying that side first. Otherwise it could swing across
    // the head from one frame to the next.
    const float side = (isOnItsWay ? way.x : board.x - 0.5f) < 0 ? -1 : 1;  // at first away from the middle
    // Whoever turns to the player would else have it before the faces of those behind them.
    const bool goesRoundOthers = dot(object->GetForward(), eyes.object->GetForward()) > 0;
    constexpr float farthest = 100;
    // Small angles come first, so the board leaves home no farther than it must: 0, then 5 to the
    // preferred side, 5 to the other, and so on up to 95.
    for (float angle = 0; angle < farthest; angle += 5)
        for (const vec2 found : {goRound(side * angle), goRound(-side * angle)})
            if (IsFree(vec2(board) + found, reach) && !(goesRoundOthers && IsTaken(found)))
                return found;
    // Nothing was free, so it takes the last place untested.
    return goRound(side * farthest);
}
