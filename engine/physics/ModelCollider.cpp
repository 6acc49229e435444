#include "engine/physics/ModelCollider.h"

#include "engine/base/Log.h"
#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"

#include <BulletCollision/CollisionShapes/btShapeHull.h>
#include <btBulletCollisionCommon.h>
#include <map>
#include <utility>

DESCRIBE(ModelCollider) { Collider::Describe(description); }

/// Null if there is no such model.
static const Model* FindModel(const SceneObject& object)
{
    auto* const view = object.GetComponent<ModelView>();
    return view ? view->GetProp().model : nullptr;
}

void ModelCollider::OnLateFrame()
{
    const auto* const view = object->GetComponent<ModelView>();
    if (view && std::exchange(knownChanges, view->GetChanges()) != view->GetChanges())
        ChangeForm();
}

template <class Visitor> static void VisitTriangles(const Model& model, const Visitor& visit)
{
    for (const Mesh* mesh : {&model.solid[1], &model.glass})
        for (std::size_t i = 0; i < mesh->triangles.size(); i += 3)
            visit(mesh->vertices[mesh->triangles[i]].position, mesh->vertices[mesh->triangles[i + 1]].position,
                  mesh->vertices[mesh->triangles[i + 2]].position);
}

static btVector3 ToBullet(glm::vec3 vector) { return {vector.x, vector.y, vector.z}; }

namespace
{
/// One for all objects that look the same.
struct SharedTriangles
{
    explicit SharedTriangles(const Model& model)
    {
        const auto add = [this](glm::vec3 a, glm::vec3 b, glm::vec3 c)
        { triangles.addTriangle(ToBullet(a), ToBullet(b), ToBullet(c)); };
        VisitTriangles(model, add);
        shape = std::make_unique<btBvhTriangleMeshShape>(&triangles, /*useQuantizedAabbCompression*/ true);
        shape->setMargin(0);
    }

    btTriangleMesh triangles;
    std::unique_ptr<btBvhTriangleMeshShape> shape;
};
}  // namespace

/// Few corners are enough for what falls.
static Collider::Form Wrap(const Model& model, glm::vec3 scale)
{
    glm::vec3 low(1e6f), high(-1e6f);
    const auto stretch = [&](auto... corners)
    { ((low = glm::min(low, corners), high = glm::max(high, corners)), ...); };
    VisitTriangles(model, stretch);
    const glm::vec3 middle = (low + high) * 0.5f;

    btConvexHullShape all;
    const auto add = [&](auto... corners)
    { (all.addPoint(ToBullet((corners - middle) * scale), /*recalculateLocalAabb*/ false), ...); };
    VisitTriangles(model, add);
    all.recalcLocalAabb();
    all.setMargin(0);
    btShapeHull few(&all);
    few.buildHull(/*margin*/ 0);
    auto hull = std::make_unique<btConvexHullShape>(&few.getVertexPointer()->x(), few.numVertices());
    hull->setMargin(0.005f);
    return {std::move(hull), middle};
}

Collider::Form ModelCollider::MakeForm(glm::vec3 scale, bool isConvex) const
{
    const Model* const model = FindModel(*object);
    if (!model || model->solid[1].triangles.empty())
    {
        LogWarning("{} has a ModelCollider but no model, so nothing can touch it", object->name);
        return {};
    }
    if (isConvex)
        return Wrap(*model, scale);
    static auto& shared = *new std::map<const Model*, SharedTriangles>;  // colliders may live until the very end
    SharedTriangles& triangles = shared.try_emplace(model, *model).first->second;
    return {std::make_unique<btScaledBvhTriangleMeshShape>(triangles.shape.get(), ToBullet(scale))};
}

void ModelCollider::AddTriangles(std::vector<glm::vec3>& corners) const
{
    if (const Model* model = FindModel(*object))
        VisitTriangles(*model, [&](auto... local) { (corners.push_back(object->ToWorld(local)), ...); });
}
