#pragma once
#include "engine/scene/Managers.h"

/// The map of the place, and the one mark that the player can have on it: a point of her own, or somebody or something
/// that a quest names, perhaps in another scene.
class MapScreenScript : public SceneInstance<MapScreenScript>
{
public:
    void Describe(Description& description) override;

    void SetMapMarkerForQuest(const std::string& targetID, const std::string& sceneName);
    void SetFreeMarker(glm::vec3 point);  // in this scene
    void ClearMapMarker();
    static bool HasMarker();
};
