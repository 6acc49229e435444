#include "game/map/MapScreenScript.h"

#include "engine/scene/Describe.h"
#include "game/save/OfflineDataManager.h"

DESCRIBE(MapScreenScript) {}

static constexpr glm::vec3 nowhere{-1, -1, -1};

static void SaveMarker(glm::vec3 point, const std::string& targetID, const std::string& sceneName)
{
    OfflineDataManager& save = *OfflineDataManager::Instance();
    save.playerMarkerPos = point;
    save.playerQuestMarkerTargetID = targetID;
    save.playerMarkerSceneNameLocation = sceneName;
}

void MapScreenScript::SetMapMarkerForQuest(const std::string& targetID, const std::string& sceneName)
{
    SaveMarker(nowhere, targetID, sceneName);
}

void MapScreenScript::SetFreeMarker(glm::vec3 point) { SaveMarker({point.x, 0, point.z}, "", World::GetSceneName()); }

void MapScreenScript::ClearMapMarker() { SaveMarker(nowhere, "", ""); }

bool MapScreenScript::HasMarker() { return !OfflineDataManager::Instance()->playerMarkerSceneNameLocation.empty(); }
