#pragma once
#include "engine/ui/pieces/Label.h"
#include "game/ui/localisation/TextID.h"

/// What stands in place of a placeholder: {"{item}", "Chair"}
struct SubstituteText
{
    std::string KeyText, ActualText;

    bool operator==(const SubstituteText&) const = default;
    void Describe(Description& description);
};

/// Shows a text of the game by its string id, in the player's language, and follows every change of these fields.
/// Without an id it is a plain Label.
class LanguageText : public Label
{
public:
    void Describe(Description& description) override;
    void OnLateFrame() override;
    void SetText(const std::string& newText) override;  // which has no id

    TextID StringID;
    std::vector<SubstituteText> ListSubstituteText;  // one after the other: a later one also sees what came in before
    std::string prefixString, postfixString;         // as they are, around it

    /// All of it at once: nothing is left of what it showed before.
    void SetStringIDText(const std::string& id, std::vector<SubstituteText> substitutes = {},
                         const std::string& prefix = "", const std::string& postfix = "");
};
