/*
 * Gives a model's triangles to Bullet in two ways. What stands still uses a triangle tree that is
 * shared by all objects with the same recipe and sorted in the background; a trigger or what falls
 * gets a small convex hull of its own. Prepare starts the work and tells when it is done, so that
 * MakeForm and AddTriangles need not wait for it. OnLateFrame asks for a new form when the
 * ModelView has changed.
 */
#include "engine/physics/ModelCollider.h"

#include "engine/base/Background.h"
#include "engine/base/Future.h"
#include "engine/base/Hash.h"
#include "engine/base/Log.h"
#include "engine/models/ModelView.h"
#include "engine/physics/Body.h"
#include "engine/scene/Describe.h"

#include <BulletCollision/CollisionShapes/btShapeHull.h>
#include <btBulletCollisionCommon.h>
#include <map>
#include <utility>

DESCRIBE(ModelCollider) { Collider::Describe(description); }

/// Null if there is no such model.
static const Model* FindModel(const SceneObject& object)
{
    const auto* const view = object.GetComponent<ModelView>();
    const auto product = view ? Looks::Models().GetProduct(view->GetModel(), ModelUse::Touched)
                              : std::shared_future<ModelShop::Product>();
    // Waits here if the model is not finished. The pointer outlives this local future, so it
    // relies on the shop to keep the product.
    return product.valid() ? &product.get().model : nullptr;
}

template <class Visitor> static void VisitTriangles(const Model& model, const Visitor& visit)
{
    // Solid ones first, then glass, which is the order in which hits number them.
    for (const Mesh* mesh : {&model.solid[1], &model.glass})
        for (std::size_t i = 0; i < mesh->triangles.size(); i += 3)
            visit(mesh->vertices[mesh->triangles[i]].position, mesh->vertices[mesh->triangles[i + 1]].position,
                  mesh->vertices[mesh->triangles[i + 2]].position);
}

static btVector3 ToBullet(glm::vec3 vector) { return {vector.x, vector.y, vector.z}; }

namespace
{
/// One for all objects that look the same. It reads the triangles where the model has them. Nothing can touch a model
/// that has no solid ones, and it has no shape.
struct SharedTriangles
{
    explicit SharedTriangles(const Model& model)
    {
        // The shape stays null even if there is glass, so callers have to rule this case out
        // before they use it.
        if (model.solid[1].triangles.empty())
            return;
        // The order matters: solid is part 0 and glass part 1, by which MakeHit tells them apart.
        Add(model.solid[1]);
        Add(model.glass);
        shape = std::make_unique<btBvhTriangleMeshShape>(&triangles, /*useQuantizedAabbCompression*/ true);
        shape->setMargin(0);
    }

    void Add(const Mesh& mesh)
    {
        // There may be no vertex to point at. An empty glass mesh adds no part.
        if (mesh.triangles.empty())
            return;
        btIndexedMesh part;
        part.m_numTriangles = static_cast<int>(mesh.TriangleCount());
        part.m_triangleIndexBase = reinterpret_cast<const unsigned char*>(mesh.triangles.data());
        part.m_triangleIndexStride = 3 * sizeof(mesh.triangles[0]);
        part.m_numVertices = static_cast<int>(mesh.vertices.size());
        // Bullet copies nothing here. It steps from position to position over the rest of each
        // Vertex, so the model must live as long as this and must not change its lists.
        part.m_vertexBase = reinterpret_cast<const unsigned char*>(&mesh.vertices[0].position);
        part.m_vertexStride = sizeof(Vertex);
        triangles.addIndexedMesh(part);
    }

    // Declared before the shape, which points to it and so has to go first.
    btTriangleIndexVertexArray triangles;
    std::unique_ptr<btBvhTriangleMeshShape> shape;
};

using Sharing = std::shared_future<std::unique_ptr<SharedTriangles>>;

/// Begins to sort the triangles of that model beside the running game.
Sharing& Share(const std::string& recipe)
{
    static auto& shared = *new std::map<std::string, Sharing>;  // colliders may live until the very end
    Sharing& sharing = shared[recipe];
    // A recipe without a product leaves the future invalid, and the next call tries again. The
    // reference stays good, since a map does not move its entries.
    if (!sharing.valid())
        if (const auto product = Looks::Models().GetProduct(recipe, ModelUse::Touched); product.valid())
            sharing = Background::Run([product] { return std::make_unique<SharedTriangles>(product.get().model); },
                                      [product] { return IsDone(product); });
    return sharing;
}

btBvhTriangleMeshShape& GetTriangles(const SceneObject& object)
{
    // Waits until the tree is sorted. The object must have a ModelView whose model has solid
    // triangles, else there is no shape; both callers find that out first.
    return *Share(object.GetComponent<ModelView>()->GetModel()).get()->shape;
}
}  // namespace

