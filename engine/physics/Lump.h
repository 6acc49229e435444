#pragma once
#include <btBulletDynamicsCommon.h>
#include <cstdint>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <vector>

class Body;
class Collider;

inline btVector3 ToBullet(glm::vec3 vector) { return {vector.x, vector.y, vector.z}; }
inline glm::vec3 FromBullet(const btVector3& vector) { return {vector.x(), vector.y(), vector.z()}; }
inline btQuaternion ToBullet(const glm::quat& rotation) { return {rotation.x, rotation.y, rotation.z, rotation.w}; }
inline glm::quat FromBullet(const btQuaternion& rotation)
{
    return {rotation.w(), rotation.x(), rotation.y(), rotation.z()};
}

/// What is one thing for Bullet: all solids of a dynamic body together, or any other collider alone.
struct Lump
{
    std::vector<Collider*> colliders;  // as its shape is made up
    Body* body = nullptr;
    bool isDynamic = false;
    bool isTrigger = false;
    bool isScenery = false;
    std::uint32_t layers = 0;
    std::uint32_t meets = 0;

    std::vector<std::unique_ptr<btCollisionShape>> shapes;  // of the colliders, and last the one that joins several
    std::vector<btTransform> places;                        // of the colliders' objects in that of a dynamic body
    btVector3 middle{0, 0, 0};                              // of the whole, in its object
    std::unique_ptr<btRigidBody> rigid;

    long movedIn = 0;                                 // a physics step
    btVector3 velocity{0, 0, 0};                      // with which it went into that step ...
    btTransform before = btTransform::getIdentity();  // ... and from where
    bool isAwake = false;                             // it is dynamic and does not rest

    /// Makes one shape of all, each at its place in the body, and finds the middle of its mass.
    void JoinShapes(const std::vector<btTransform>& shapePlaces);

    /// The last thing before it comes into the world. Without a mass it goes only where it is put.
    void MakeRigid(float mass, const btTransform& place);

    float GetThickness() const;  // where it is thinnest
};

inline Lump& LumpOf(const btCollisionObject& rigid) { return *static_cast<Lump*>(rigid.getUserPointer()); }
inline Lump& LumpOf(const btBroadphaseProxy& proxy)
{
    return LumpOf(*static_cast<const btCollisionObject*>(proxy.m_clientObject));
}
