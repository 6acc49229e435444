/*
 * Lends the prompt buttons below this object to triggers. Those in use stand in shownButtons,
 * whose order is both their order on the screen and the choice of the selected one, the first.
 * Adding, removing and selecting change that list and end in Arrange, which gives each button its
 * action and its place. On phones Arrange also runs each frame and moves the column to the left as
 * far as GetWayAside says.
 */
#include "game/ui/prompts/InteractionButtonManager.h"

#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"
#include "game/core/GameInputManager.h"
#include "game/ui/prompts/InteractionButtonScript.h"
#include "game/ui/tween/AnimationOpenClose.h"

#include <algorithm>

DESCRIBE(InteractionButtonManager) {}

void InteractionButtonManager::OnFrame()
{
    object->GetComponent<Canvas>()->opacity =
        GameInputManager::IsPlaying() && !GameInputManager::HasJustTalked() ? 1 : 0;
    if (Platform::isPhone)
        Arrange();  // their texts may have become longer
}

void InteractionButtonManager::SetInterationButton(TriggerEventBaseClass& trigger)
{
    // Inactive buttons must be found as well, since being inactive is what makes a button free.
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
    // A trigger that came when all buttons were taken has none to give back.
    if (shown == shownButtons.end())
        return;
    // Fetched before the erase, which makes the iterator invalid.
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
    // Brings the button to the front and keeps the circle: of A, B, C, choosing B gives B, C, A.
    std::ranges::rotate(shownButtons, std::ranges::find(shownButtons, &button));
    Arrange();
}

/// How far to the left they make way for the buttons under the right thumb.
float InteractionButtonManager::GetWayAside() const
{
    // From the right edge: only the jump button is as high as the first prompt.
    constexpr float besideJump = 235, besideOthers = 575;
    if (!Platform::isPhone || shownButtons.empty())
        return 0;
    const float start = shownButtons.front()->GetParentElement()->GetAnchoredPosition().x;
    const float room = object->GetComponent<Canvas>()->size.x / 2 - start;
    float aside = 0;
    for (const InteractionButtonScript* button : shownButtons)
    {
        const float width = button->GetSize().x * button->object->GetLocalScale().x;
        // The widest need wins. With a canvas width of 1920 and a start of 200 the room is 760: a
        // first button 600 wide asks for 600 - 760 + 235 = 75, a second one as wide for 415. What
        // fits asks for less than 0 and moves nothing.
        aside = std::max(aside, width - room + (button == shownButtons.front() ? besideJump : besideOthers));
    }
    return aside;
}

void InteractionButtonManager::Arrange()
{
    constexpr float gap = 20;
    const float aside = GetWayAside();
    float top = 0;
    for (std::size_t i = 0; i < shownButtons.size(); ++i)
    {
        InteractionButtonScript& button = *shownButtons[i];
        // Sets the scale as well, so it must come before the height is added up below.
        button.SetAction(i == 0 ? "Interact" : i == 1 ? "Fire Alternative" : "");
        button.SetAnchoredPosition({-aside, -top});
        top += (button.GetSize().y + gap) * button.object->GetLocalScale().y;
    }
}
