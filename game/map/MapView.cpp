/*
 * Shows the picture of the scene's map camera and turns pointer, finger, stick and key input into
 * moves of that camera or into a mark. Moves end in LookAt, which keeps the view within the
 * corners of the map, while ToWorld and Place convert between the control and the world. Zooming
 * goes through the slider: Zoom sets its value, and ZoomMap then changes the camera. OnEnabled
 * fetches the camera, and ZoomMap does nothing before that.
 */
#include "game/map/MapView.h"

#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/ui/pieces/Slider.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/travel/ChangeSceneTeleportManager.h"
#include "game/core/travel/OnTriggerChangeSceneTeleport.h"
#include "game/interaction/PlayerScript.h"
#include "game/map/MapMarkerScript.h"
#include "game/map/MapScreenScript.h"
#include "game/map/MapStuffSceneInstance.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/popups/UIUtilityManager.h"

#include <algorithm>

using namespace glm;

DESCRIBE(MapView)
{
    Control::Describe(description);
    FIELDS(centerToPlayerSpeed, afterZoomClickGraceDuration, zoomSlider, aim, playerSign, playerNose, ways,
           wayTemplate);
    OPERATION(ZoomMap);
    OPERATION(CenterToPlayer);
}

static const MapStuffSceneInstance& Stuff() { return *MapStuffSceneInstance::Instance(); }

static vec2 FromAbove(vec3 place) { return {place.x, place.z}; }
static vec2 GetPlayerPlace() { return FromAbove(PlayerScript::Instance()->object->GetPosition()); }

void MapView::OnEnabled()
{
    camera = Stuff().mapCamera;
    camera->object->SetActive(true);
    Stuff().mapMarker->OpenMapScreen();
    // Set directly as well, so that LookAt reckons with the widest view whatever the slider does
    // with its value.
    camera->orthographicSize = Stuff().camMaxZoom;
    zoomSlider->SetValue(0);
    LookAt(GetPlayerPlace());
    ShowWays();
}

void MapView::OnDisabled()
{
    // Goes first, since the glide calls LookAt, which needs the camera.
    Tweens::Cancel(glide);
    if (!camera)  // the scene is going
        return;
    camera->object->SetActive(false);
    Stuff().mapMarker->CloseMapScreen();
}

// orthographicSize is half the height seen. At 30, a view of 800 by 400 pixels reaches 60 metres
// sideways and 30 up.
vec2 MapView::GetReach() const { return vec2(GetSize().x / GetSize().y, 1) * camera->orthographicSize; }

vec3 MapView::ToWorld(vec2 pixel) const
{
    const vec2 share = vec2(object->ToLocal(vec3(pixel, 0))) / GetSize() + pivot;
    return camera->ToWorld({share, camera->object->GetPosition().y});
}

void MapView::LookAt(vec2 place)
{
    // Kept as it was asked for, before the limits, so that ZoomMap can come back to it. With
    // corners at 0 and 100 and a reach of 30, a wish for 10 shows 30; once the reach is 10, it
    // shows 10. With a reach of 60 the limits cross, 60 and 40, and the middle, 50, is taken.
    wishedPlace = place;
    const vec2 low = FromAbove(Stuff().boundaryKiriBawah->GetPosition()) + GetReach();
    const vec2 high = FromAbove(Stuff().boundaryKananAtas->GetPosition()) - GetReach();
    for (int axis = 0; axis < 2; ++axis)
        place[axis] = low[axis] < high[axis] ? std::clamp(place[axis], low[axis], high[axis])
                                             : (low[axis] + high[axis]) / 2;  // all of it is seen
    camera->object->SetPosition({place.x, camera->object->GetPosition().y, place.y});
}

void MapView::Move(vec2 metres)
{
    Tweens::Cancel(glide);
    // Starts from where the camera is and not from wishedPlace, so pushes against the edge do not
    // add up.
    LookAt(FromAbove(camera->object->GetPosition()) + metres);
}

void MapView::ZoomMap(float nearness)
{
    if (!camera)
        return;
    // Equal steps of the slider change the size by equal factors: between 30 and 10, halfway gives
    // 30 * (1/3)^0.5, about 17.3.
    camera->orthographicSize = Stuff().camMaxZoom * std::pow(Stuff().camMinZoom / Stuff().camMaxZoom, nearness);
    Tweens::Cancel(glide);
    LookAt(wishedPlace);
}

void MapView::Zoom(float factor, vec2 pixel)
{
    const vec3 before = ToWorld(pixel);
    const float size = std::clamp(camera->orthographicSize * factor, Stuff().camMinZoom, Stuff().camMaxZoom);
    // The inverse of the formula in ZoomMap; the clamp keeps the result between 0 and 1. The
    // slider must pass its value on to ZoomMap at once, because the next line measures how far the
    // point under the pixel has slipped and moves the view back by that.
    zoomSlider->SetValue(std::log(size / Stuff().camMaxZoom) / std::log(Stuff().camMinZoom / Stuff().camMaxZoom));
    Move(FromAbove(before - ToWorld(pixel)));
}

void MapView::CenterToPlayer()
{
    // Both are fixed at the start, so the glide ends where the player stood then. A way of 80
    // metres at 40 a second takes 2 seconds.
    const vec2 from = FromAbove(camera->object->GetPosition()), way = GetPlayerPlace() - from;
    Tweens::Cancel(glide);
    glide = Tweens::Run(
        this, {.seconds = length(way) / centerToPlayerSpeed, .ease = EaseType::easeInOutQuad, .isRealTime = true},
        [this, from, way](float share) { LookAt(from + way * share); });
}

void MapView::OnFrame()
{
    TakeFingers();
    TakeSticks();
}

