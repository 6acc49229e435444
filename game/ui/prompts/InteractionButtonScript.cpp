/*
 * Draws one prompt, shows what its trigger demands and uses that trigger. SetTrigger binds it, and
 * SetAction gives it a key and with it a size and a role. Use depends on that role: a large prompt
 * executes the trigger, while a small one asks InteractionButtonManager to select it, and the new
 * order comes back through SetAction.
 */
#include "game/ui/prompts/InteractionButtonScript.h"

#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/KeyCap.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/HiddenHand.h"
#include "game/core/PopularityRankManager.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerInteractScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/interaction/TriggerEventBaseClass.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/prompts/InteractionButtonManager.h"

#include <fmt/ranges.h>

DESCRIBE(InteractionButtonScript)
{
    Control::Describe(description);
    FIELDS(controlKeyboardIndicator, text, conditions);
}

bool InteractionButtonScript::IsLarge() const { return Platform::isPhone || action == "Interact"; }

void InteractionButtonScript::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    constexpr float radius = 26;
    if (IsLarge())
        painter.Plate(rect, radius, Lacquers::Paper, GetState());
    else
        painter.Box(rect, radius, ScreenColors::Paper, 0.85f);
}

void InteractionButtonScript::Use()
{
    if (!IsLarge())
        return InteractionButtonManager::Instance()->SelectInteractionButton(*this);
    const PlayerScript& player = *PlayerScript::Instance();
    // While a HiddenHand is on, CanPickupThrowSwitch may say no without stopping the use.
    const bool isHandMoving = !player.pickupScript->CanPickupThrowSwitch() && !HiddenHand::IsAnyOn();
    if (isHandMoving || !GameInputManager::IsPlaying())  // any more, in the same moment
        return;
    // Execute may remove the trigger or change what this prompt stands for. The copy still names
    // the one that was used, and it is tested again before it is cleared.
    const Ref<TriggerEventBaseClass> used = triggerEvent;
    used->Execute();
    player.playerInteractScript->OnUse.Raise();
    if (used && used->clearInteractionOnInteract)
        player.playerInteractScript->ClearTriggerEvent(*used);
}

void InteractionButtonScript::SetTrigger(TriggerEventBaseClass& trigger)
{
    triggerEvent = &trigger;
    text->SetStringIDText(trigger.interactionNameStringID);
    ShowCondition(trigger.GetCondition());
}

void InteractionButtonScript::SetAction(const std::string& newAction)
{
    constexpr float onPhone = 1.385f, small = 0.78f;
    // Stored before the scale is chosen, because IsLarge reads it.
    action = controlKeyboardIndicator->action = newAction;
    // The third prompt and those below get an empty action, and so no key.
    controlKeyboardIndicator->object->SetActive(!action.empty() && !Platform::isPhone);
    object->SetLocalScale(glm::vec3(Platform::isPhone ? onPhone : IsLarge() ? 1 : small));
}

void InteractionButtonScript::OnFrame()
{
    // Money and rank can change while the prompt is on show, so what is red is worked out anew
    // each frame.
    if (triggerEvent)
        ShowCondition(triggerEvent->GetCondition());
}

void InteractionButtonScript::ShowCondition(const UseCondition& condition)
{
    const GameManager& money = *GameManager::Instance();
    std::vector<std::string> parts;
    // Only the amount turns red when it is not met; the picture stays outside the colour.
    const auto add = [&](const std::string& picture, const std::string& amount, bool isMet)
    { parts.push_back(picture + ' ' + (isMet ? amount : "<#FF393A>" + amount + "</color>")); };
    if (condition.HasPrice())
        add(money.GetSpriteCurrency(condition.currency), CurrencyFormat::FormatNumber(condition.price),
            money.GetCurrency(condition.currency) >= condition.price);
    if (condition.popularityLevel > 0)
        add("⭐", std::to_string(condition.popularityLevel),
            PopularityRankManager::Instance()->IsRequiredLevelMet(condition.popularityLevel));
    conditions->text = fmt::format("{}", fmt::join(parts, "   "));
    // With neither a price nor a level there are no parts, and the label's parent is hidden, not
    // just its text.
    conditions->object->GetParent()->SetActive(!parts.empty());
}
