#pragma once
#include "engine/scene/Scene.h"

class MapMarkerPathAgentScript;

/// Stands where the player's mark is, or at the way there. She takes it away by reaching it.
class MapMarkerScript : public Component
{
public:
    void Describe(Description& description) override;

    void StandAt(glm::vec3 point, bool isGoal);  // or only on the way
    void Follow(const SceneObject& target);      // who may walk
    void Hide();
    const SceneObject* GetFollowed() const { return followed.Get(); }

    void OpenMapScreen();  // which shows the sign in its place; the small map may keep it at its edge
    void CloseMapScreen();

    bool isMapScrenOpen = false;
    Ref<SceneObject> markerSprite;  // the sign that maps see

protected:
    void OnFrame() override;

private:
    void Show(glm::vec3 point);
    void MoveTo(glm::vec3 point);  // at its own height

    Ref<const SceneObject> followed;
    Ref<SceneObject> pin;                       // that she sees from afar
    Ref<MapMarkerPathAgentScript> markerAgent;  // leads there
    bool isGoal = false;
};
