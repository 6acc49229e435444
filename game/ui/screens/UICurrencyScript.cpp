#include "game/ui/screens/UICurrencyScript.h"

#include "engine/scene/Describe.h"
#include "game/save/OfflineDataManager.h"

DESCRIBE(UICurrencyScript) { FIELDS(ticketPanel); }

void UICurrencyScript::OnEnabled() { ticketPanel->SetActive(OfflineDataManager::Instance()->isToyShopUnlocked); }
