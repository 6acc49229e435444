#include "game/npcs/StaysOutOfPicture.h"

#include "engine/people/PersonView.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"
#include "game/npcs/NpcMovement.h"
#include "game/quests/dialogue/CutsceneCamera.h"

DESCRIBE(StaysOutOfPicture) {}

void StaysOutOfPicture::OnCreated() { movement = object->GetComponent<NpcMovement>(); }

/// Between the camera and those who talk. Whoever walks past behind them is welcome.
static bool IsInTheWay(const Camera& camera, glm::vec3 place)
{
    constexpr float reach = 3;      // metres
    constexpr float beside = 0.3f;  // of the picture's width: people are wide
    const glm::vec3 seen = camera.ToPicture(place + glm::vec3(0, 1, 0));
    return seen.z > 0 && seen.z < reach && seen.x > -beside && seen.x < 1 + beside;
}

void StaysOutOfPicture::OnFrame()
{
    constexpr float step = 0.8f;
    const Camera* const camera = Camera::GetActive();
    const bool isTalk = camera && camera->object->GetComponent<CutsceneCamera>();
    Show(!isTalk || !IsInTheWay(*camera, object->GetPosition()));
    movement->isKeptBack =
        isTalk && (!isShown || IsInTheWay(*camera, object->GetPosition() + object->GetForward() * step));
}

void StaysOutOfPicture::Show(bool isShownNow)
{
    if (std::exchange(isShown, isShownNow) == isShownNow)
        return;
    object->GetComponent<PersonView>()->SetEnabled(isShown);
    for (const auto& companion : object->GetChildren())
        if (auto* const board = companion->GetComponent<Canvas>())
            board->opacity = isShown ? 1 : 0;  // what somebody says or wants comes and goes by itself
        else
            companion->SetActive(isShown);
}
