/*
 * Waits until the game manager is ready and then fills the slot once, as asking for a code may
 * create and save it.
 */
#include "game/save/settings/DisplayRedeemCodeScript.h"

#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/save/settings/RedeemCodeScript.h"

DESCRIBE(DisplayRedeemCodeScript) { FIELDS(redeemCodeID); }

void DisplayRedeemCodeScript::OnStarted()
{
    GameManager::WaitUntilInitialize(this, &DisplayRedeemCodeScript::ShowCode);
}

void DisplayRedeemCodeScript::ShowCode()
{
    // The text is empty if the id is unknown or its coupon has no template.
    object->GetComponent<ModelView>()->SetSlot("code",
                                               RedeemCodeScript::Instance()->GetRandomizedRedeemCode(redeemCodeID));
}
