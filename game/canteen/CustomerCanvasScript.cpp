/*
 * Shows one of three panels over a customer: the order, the money or rating, or the anger. Show
 * switches between them and cancels what is still pending on the canvas. The order stays until it
 * is replaced or hidden, while the other two go after three seconds.
 */
#include "game/canteen/CustomerCanvasScript.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Bar.h"
#include "engine/ui/pieces/Image.h"
#include "engine/ui/pieces/Label.h"
#include "game/ui/localisation/CurrencyFormat.h"

DESCRIBE(CustomerCanvasScript)
{
    FIELDS(inQueuePanel, moneyPanel, angryPanel, scaredImage, requestedStockImage, requestedStockAmountText, moneyText,
           expText, patienceTimer);
}

/// With the star and the crown that the display has, too.
static std::string FormatRating(float rating)
{
    // A rating of exactly 0 gives the crown alone, without a number.
    return rating == 0 ? "👑" : '+' + CurrencyFormat::FormatNumber(rating) + " ⭐";
}

void CustomerCanvasScript::Show(const Ref<SceneObject>& panel)
{
    // Drops a hide left over from ShowForAWhile. Otherwise a panel shown two seconds after another
    // would vanish after one.
    Tweens::CancelAll(*object);
    object->SetActive(true);
    for (const Ref<SceneObject>& other : {inQueuePanel, moneyPanel, angryPanel})
        other->SetActive(other == panel);
}

void CustomerCanvasScript::ShowForAWhile(const Ref<SceneObject>& panel)
{
    constexpr float seconds = 3;
    // Has to come before CallLater, or it would cancel the very hide that is set here.
    Show(panel);
    CallLater(object, seconds, [this] { HidePanel(); });
}

void CustomerCanvasScript::HidePanel() { object->SetActive(false); }

void CustomerCanvasScript::SetRequestedStock(const std::string& foodPicture, int amount)
{
    requestedStockImage->SetPicture(foodPicture);
    requestedStockAmountText->SetText(std::to_string(amount));
    // Small while others are ahead; SetNext brings it to full size.
    inQueuePanel->SetLocalScale(glm::vec3(0.6f));
    Show(inQueuePanel);
}

void CustomerCanvasScript::SetNext() const
{
    constexpr glm::vec3 aboveOthers{0, 70, 0};
    inQueuePanel->SetLocalPosition(aboveOthers);
    inQueuePanel->SetLocalScale(glm::vec3(1));
}

// A share below zero counts as empty. The upper end is left to the caller.
void CustomerCanvasScript::SetPatienceFill(float share) const { patienceTimer->SetShare(std::max(0.0f, share)); }

void CustomerCanvasScript::ShowCanvasMoney(float amount, float rating)
{
    moneyText->SetText('+' + CurrencyFormat::FormatNumber(amount) + " 🪙");
    expText->SetText(FormatRating(rating));
    ShowForAWhile(moneyPanel);
}

void CustomerCanvasScript::ShowAddRating(float rating)
{
    // Borrows the money panel, with a face where the amount would stand.
    moneyText->SetText("😋");
    expText->SetText(FormatRating(rating));
    ShowForAWhile(moneyPanel);
}

// Does not go through Show, so the panels and a pending hide stay as they are.
void CustomerCanvasScript::SetScared() { scaredImage->SetActive(true); }

void CustomerCanvasScript::SetAngry() { ShowForAWhile(angryPanel); }
