#pragma once
#include "engine/physics/Layers.h"
#include "engine/scene/Scene.h"

class Camera;

/// Flies a camera through the scene, at the height of the player's eyes or lower, and takes pictures. The game stands
/// still meanwhile.
class PhotoModeScript : public Component
{
public:
    void Describe(Description& description) override;

    void StartPhotoMode();  // from where she stands and looks
    void EndPhotoMode();
    bool IsOn() const { return cameraRig->IsActive(); }
    bool ToggleCrouch() { return isCrouched = !isCrouched; }  // true: it is low now
    void Capture();

protected:
    void OnFrame() override;

private:
    void Move(float seconds);
    void FollowGround(float seconds);
    void Turn();
    bool IsBlocked(glm::vec3 way, glm::vec3 aside) const;
    float GetHeight() const { return isCrouched ? cameraHeightWhenCrouched : cameraHeightFromFloor; }
    Routine SavePhotoToGallery(std::string folder, std::string file, glm::ivec2 size, std::vector<std::uint8_t> pixels);
    void OnPhotoSaved(bool isSaved, const std::string& folder) const;

    Ref<SceneObject> cameraRig;  // moves and turns to the sides; the camera on it looks up and down
    Ref<Camera> photoCamera;
    LayerMask cameraMovementRaycastLayerMask;  // what is in its way, and carries it
    float cameraHeightFromFloor = 1.75f, cameraHeightWhenCrouched = 1.2f;
    float playerCollisionRadius = 1;
    float cameraMoveSpeed = 5;  // metres a second
    std::string album;          // the name of the folder, and the first word of its files

    bool isCrouched = false;
};
