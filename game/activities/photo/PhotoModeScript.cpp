/*
 * Flies a camera rig through the scene and writes what is on the screen to picture files.
 * StartPhotoMode puts the rig at the player's eyes and activates it, and whether it is active is
 * what IsOn tells. While it is, each frame turns the view once, then moves and follows the ground
 * in short steps. Capture takes the pixels at once, another thread writes them, and a routine
 * waits for the result and tells the player.
 */
#include "game/activities/photo/PhotoModeScript.h"

#include "engine/base/Future.h"
#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "engine/platform/PicturesFolder.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "engine/render/PictureFile.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "engine/ui/Screens.h"
#include "game/core/Deed.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/player/input/InputManager.h"
#include "game/player/view/SmoothLook.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fmt/format.h>

using namespace glm;
namespace files = std::filesystem;

DESCRIBE(PhotoModeScript)
{
    FIELDS(cameraRig, photoCamera, cameraMovementRaycastLayerMask, cameraHeightFromFloor, cameraHeightWhenCrouched,
           playerCollisionRadius, cameraMoveSpeed, album);
}

void PhotoModeScript::StartPhotoMode()
{
    const Camera& eyes = *PlayerScript::Instance()->playerCamera;
    const vec3 angles = eyes.object->GetAngles();
    cameraRig->SetPosition(eyes.object->GetPosition());
    // The rig takes only the yaw and the camera on it the pitch, so looking up or down does not
    // tilt the direction of flight.
    cameraRig->SetAngles({0, angles.y, 0});
    photoCamera->object->SetLocalAngles({angles.x, 0, 0});
    photoCamera->farClip = eyes.farClip;
    cameraRig->SetActive(true);
    PlayerScript::Instance()->SetCursor(false);
    // PhotoModeUI clears its crouch button as it opens, so both begin upright.
    isCrouched = false;
}

void PhotoModeScript::EndPhotoMode() { cameraRig->SetActive(false); }

void PhotoModeScript::OnFrame()
{
    constexpr float longest = 0.05f;  // in larger steps it would fly through a wall
    if (!IsOn())
        return;
    Turn();
    // A frame of 0.12 seconds becomes steps of 0.05, 0.05 and 0.02. At a speed of 5 a full step is
    // 0.25 along each axis, well within the radius of 1 that IsBlocked looks ahead.
    for (float left = Time::RealDelta(); left > 0; left -= longest)
    {
        const float seconds = std::min(left, longest);
        Move(seconds);
        FollowGround(seconds);
    }
}

void PhotoModeScript::Turn()
{
    const SmoothLook& look = *PlayerScript::Instance()->playerMovementScript->smoothLook;
    const vec2 turn = look.GetTurnByHand(Time::RealDelta(), /*ignoreMouseLookDisabled*/ true);
    // The remainder lies between -180 and 180. An angle of 350 becomes -10, where clamping 350
    // itself would throw the view to 89.
    const float pitch = std::remainder(photoCamera->object->GetLocalAngles().x, 360.0f) - turn.y;
    cameraRig->SetAngles({0, cameraRig->GetAngles().y + turn.x, 0});
    photoCamera->object->SetLocalAngles({std::clamp(pitch, -89.0f, 89.0f), 0, 0});
}

void PhotoModeScript::Move(float seconds)
{
    const vec2 wish = InputManager::Instance()->GetMovementInput();
    const vec3 ahead = cameraRig->GetForward(), right = cross(vec3(0, 1, 0), ahead);
    // Each axis is tested by itself, so a wall ahead still lets the camera slide sideways. A speed
    // of 0 is sorted out first, because its sign would give the ray no direction.
    const auto getStep = [&](vec3 way, vec3 aside, float speed)
    { return speed == 0 || IsBlocked(way * sign(speed), aside) ? vec3(0) : way * speed * cameraMoveSpeed * seconds; };
    const vec3 step = getStep(ahead, right, wish.y) + getStep(right, ahead, wish.x);
    cameraRig->SetPosition(cameraRig->GetPosition() + step);
}

