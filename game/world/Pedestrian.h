#pragma once
#include "engine/animation/Animator.h"
#include "engine/scene/Listed.h"

#include <glm/vec2.hpp>

class NpcMovement;
class PersonView;
class Routine;

namespace Ombrith
{
class Waypoint;
}

enum class PedestrianMovementType
{
    WALK,
    RUN
};

/// Somebody who comes through the street, stops here and there, and leaves.
class Pedestrian : public Listed<Pedestrian>
{
public:
    void Describe(Description& description) override;

    void Come(Ombrith::Waypoint& from);  // and takes the way that goes on from there
    Event<> onPedestrianSpawned;

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    Routine PassThrough();
    void WalkOn();
    bool IsNearTarget() const;
    void GoToStop();
    void BeAtStop();

    PedestrianMovementType movementType = PedestrianMovementType::WALK;
    bool randomMovementType = false;  // every other one of this kind runs
    glm::vec2 walkSpeed{1};           // metres a second; each has her own
    Ref<Animator> companion;          // a child of her object, who walks when she does

    Ref<Ombrith::Waypoint> target, stop;
    glm::vec3 aside{0};  // how she keeps to the ways, so that nobody follows in another's steps
    NpcMovement* movement = nullptr;
    Animator* animator = nullptr;
    PersonView* view = nullptr;
    bool hasBought = false;  // and holds it
};
