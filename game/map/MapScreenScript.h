#pragma once
#include "engine/scene/Managers.h"
#include "game/save/SaveParts.h"
#include "game/ui/localisation/TextID.h"

class LanguageText;
class MapMarkerScript;
class OpenClosePopUp;
class Window;

/// A place of the town and its neighbours, as far as maps know them.
struct SceneAndName
{
    SceneName sceneName;
    TextID sceneNameStringID;
    std::vector<SceneName> waysTo;

    void Describe(Description& description);
};

/// The map of the place, and the one mark that the player can have on it: a point of her own, or somebody or something
/// that a quest names, perhaps in another scene.
class MapScreenScript : public SceneInstance<MapScreenScript>, public ReadsSave
{
public:
    void Describe(Description& description) override;
    void ReadSave(OfflineDataManager&) override { SetMapMarkerPos(); }

    void SetMapMarkerForQuest(const std::string& targetID, const std::string& sceneName);
    void SetFreeMarker(glm::vec3 point);  // in this scene
    void ClearMapMarker();
    void ReachMapMarker();  // which clears it, too
    static bool HasMarker();
    static bool IsMarked(const std::string& targetID, const std::string& sceneName);
    static bool HasLedTo(const std::string& targetID);  // and to nobody since

    /// Shows the saved mark, or the way to it.
    void SetMapMarkerPos();

    const SceneAndName* FindPlace(const std::string& sceneName) const;

    Ref<OpenClosePopUp> screen;

protected:
    void OnStarted() override;

private:
    Routine KeepFindingTarget();
    void ShowWayOut(MapMarkerScript& marker, const std::string& sceneName);
    std::string FindNextPlace(const std::string& sceneName) const;

    Ref<Window> window;
    std::vector<SceneAndName> sceneNamesList;
    Ref<SceneObject> offSceneMapMarkerPanel;
    Ref<LanguageText> offSceneMarkerName;
    std::string reachedTargetID;
};
