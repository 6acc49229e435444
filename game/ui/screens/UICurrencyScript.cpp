/*
 * Chooses the ticket panel when the wallet is enabled, and fits the scale to the free room on each
 * late frame.
 */
#include "game/ui/screens/UICurrencyScript.h"

#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

DESCRIBE(UICurrencyScript) { FIELDS(ticketPanel, showTicketPanel, halfTitle); }

void UICurrencyScript::OnEnabled()
{
    ticketPanel->SetActive(showTicketPanel && OfflineDataManager::Instance()->isToyShopUnlocked);
}

void UICurrencyScript::OnLateFrame()
{
    const Element& wallet = *object->GetComponent<Element>();
    const float room = wallet.GetCanvas()->size.x / 2 - wallet.GetAnchoredPosition().x - halfTitle;
    // Room 300 and width 400 give 0.75; width 200 stays at 1. An empty wallet counts as 1 wide,
    // against dividing by zero.
    object->SetLocalScale(glm::vec3(std::min(room / std::max(wallet.GetSize().x, 1.0f), 1.0f)));
}
