#pragma once
#include "engine/audio/SoundName.h"
#include "game/interaction/TriggerEventBaseClass.h"

/// Leads from one floor to another. She climbs it along a straight path and looks along its z axis.
class Ladder : public TriggerEventBaseClass
{
public:
    Ladder() { clearInteractionOnInteract = false; }  // she can let go and take hold again
    void Describe(Description& description) override;
    void Execute() override;
    bool IsOffered() const override;  // not while she climbs: then the same key lets go
    void TryClimb();                  // for data: she walks against it, not only past it

    glm::vec3 GetUp() const;
    glm::vec3 GetGrip(glm::vec3 feet) const;            // on the path, but not where one steps off
    const SceneObject* FindExit(glm::vec3 feet) const;  // null on the way

    SoundName climbSound;     // of taking hold
    SoundName climbingSound;  // of going up and down

private:
    float GetHeight(glm::vec3 place) const;  // along the path

    float pathLength = 10;
    glm::vec3 pathOffset{0, 0, -0.5f};       // to its lower end
    Ref<SceneObject> topPoint, bottomPoint;  // where one steps off, on the floors above and below
};
