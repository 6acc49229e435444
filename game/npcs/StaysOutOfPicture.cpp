#include "game/npcs/StaysOutOfPicture.h"

#include "engine/navigation/Navigation.h"
#include "engine/people/PersonView.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"
#include "game/core/SwitchObjects.h"
#include "game/npcs/NpcMovement.h"
#include "game/quests/dialogue/CutsceneCamera.h"
#include "game/quests/dialogue/DialogueSceneInstance.h"
#include "game/quests/dialogue/QuestDialogScript.h"

DESCRIBE(StaysOutOfPicture) { FIELDS(canGoOn); }

void StaysOutOfPicture::OnCreated() { movement = object->GetComponent<NpcMovement>(); }

/// Between the camera and those who talk. Whoever walks past behind them is welcome.
static bool IsInTheWay(const Camera& camera, glm::vec3 place)
{
    constexpr float reach = 3;      // metres
    constexpr float beside = 0.3f;  // of the picture's width: people are wide
    const glm::vec3 seen = camera.ToPicture(place + glm::vec3(0, 1, 0));
    return seen.z > 0 && seen.z < reach && seen.x > -beside && seen.x < 1 + beside;
}

/// Passers-by never belong into it. All others do with those beside whom they are placed, and in scenes without words.
bool StaysOutOfPicture::IsOutsider() const
{
    if (movement)
        return true;
    const Ref<QuestDialogScript>& talk = DialogueSceneInstance::Instance()->currDialogueRunning;
    const SceneObject* const speaker = talk ? talk->object : nullptr;
    return speaker && !object->IsPartOf(speaker->GetParent() ? *speaker->GetParent() : *speaker);
}

void StaysOutOfPicture::OnFrame()
{
    constexpr float step = 0.8f;
    const Camera* const camera = Camera::GetActive();
    const bool isTalk = camera && camera->object->GetComponent<CutsceneCamera>() && IsOutsider();
    if (isTalk)
        Show(!IsInTheWay(*camera, object->GetPosition()));
    else if (!isShown)
        ComeBack();
    if (movement)
        movement->isKeptBack =
            isTalk && (!isShown || IsInTheWay(*camera, object->GetPosition() + object->GetForward() * step));
}

/// Nobody appears before her eyes.
void StaysOutOfPicture::ComeBack()
{
    constexpr float within = 7;  // metres
    if (!canGoOn || !Camera::IsInView(object->GetPosition()))
        return Show(true);
    const auto place = Navigation::FindRandom(object->GetPosition(), within);
    if (!place || Camera::IsInView(*place))
        return;  // the next frame has another one
    movement->GoOnFrom(*place);
    Show(true);
}

void StaysOutOfPicture::Show(bool isShownNow)
{
    if (std::exchange(isShown, isShownNow) == isShownNow)
        return;
    object->GetComponent<PersonView>()->SetEnabled(isShown);
    for (const auto& companion : object->GetChildren())
        if (auto* const board = companion->GetComponent<Canvas>())
            board->opacity = isShown ? 1 : 0;  // what somebody says or wants comes and goes by itself
        else if (!isShown && companion->IsActiveSelf())
            hidden.push_back(companion.get());
    SwitchObjects(hidden, isShown);
    if (isShown)
        hidden.clear();
}
