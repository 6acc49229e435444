#pragma once
#include "engine/physics/Bounds.h"
#include "engine/scene/Scene.h"

#include <memory>
#include <vector>

class Body;
class btCollisionShape;
struct Lump;

/// A solid that others bump into, or a trigger that only notices them. Moves with its object.
class Collider : public Component
{
public:
    Collider();
    ~Collider() override;
    void Describe(Description& description) override;

    bool isTrigger = false;

    // Of a dynamic body's colliders the first one counts; the others keep what they have when they are switched on.
    float friction = 0.8f;  // 0 is ice; what two things have together is the product
    float bounce = 0;       // the share of its speed with which a thrown thing comes back

    /// That of its object or of the nearest parent that has one. Null for what stands still or is moved by its place.
    Body* GetBody() const;

    // In the world.
    Bounds GetBounds() const;
    glm::vec3 GetClosestPoint(glm::vec3 point) const;  // the point itself if it is inside

    /// Its surface in the world, three corners a triangle: for navigation. What lies outside the bounds may be left
    /// out.
    virtual void AddTriangles(std::vector<glm::vec3>& corners, const Bounds& within) const = 0;
    virtual std::size_t GetSurfaceHash() const;  // the same for the same triangles

    /// A shape around its middle, which is a place in the object.
    struct Form
    {
        std::unique_ptr<btCollisionShape> shape;
        glm::vec3 middle{0};
    };

protected:
    /// What falls needs a convex one. Without a shape the collider is not there.
    virtual Form MakeForm(glm::vec3 scale, bool isConvex) const = 0;
    void ChangeForm();  // it is to be made again

    void OnEnabled() override;
    void OnMoved() override;
    void OnDisabled() override;

private:
    friend class PhysicsStep;
    friend class PhysicsWorld;

    // As PhysicsWorld knows it.
    std::unique_ptr<Lump> lump;  // its own, unless it is in that of its body
    Body* body = nullptr;
    glm::vec3 scale{1};
    int layer = 0;
    bool wasTrigger = false;
    bool isNoted = false;    // PhysicsWorld will look at it
    bool isOutdated = true;  // it has to be made anew
    int number = -1;         // among all that are switched on
    bool hasMoved = false;   // so triggers must notice it even without a body
};
