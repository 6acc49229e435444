#pragma once
#include "engine/physics/Lump.h"

class SceneObject;

/// Keeps the colliders and bodies that are switched on in Bullet's world. Only this folder calls it.
class PhysicsWorld
{
public:
    // Coming, changing and going. Much may change before the next step or query looks at it, once.
    static void Add(Collider& collider);
    static void Add(Body& body);
    static void Note(Collider& collider);  // its place may be another one
    static void Note(Body& body);
    static void Remake(Collider& collider);
    static void Remake(Body& body);
    static void Remove(Collider& collider);
    static void Remove(Body& body);

    static void TakeUpChanges();
    static void NoticeSettings();  // layers and triggers are plain fields, so nobody tells that they change
    static void EndRun();

    static bool CanMeet(const Lump& a, const Lump& b);
    static Body* FindBody(const SceneObject& object);
    static const Lump* GetLump(const Collider& collider);  // null if it has no shape

    /// A collider's shape, and where that is. Null if it has none.
    struct PlacedShape
    {
        const btCollisionShape* shape = nullptr;
        btTransform place = btTransform::getIdentity();
    };
    static PlacedShape GetShape(const Collider& collider);

    /// Puts the body's object where physics has it. That is no change of its place.
    static void Show(Body& body, const btTransform& place);
    static void Show(Body& body, glm::vec3 position, const glm::quat& rotation);
    static bool IsShowing(const Body* body) { return body && body == shownBody; }

    /// Things that were put elsewhere wake what they touch, until the step is over.
    static void Stir(Lump& lump);
    static void SettleStirred();

    static inline long stepNumber = 1;

private:
    static void TakeUp(Collider& collider);
    static void TakeUp(Body& body);
    static void Make(Collider& collider);
    static void Make(Body& body);
    static void Move(Collider& collider);
    static void TakeOut(Collider& collider);
    static bool HasMovedInBody(const Collider& collider);
    static btTransform GetPlace(const Body& body, const btVector3& middle);

    static inline const Body* shownBody = nullptr;
};
