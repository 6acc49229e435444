#pragma once
#include "engine/scene/Scene.h"
#include "game/save/PlayerData_Storage.h"

/// Objects for those who play in one language.
struct LanguageObjectEntry
{
    Language language;
    std::vector<Ref<SceneObject>> objectsToActivate;

    void Describe(Description& description);
};

/// Shows the objects that belong to the player's language, and hides those of the others. What nobody has made for a
/// language is shown in English.
class LanguageObjectActivator : public Component
{
public:
    void Describe(Description& description) override;
    void OnEnabled() override;

private:
    Routine FollowLanguage();
    void ShowObjectsOf(Language language);

    std::vector<LanguageObjectEntry> languageObjectList;
};
