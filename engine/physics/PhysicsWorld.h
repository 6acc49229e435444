#pragma once
#include "engine/physics/Lump.h"

class SceneObject;

/// Keeps all that is switched on in Bullet's world and lets it go on, step by step. Only this folder calls it.
class PhysicsWorld
{
public:
    static void Step();
    static void ShowSmoothBodies(float share);
    static void EndRun();

    /// For queries: all that was added, changed or moved until now is in its place.
    static btCollisionWorld& GetUpToDate();

    // Coming, changing and going. Much may change before the next step or query looks at it once.
    static void Add(Collider& collider);
    static void Add(Body& body);
    static void Note(Collider& collider);  // its place may be another one
    static void Note(Body& body);
    static void Remake(Collider& collider);
    static void Remake(Body& body);
    static void Remove(Collider& collider);
    static void Remove(Body& body);
    static void Send(Body& body);  // to where it shall be with the next step

    static Body* FindBody(const SceneObject& object);
    static const Lump* GetLump(const Collider& collider);  // null if it has no shape

    /// Its shape, and where that is. Without one the collider is not there.
    struct PlacedShape
    {
        const btCollisionShape* shape = nullptr;
        btTransform place = btTransform::getIdentity();
        const btCollisionObject* rigid = nullptr;
    };
    static PlacedShape GetShape(const Collider& collider);

    static bool CanMeet(const Lump& a, const Lump& b);
    static float GetThickness(const Lump& lump);  // where it is thinnest
    static long GetStepNumber() { return stepNumber; }
    static bool IsShown(const Body* body) { return body && body == shownBody; }  // being put where physics has it

private:
    static void NoticeSettings();
    static void TakeUpChanges();
    static void TakeUp(Collider& collider);
    static void TakeUp(Body& body);
    static void Make(Collider& collider);
    static void Make(Body& body);
    static void Move(Collider& collider);
    static void TakeOut(Collider& collider);
    static void SetOff(Body& body);
    static void Arrive(Body& body);
    static void Prepare(Body& body);
    static void Finish(Body& body);
    static void Show(Body& body, const btTransform& place);
    static btTransform GetPlace(const Body& body, const btVector3& middle);

    static inline long stepNumber = 1;
    static inline const Body* shownBody = nullptr;
};
