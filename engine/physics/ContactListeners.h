#pragma once
#include <glm/vec3.hpp>

class Collider;

// Components of the collider's object and of its body's object are told of its contacts, as long as the object is
// active. They may destroy, switch off or add anything meanwhile. Whoever is switched off, destroyed or put on another
// layer has left.

/// Hears of what is inside a trigger, or of the triggers that it is in itself.
class TriggerListener
{
public:
    virtual ~TriggerListener() = default;
    virtual void OnTriggerEnter(Collider& /*other*/) {}
    virtual void OnTriggerStay(Collider& /*other*/) {}  // in each physics step, the first one too
    virtual void OnTriggerExit(Collider& /*other*/) {}
};

/// How two solids have met.
struct Collision
{
    Collider* other = nullptr;
    glm::vec3 point{0};
    float speed = 0;  // at which they came together
};

/// Hears of the solids that bump into it.
class CollisionListener
{
public:
    virtual ~CollisionListener() = default;
    virtual void OnCollisionEnter(const Collision& /*collision*/) {}
    virtual void OnCollisionStay(const Collision& /*collision*/) {}  // in each physics step, the first one too
    virtual void OnCollisionExit(Collider& /*other*/) {}
};
