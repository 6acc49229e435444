/*
 * Gathers time only while the game is played and the pot is out of the camera's view. That time
 * decides how many admirers appear, and at its end raises the event.
 */
#include "game/story/ShyPot.h"

#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/GameInputManager.h"

#include <algorithm>

DESCRIBE(ShyPot) { FIELDS(secondsToBoil, bubbles, admirersOfTheSky, onBoils); }

void ShyPot::OnFrame()
{
    const bool isAlone = GameInputManager::IsPlaying() && !IsWatched();
    bubbles->SetActive(isAlone);
    // Once the time is full, it still bubbles unwatched, but onBoils isn't raised again.
    if (isAlone && secondsBubbled < secondsToBoil)
        Bubble();
}

bool ShyPot::IsWatched() const { return Camera::IsInView(object->GetPosition()); }

void ShyPot::Bubble()
{
    secondsBubbled += Time::Delta();
    const float share = std::min(1.0f, secondsBubbled / secondsToBoil);
    // With four admirers and 10 seconds, one more is due each 2.5 seconds. Whoever would appear in
    // view is tried again in the next frame.
    for (std::size_t i = 0; i + 1 <= admirersOfTheSky.size() * share; ++i)
        if (SceneObject& person = *admirersOfTheSky[i]; !Camera::IsInView(person.GetPosition()))
            person.SetActive(true);
    if (share == 1)
        onBoils.Raise();
}
