/*
 * Shows a text on a plank and lets the player change it in a popup. Both loading and the popup's
 * OK go through SetItemProperties, which keeps the raw text for the next edit and puts a guarded
 * one on the label.
 */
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

/// What looks like a tag is shown, too: one that asks for nothing breaks it.
static std::string ShowAsTyped(const std::string& text)
{
    std::string shown;
    // A closing bold tag follows each less-than sign or backslash, so in "1<2" the 2 no longer
    // comes right after the sign. Only the label gets this; currText stays as typed.
    for (const char letter : text)
        (shown += letter) += letter == '<' || letter == '\\' ? "</b>" : "";
    return shown;
}

void PlankScript::SetItemProperties(const std::string& properties)
{
    currText = properties;
    displayText->SetText(ShowAsTyped(currText));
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
