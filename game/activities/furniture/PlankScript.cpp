#include "game/activities/furniture/PlankScript.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Label.h"
#include "game/core/audio/AudioManager.h"
#include "game/ui/popups/UIUtilityManager.h"

DESCRIBE(PlankScript)
{
    FIELDS(displayText);
    OPERATION(Interact);
}

void PlankScript::SetItemProperties(const std::string& properties)
{
    currText = properties;
    displayText->SetText(currText);
}

void PlankScript::Interact()
{
    AudioManager::Instance()->PlaySFX("Papan");
    UIUtilityManager::Instance()->ShowPopUpWindowTextBox({.titleStringID = "plank-popup-title",
                                                          .titleColor = Color{0, 0, 1, 1},
                                                          .contentStringID = "plank-popup-content",
                                                          .inputFillText = currText,
                                                          .OnOkBtnClicked = {this, &PlankScript::SetItemProperties},
                                                          .lockInputAndPauseGame = true});
}
