/*
 * Keeps the player's one mark as three values in OfflineDataManager and shows it in the scene.
 * Changes made here go through SaveMarker, which writes all three and then has SetMapMarkerPos
 * build the picture anew from them; reading a save ends there as well. A mark in another scene is
 * shown as the next way out, which a search over sceneNamesList finds. Once a second a routine
 * looks whether a quest's target has come or gone.
 */
#include "game/map/MapScreenScript.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/ui/pieces/Window.h"
#include "game/core/travel/ChangeSceneTeleportManager.h"
#include "game/map/MapMarkerScript.h"
#include "game/map/MapStuffSceneInstance.h"
#include "game/map/MarkablePlaceScript.h"
#include "game/quests/StoryReferenceManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/screens/OpenClosePopUp.h"

#include <algorithm>

DESCRIBE(SceneAndName) { FIELDS(sceneName, sceneNameStringID, waysTo); }
DESCRIBE(MapScreenScript) { FIELDS(screen, window, sceneNamesList, offSceneMapMarkerPanel, offSceneMarkerName); }

// Stands for no point. A free mark gets height 0, so it can never equal this one.
static constexpr glm::vec3 nowhere{-1, -1, -1};

// All three values are written each time, since one left from the mark before would mix with the
// new ones. It needs a MapScreenScript instance, even for clearing.
static void SaveMarker(glm::vec3 point, const std::string& targetID, const std::string& sceneName)
{
    OfflineDataManager& save = *OfflineDataManager::Instance();
    save.playerMarkerPos = point;
    save.playerQuestMarkerTargetID = targetID;
    save.playerMarkerSceneNameLocation = sceneName;
    MapScreenScript::Instance()->SetMapMarkerPos();
}

void MapScreenScript::SetMapMarkerForQuest(const std::string& targetID, const std::string& sceneName)
{
    SaveMarker(nowhere, targetID, sceneName);
}

void MapScreenScript::SetFreeMarker(glm::vec3 point) { SaveMarker({point.x, 0, point.z}, "", World::GetSceneName()); }

void MapScreenScript::ClearMapMarker()
{
    SaveMarker(nowhere, "", "");
    reachedTargetID.clear();
}

void MapScreenScript::ReachMapMarker()
{
    // Copied first, because ClearMapMarker empties both the saved ID and reachedTargetID. The
    // latter is set last for the same reason.
    const std::string reached = OfflineDataManager::Instance()->playerQuestMarkerTargetID;
    ClearMapMarker();
    reachedTargetID = reached;
}

bool MapScreenScript::HasLedTo(const std::string& targetID)
{
    // An empty ID is refused because reachedTargetID is empty too until something is reached, and
    // the two would match.
    return HasInstance() && !HasMarker() && !targetID.empty() && Instance()->reachedTargetID == targetID;
}

bool MapScreenScript::HasMarker() { return !OfflineDataManager::Instance()->playerMarkerSceneNameLocation.empty(); }

bool MapScreenScript::IsMarked(const std::string& targetID, const std::string& sceneName)
{
    const OfflineDataManager& save = *OfflineDataManager::Instance();
    // Without HasMarker, two empty arguments would match the empty values of a cleared mark.
    return HasMarker() && save.playerMarkerSceneNameLocation == sceneName && save.playerQuestMarkerTargetID == targetID;
}

static const SceneObject* FindPlaceToFindThings(const std::string& name)
{
    for (const auto* place : World::FindAll<MarkablePlaceScript>())
        if (NameOfValue(place->markablePlaceIDEnum) == name)
            return place->object;
    return nullptr;
}

/// Whom or what a quest leads to, if it is here and now, or a place.
static const SceneObject* FindTarget(const std::string& targetID)
{
    if (targetID.empty())
        return nullptr;
    const SceneObject* const target =
        StoryReferenceManager::HasInstance() ? StoryReferenceManager::Instance()->GetMarkablePos(targetID) : nullptr;
    // The story's answer goes first; failing that, the ID is taken as the name of an
    // ObtainPlaceMarker, such as TokoJar.
    return target ? target : FindPlaceToFindThings(targetID);
}