/// Low things are not in the way: it rises over them.
bool PhotoModeScript::IsBlocked(vec3 way, vec3 aside) const
{
    // The rig floats GetHeight above the ground, so this offset puts the low ray a quarter of the
    // standing height above the floor. With 1.75 that is about 0.44, whether crouched or not.
    const vec3 knees(0, 0.25f * cameraHeightFromFloor - GetHeight(), 0), side = aside * playerCollisionRadius;
    const auto isHit = [&](vec3 from)
    {
        return Physics::CastRay(cameraRig->GetPosition() + from, way, playerCollisionRadius,
                                cameraMovementRaycastLayerMask)
            .has_value();
    };
    // One hit is enough: from the middle, from either side at the collision radius, or from the
    // knees.
    return isHit({}) || isHit(side) || isHit(-side) || isHit(knees);
}

void PhotoModeScript::FollowGround(float seconds)
{
    constexpr float deepest = 10, haste = 14;
    vec3 place = cameraRig->GetPosition();
    const auto ground = Physics::CastRay(place, {0, -1, 0}, deepest, cameraMovementRaycastLayerMask);
    // Over a drop deeper than 10 the camera keeps its height.
    if (!ground)
        return;
    const float wanted = ground->point.y + GetHeight();
    // Closes the same part of the gap in the same time, however it is cut into steps. After 0.05
    // seconds exp(-0.7), about half of the gap, is left. Crouching glides down this way too, as it
    // only changes the wanted height.
    place.y = mix(wanted, place.y, std::exp(-haste * seconds));
    cameraRig->SetPosition(place);
}

/// As many tenths of a microsecond as have gone by since the year 1.
static std::int64_t CountTicks()
{
    using namespace std::chrono;
    using Ticks = duration<std::int64_t, std::ratio<1, 10'000'000>>;
    // Only the fraction of the current second, which helps to keep the names of pictures taken
    // within one second apart.
    const Ticks part = duration_cast<Ticks>(system_clock::now().time_since_epoch()) % seconds(1);
    return Ticks(Platform::getLocalTime() - local_days(year(1) / 1 / 1)).count() + part.count();
}

void PhotoModeScript::Capture()
{
    const std::string folder = PicturesFolder::get() + '/' + album;
    const std::string file = fmt::format("{}/{} {}.png", folder, album, CountTicks());
    const ivec2 size = Screens::GetPixels();
    // The pixels are taken before this returns, so the flash that follows cannot get into the
    // picture. If there are none, nothing is saved or told.
    if (std::vector<std::uint8_t> pixels = Picture::TakeSnapshot(size); !pixels.empty())
        StartRoutine(SavePhotoToGallery(folder, file, size, std::move(pixels)));
}

static bool SaveInFolder(const std::string& folder, const std::string& file, ivec2 size,
                         const std::vector<std::uint8_t>& pixels)
{
    std::error_code error;
    // The error code keeps a failure from throwing. If the folder could not be made, SavePicture
    // fails and the player hears of it that way.
    files::create_directories(folder, error);
    const bool isSaved = SavePicture(file, size, pixels);
    if (!isSaved)
        files::remove(file, error);  // a part of it
    return isSaved;
}

/// Whoever quits at once waits until it is there.
Routine PhotoModeScript::SavePhotoToGallery(std::string folder, std::string file, ivec2 size,
                                            std::vector<std::uint8_t> pixels)
{
    // Holds its own copies and touches nothing of this component, which may be gone before the
    // writing is done.
    auto work = [=, pixels = std::move(pixels)] { return SaveInFolder(folder, file, size, pixels); };
    // The last copy of a future from std::async blocks on destruction until the work has ended, so
    // dropping this routine does not cut a file short.
    const auto answer = std::async(std::launch::async, std::move(work)).share();
    const auto isDone = [&answer] { return IsDone(answer); };
    co_await Until(isDone);
    OnPhotoSaved(answer.get(), folder);
}

void PhotoModeScript::OnPhotoSaved(bool isSaved, const std::string& folder) const
{
    PopupTextManager& notices = *PopupTextManager::Instance();
    if (!isSaved)
    {
        LogWarning("Save media to gallery failed with error. Error: no picture can be written to {}", folder);
        return notices.Tell("photo-mode-capture-failed", {.SubtextID = "photo-failed-why"});
    }
    LogNote("Save image to gallery finished successfully");
    // The last two parts of the path: a folder ending in "Pictures/Town" is told as just that.
    const std::string place = files::path(folder).parent_path().filename().string() + '/' + album;
    notices.Tell("photo-mode-capture-success",
                 {.SubtextID = "photo-where", .icon = "📸", .substituteText = {{"{folder}", place}}});
    // A failed picture has returned above and does not count as a deed.
    Deeds::done.Raise(Deed::Photograph, "");
}
