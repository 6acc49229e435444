#pragma once
#include "engine/scene/Scene.h"

class KeyButton;
class LanguageText;

/// Where the player chooses her keys and gamepad buttons. Whatever she presses acts at once; the next save keeps it.
class KeysPage : public Component
{
public:
    void Describe(Description& description) override;
    void OnEnabled() override;
    void ResetAllBinds();

    // For the KeyButtons below it.
    void ShowWaiting();
    bool Choose(const KeyButton& button, const std::string& control);  // false if she has to try another one

private:
    Ref<LanguageText> note;
    std::vector<std::string> fixedActions;  // keep what they have, unless a KeyButton changes it
};
