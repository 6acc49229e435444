#include "game/ui/prompts/InteractionButtonManager.h"

#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"
#include "game/core/GameInputManager.h"
#include "game/ui/prompts/InteractionButtonScript.h"
#include "game/ui/tween/AnimationOpenClose.h"

#include <algorithm>

DESCRIBE(InteractionButtonManager) {}

void InteractionButtonManager::OnFrame()
{
    object->GetComponent<Canvas>()->opacity = GameInputManager::IsPlaying() ? 1 : 0;
}

void InteractionButtonManager::SetInterationButton(TriggerEventBaseClass& trigger)
{
    const auto buttons = object->GetComponentsInChildren<InteractionButtonScript>(/*alsoInactive*/ true);
    const auto isFree = [](const InteractionButtonScript* button) { return !button->object->IsActiveSelf(); };
    const auto free = std::ranges::find_if(buttons, isFree);
    if (free == buttons.end())
        return;
    (*free)->SetTrigger(trigger);
    (*free)->object->GetComponent<AnimationOpenClose>()->ButtonAnimationOpen();
    shownButtons.push_back(*free);
    Arrange();
}

void InteractionButtonManager::RemoveInterationButton(const TriggerEventBaseClass& trigger, bool animate)
{
    const auto isIts = [&](const InteractionButtonScript* button) { return button->triggerEvent.Get() == &trigger; };
    const auto shown = std::ranges::find_if(shownButtons, isIts);
    if (shown == shownButtons.end())
        return;
    SceneObject& button = *(*shown)->object;
    shownButtons.erase(shown);
    if (animate)
        button.GetComponent<AnimationOpenClose>()->ButtonAnimationClose();
    else
        button.SetActive(false);
    Arrange();
}

void InteractionButtonManager::SelectInteractionButton(InteractionButtonScript& button)
{
    std::ranges::rotate(shownButtons, std::ranges::find(shownButtons, &button));
    Arrange();
}

void InteractionButtonManager::Arrange()
{
    constexpr float gap = 20;
    float top = 0;
    for (std::size_t i = 0; i < shownButtons.size(); ++i)
    {
        InteractionButtonScript& button = *shownButtons[i];
        button.SetAction(i == 0 ? "Interact" : i == 1 ? "Fire Alternative" : "");
        button.SetAnchoredPosition({0, -top});
        top += (button.GetSize().y + gap) * button.object->GetLocalScale().y;
    }
}
