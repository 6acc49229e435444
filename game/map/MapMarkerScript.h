#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Scene.h"

class FollowObjectScript;

/// Stands where the player's mark is. She takes it away by walking there.
class MapMarkerScript : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void OnTriggerEnter(Collider& other) override;

    void OpenMapScreen();  // which shows the sign in its place; the small map may keep it at its edge
    void CloseMapScreen();

    bool isMapScrenOpen = false;
    Ref<SceneObject> markerSprite;  // the sign that maps see
    Ref<Collider> coll;
    Ref<FollowObjectScript> followObject;  // for somebody who walks
};
