#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

#include <optional>

class Camera;
class PickablesScript;
struct Hit;
struct LayerMask;

/// Shows where a thing would stand or hang: a ghost of it, green where there is room. It lies below the camera through
/// which the player looks for the place.
class ObjectPlacer : public Component
{
public:
    void Describe(Description& description) override;

    void ShowGhostOf(PickablesScript* newThing);  // null: none
    bool IsOnSurface() const { return surface.has_value(); }
    bool CanPlace() const { return ghost && canPlace; }
    const SceneObject& GetGhost() const { return *ghost; }

    void SnapRotate();                     // to the next quarter of a turn
    void TryAddRotation(bool isPositive);  // a little, in each frame
    void SetFacesPlacer(bool faces);       // until it is turned by hand

    glm::vec2 aim{0.5f};  // where on the camera's picture, (0, 0) at the bottom left

    Event<> OnGhostObjectCreation, OnGhostObjectDestroy;
    Event<> OnGhostObjectPlace;  // raised by whoever has put the thing where the ghost is

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    /// What it stands on or hangs from.
    struct Surface
    {
        glm::vec3 point, normal;
    };
    std::optional<Surface> FindSurface() const;
    bool IsFloor(glm::vec3 place) const;
    bool Suits(const Hit& hit) const;
    void Face();
    std::optional<glm::vec3> FindTableEdge() const;
    glm::quat GetTurn() const;
    bool FindRoom();
    bool FitsAt(glm::vec3 place);
    bool Touches(LayerMask layers) const;
    void Paint(bool isGreenNow);

    float maxPlaceDistance = 10;
    float continuousRotationSpeed = 7;  // degrees a second
    // Towards the player, or a table: as long as she does not turn it herself, or only once. Never what goes on a wall.
    bool faceMeOnPickupUntilManualRotate = false, faceMeOnlyOnPickup = false;
    bool resetRotationAfterPlace = false;  // or the next thing begins as the last one stands

    const Camera* eyes = nullptr;
    Ref<PickablesScript> thing;
    Ref<SceneObject> ghost;
    std::optional<Surface> surface;
    bool canPlace = false, isGreen = false;
    bool isFacingPlacer = false;
    float placementYaw = 0;
};