bool ModelCollider::Prepare()
{
    const auto* const view = object->GetComponent<ModelView>();
    if (!view)
        return true;
    // The hull is made from the model itself, so sorting the triangles would be wasted.
    if (isTrigger || object->GetComponentInParents<Body>())
        return Looks::Models().Order(view->GetModel(), ModelUse::Touched);
    const Sharing& sharing = Share(view->GetModel());
    // With no such model there is nothing to wait for, and it counts as prepared.
    return !sharing.valid() || IsDone(sharing);
}

/// The models of a new scene are made side by side, before the first collider waits for one.
void ModelCollider::OnCreated() { Prepare(); }

void ModelCollider::OnLateFrame()
{
    const auto* const view = object->GetComponent<ModelView>();
    // The exchange remembers the new count while it compares the old one, so one change makes one
    // new form.
    if (view && std::exchange(knownChanges, view->GetChanges()) != view->GetChanges())
        ChangeForm();
}

/// Few corners are enough for what falls.
static Collider::Form Wrap(const Model& model, glm::vec3 scale)
{
    // Turned inside out, so that the first corner sets both. The caller makes sure that there is
    // one.
    glm::vec3 low(1e6f), high(-1e6f);
    const auto stretch = [&](auto... corners)
    { ((low = glm::min(low, corners), high = glm::max(high, corners)), ...); };
    VisitTriangles(model, stretch);
    const glm::vec3 middle = (low + high) * 0.5f;

    btConvexHullShape all;
    // The hull is scaled but the middle is not, for it is a place in the object. From x = 0 to 2
    // with a scale of 3 the middle is 1, and the corner at 2 becomes (2 - 1) * 3 = 3. The box is
    // worked out once after all points instead of for each.
    const auto add = [&](auto... corners)
    { (all.addPoint(ToBullet((corners - middle) * scale), /*recalculateLocalAabb*/ false), ...); };
    VisitTriangles(model, add);
    all.recalcLocalAabb();
    all.setMargin(0);
    // Samples the full hull in a limited number of directions, which leaves only a few corners.
    // The new shape copies them, so this one may go.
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
    // Only the scale belongs to this collider. The tree is shared and not owned, and its triangles
    // are already in the object's space, so the middle stays 0.
    auto shape = std::make_unique<btScaledBvhTriangleMeshShape>(&GetTriangles(*object), ToBullet(scale));
    shape->setUserIndex(static_cast<int>(model->solid[1].TriangleCount()));  // the number of the first one of glass
    return {std::move(shape)};
}

void ModelCollider::AddTriangles(std::vector<glm::vec3>& corners, const Bounds& within) const
{
    struct Visitor : btTriangleCallback
    {
        Visitor(std::vector<glm::vec3>& corners, const glm::mat4& place) : corners(corners), place(place) {}
        void processTriangle(btVector3* local, int, int) override
        {
            for (int i = 0; i < 3; ++i)
                corners.emplace_back(place * glm::vec4(local[i].x(), local[i].y(), local[i].z(), 1));
        }
        std::vector<glm::vec3>& corners;
        const glm::mat4& place;
    };

    const Model* const model = FindModel(*object);
    if (!model || model->solid[1].triangles.empty())
        return;
    const glm::mat4 toLocal = glm::inverse(object->GetPlace());
    glm::vec3 low(1e6f), high(-1e6f);
    // The eight corners of the bounds, one bit an axis: 5 is low x, high y, low z. The box around
    // them in the object's space may be larger than the bounds when the object is turned, so some
    // triangles outside come along.
    for (int corner = 0; corner < 8; ++corner)
    {
        const glm::vec3 world(corner & 1 ? within.low.x : within.high.x, corner & 2 ? within.low.y : within.high.y,
                              corner & 4 ? within.low.z : within.high.z);
        const glm::vec3 local = toLocal * glm::vec4(world, 1);
        low = glm::min(low, local);
        high = glm::max(high, local);
    }
    Visitor visitor(corners, object->GetPlace());
    // The shared tree has no scale; the object's place brings it in when the visitor turns corners
    // into world ones.
    GetTriangles(*object).processAllTriangles(&visitor, ToBullet(low), ToBullet(high));
}

std::size_t ModelCollider::GetSurfaceHash() const
{
    const auto* const view = object->GetComponent<ModelView>();
    const std::string model = view ? view->GetModel() : "";
    // Takes the recipe and the bytes of the place, so moving, turning or scaling changes it, and
    // it need not wait for the triangles.
    return 31 * HashOf(model.data(), model.size()) + HashOf(&object->GetPlace(), sizeof(glm::mat4));
}