void MapScreenScript::SetMapMarkerPos()
{
    if (offSceneMapMarkerPanel)
        offSceneMapMarkerPanel->SetActive(false);
    if (!MapStuffSceneInstance::HasInstance())
        return;
    MapMarkerScript& marker = *MapStuffSceneInstance::Instance()->mapMarker;
    // Hidden before anything is decided, so that a target which is not here leaves no mark from
    // before.
    marker.Hide();

    const OfflineDataManager& save = *OfflineDataManager::Instance();
    const std::string& targetID = save.playerQuestMarkerTargetID;
    if (!HasMarker())
        return;
    if (save.playerMarkerSceneNameLocation != World::GetSceneName())
        ShowWayOut(marker, save.playerMarkerSceneNameLocation);
    else if (const SceneObject* const target = FindTarget(targetID))
        marker.Follow(*target);
    else if (targetID.empty() && save.playerMarkerPos != nowhere)
        marker.StandAt(save.playerMarkerPos, /*isGoal*/ true);
}

void MapScreenScript::OnStarted()
{
    if (const SceneAndName* const here = FindPlace(World::GetSceneName()))
        window->title = "<text=" + here->sceneNameStringID + ">";
    StartRoutine(KeepFindingTarget());
}

/// They may come later than the scene, or go, and the next quest may be somebody else's.
Routine MapScreenScript::KeepFindingTarget()
{
    const OfflineDataManager& save = *OfflineDataManager::Instance();
    while (true)
    {
        co_await Seconds(1);
        const bool isTargetHere =
            !save.playerQuestMarkerTargetID.empty() && save.playerMarkerSceneNameLocation == World::GetSceneName();
        // Acts only when the target found differs from the one followed, which covers one that
        // came, one that went and one that was replaced.
        if (isTargetHere && MapStuffSceneInstance::HasInstance()
            && FindTarget(save.playerQuestMarkerTargetID)
                   != MapStuffSceneInstance::Instance()->mapMarker->GetFollowed())
            SetMapMarkerPos();
    }
}

void MapScreenScript::ShowWayOut(MapMarkerScript& marker, const std::string& sceneName)
{
    if (!ChangeSceneTeleportManager::HasInstance())
        return;
    const ChangeSceneTeleportManager& ways = *ChangeSceneTeleportManager::Instance();
    const bool isOnlyOne = ways.teleporters.size() == 1;
    // With several ways out only an exact match will do, since another one would lead her wrong.
    if (const SceneObject* const way = ways.GetTeleportPosition(FindNextPlace(sceneName), /*exactOnly*/ !isOnlyOne))
        marker.StandAt(way->GetPosition(), /*isGoal*/ false);

    const SceneAndName* const place = FindPlace(sceneName);
    if (!place || !offSceneMapMarkerPanel)
        return;
    offSceneMarkerName->StringID = place->sceneNameStringID;
    offSceneMapMarkerPanel->SetActive(true);
}

const SceneAndName* MapScreenScript::FindPlace(const std::string& sceneName) const
{
    const auto found =
        std::ranges::find_if(sceneNamesList, [&](const auto& place) { return place.sceneName.name == sceneName; });
    return found != sceneNamesList.end() ? &*found : nullptr;
}

/// The first one on the shortest way there; none: "".
std::string MapScreenScript::FindNextPlace(const std::string& sceneName) const
{
    // Searches breadth first from the goal backwards, so the first hit lies on a shortest way. If
    // A leads to B and B to C, then for C seen from A the list grows to C, B; A leads to B, so B
    // is returned.
    std::vector<std::string> reached{sceneName};  // from there back to here
    // Goes by index, since push_back may move the elements while the loop runs.
    for (std::size_t i = 0; i < reached.size(); ++i)
        for (const SceneAndName& place : sceneNamesList)
        {
            const auto isNext = [&](const SceneName& neighbour) { return neighbour.name == reached[i]; };
            if (std::ranges::none_of(place.waysTo, isNext))
                continue;
            if (place.sceneName.name == World::GetSceneName())
                return reached[i];
            if (std::ranges::count(reached, place.sceneName.name) == 0)
                reached.push_back(place.sceneName);
        }
    return "";
}
