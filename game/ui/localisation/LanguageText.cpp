/*
 * Builds its text anew from the string id in each late frame, so a change of language,
 * placeholders, prefix or postfix shows without a further call. SetStringIDText also does this at
 * once, and SetText gives up the id to show plain words.
 */
#include "game/ui/localisation/LanguageText.h"

#include "engine/scene/Describe.h"
#include "game/ui/localisation/LanguageLibraryManager.h"

#include <utility>

DESCRIBE(SubstituteText) { FIELDS(KeyText, ActualText); }
DESCRIBE(LanguageText)
{
    Label::Describe(description);
    FIELDS(StringID, ListSubstituteText, prefixString, postfixString);
}

static void ReplaceAll(std::string& text, const SubstituteText& substitute)
{
    const auto& [key, actual] = substitute;
    if (key.empty())
        return;
    // The search goes on behind what was put in, so a replacement that contains its own key, "{n}"
    // by "{n}{n}", still comes to an end.
    for (std::size_t at = text.find(key); at != text.npos; at = text.find(key, at + actual.size()))
        text.replace(at, key.size(), actual);
}

void LanguageText::OnLateFrame()
{
    if (StringID.empty())
        return;
    text = LanguageLibraryManager::GetText(StringID);
    if (!LanguageLibraryManager::HasText(StringID))
        return;  // what is missing is shown as it is
    for (const SubstituteText& substitute : ListSubstituteText)
        ReplaceAll(text, substitute);
    text = prefixString + text + postfixString;
}

void LanguageText::SetText(const std::string& newText)
{
    // With the id still set, the next late frame would write over the new text.
    StringID.clear();
    Label::SetText(newText);
}

void LanguageText::SetStringIDText(const std::string& id, std::vector<SubstituteText> substitutes,
                                   const std::string& prefix, const std::string& postfix)
{
    StringID = id;
    ListSubstituteText = std::move(substitutes);
    prefixString = prefix;
    postfixString = postfix;
    OnLateFrame();  // whoever measures it now must not find the old text
}