void MapView::TakeFingers()
{
    const std::vector<Finger>& fingers = Input::GetFingers();
    // Reset in each frame, so the first frame of a pinch only measures and cannot jump. If the
    // fingers then go from 200 to 250 pixels apart, the factor is 0.8 and the view comes nearer.
    const float before = std::exchange(fingersApart, 0.0f);
    if (fingers.size() != 2)
        return;
    fingersApart = distance(fingers[0].place, fingers[1].place);
    pinchEnded = Time::RealNow();
    if (before > 0 && fingersApart > 0)
        Zoom(before / fingersApart, (fingers[0].place + fingers[1].place) * 0.5f);
}

void MapView::TakeSticks()
{
    if (Input::GetLastDevice() != InputDevice::Gamepad)
        return;
    constexpr float speed = 1.2f, zoomSpeed = 1.5f;  // a second: heights of half the picture, and how many times
    if (const vec2 way = Input::GetDirection("Controller Look"); way != vec2(0))
        Move(way * (camera->orthographicSize * speed * Time::RealDelta()));
    // The exponential makes the zoom over a second the same at any frame rate.
    if (const float nearer = Input::GetValue("Investigate Zoom"); nearer != 0)
        Zoom(std::exp(-nearer * zoomSpeed * Time::RealDelta()), vec2(object->GetPosition()));
}

bool MapView::TakeStep(ivec2 way)
{
    constexpr float share = 0.25f;
    const vec3 before = camera->object->GetPosition();
    Move(vec2(way.x, -way.y) * (camera->orthographicSize * share));
    // At the edge LookAt holds the camera still, and the false lets the focus go on to the next
    // piece.
    return distance(before, camera->object->GetPosition()) > 0.1f;
}

bool MapView::ListensFor(PointerMoment moment)
{
    return Control::ListensFor(moment) || moment == PointerMoment::Drag || moment == PointerMoment::Scroll;
}

void MapView::Hear(PointerMoment moment, const Pointer& pointer)
{
    constexpr float wheelStep = 0.85f;
    if (moment == PointerMoment::Drag)
    {
        // Two fingers belong to TakeFingers; moving here as well would count them twice. The
        // difference keeps the ground under the pointer.
        if (Input::GetFingers().size() < 2)
            Move(FromAbove(ToWorld(pointer.place - pointer.moved) - ToWorld(pointer.place)));
    }
    else if (moment == PointerMoment::Scroll)
        Zoom(std::pow(wheelStep, pointer.scroll.y), pointer.place);
    else if (moment != PointerMoment::Click)
        Control::Hear(moment, pointer);
    else if (pointer.button == 0 && IsUsable() && Time::RealNow() > pinchEnded + afterZoomClickGraceDuration)
        AskForMark(ToWorld(pointer.place));
}

void MapView::Use() { AskForMark(ToWorld(vec2(object->GetPosition()))); }

void MapView::AskForMark(vec3 point)
{
    // Holds the point by value, since the answer to the pop-up comes after this method has
    // returned.
    const auto putMark = [point]
    {
        MapScreenScript::Instance()->SetFreeMarker(point);
        AudioManager::Instance()->PlaySFX("click");
    };
    if (!MapScreenScript::HasMarker())
        return putMark();
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns({.titleStringID = "map-replace-title",
                                                        .contentStringID = "map-replace",
                                                        .OnYesBtnClicked = {this, putMark},
                                                        .yesBtnStringID = "map-replace-yes",
                                                        .beginsOnYes = true});
}

/// Each way out has its name beside it.
void MapView::ShowWays()
{
    if (!ChangeSceneTeleportManager::HasInstance())
        return;
    const auto& exits = ChangeSceneTeleportManager::Instance()->teleporters;
    const auto show = [&](int index, Element& name)
    { name.object->GetComponentInChildren<LanguageText>()->StringID = exits[index]->interactionNameStringID; };
    // The name at an index belongs to the teleporter at the same index. OnLateFrame relies on
    // that, so the list must keep its order while the map is open.
    wayNames.Prewarm(static_cast<int>(exits.size()), *wayTemplate, ways.Get(), show);
}

void MapView::Place(SceneObject& sign, vec3 place) const
{
    const vec2 share = vec2(camera->ToPicture(place)) - pivot;
    sign.SetLocalPosition(vec3(share * GetSize(), 0));
}

void MapView::OnLateFrame()
{
    constexpr float apart = 54;  // from the sign
    for (int i = 0; i < wayNames.ActiveCount(); ++i)
    {
        const SceneObject& exit = *ChangeSceneTeleportManager::Instance()->teleporters[i]->object;
        SceneObject& name = *wayNames.GetActiveItem(i)->object;
        Place(name, exit.GetPosition());
        const bool leadsUp = exit.GetForward().z > 0.5f;  // the mark may stand before it
        name.SetLocalPosition(name.GetLocalPosition() + vec3(0, leadsUp ? apart : -apart, 0));
    }

    aim->SetActive(GetState() == PieceState::Focused);
    const SceneObject& player = *PlayerScript::Instance()->object;
    Place(*playerSign, player.GetPosition());
    const vec3 look = PlayerScript::Instance()->playerCamera->object->GetForward();
    // The sign's nose points up at angle 0. Looking along +z gives 90 - 90 = 0, along +x 0 - 90 =
    // -90, a quarter turn to the right.
    playerNose->SetLocalAngles({0, 0, degrees(std::atan2(look.z, look.x)) - 90});
}

void MapView::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    constexpr float radius = 28;
    if (GetState() == PieceState::Focused)
        painter.Box(rect.Grown(ScreenPieces::RingWidth), radius + ScreenPieces::RingWidth, ScreenColors::Mango);
    painter.Image(camera->GetImage(), rect, radius);
}
