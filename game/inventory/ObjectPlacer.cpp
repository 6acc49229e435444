#include "game/inventory/ObjectPlacer.h"

#include "engine/models/ModelView.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ContactListeners.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PlayerScript.h"

namespace
{
/// On a ghost: hears what it would bump into.
class PlaceObjCollisionDetector : public Component, public TriggerListener
{
public:
    void Describe(Description&) override {}
    void OnTriggerStay(Collider&) override { isColliding = true; }
    void OnPhysicsStep() override { wasColliding = std::exchange(isColliding, false); }
    bool isColliding = false, wasColliding = false;
};
}  // namespace

static const float GhostLift = std::getenv("LIFT") ? std::atof(std::getenv("LIFT")) : 0.01f;

DESCRIBE(ObjectPlacer) { FIELDS(maxPlaceDistance); }

void ObjectPlacer::ShowGhostOf(PickablesScript* pickable)
{
    World::Destroy(ghost.Get());
    ghost = nullptr;
    placed = pickable;
    if (!pickable)
        return;
    SceneObject* const hidden = World::AddObject("Ghost");
    hidden->SetActive(false);
    SceneObject* const copy = World::Instantiate(*pickable->itemToPlace->GetTemplate(), {.parent = hidden});
    copy->VisitAll(
        [](SceneObject& part)
        {
            part.layer = 14;
            for (const auto& component : part.GetComponents())
                if (auto* collider = dynamic_cast<Collider*>(component.get()))
                    collider->isTrigger = true;
                else if (!dynamic_cast<ModelView*>(component.get()) && !dynamic_cast<Body*>(component.get()))
                    World::Destroy(component.get());
        });
    if (!copy->GetComponent<Body>())
        copy->AddComponent<Body>();
    copy->GetComponent<Body>()->SetKinematic(true);
    copy->AddComponent<PlaceObjCollisionDetector>();
    hidden->SetActive(true);
    ghost = hidden;
}

void ObjectPlacer::OnFrame()
{
    if (!ghost)
        return;
    const SceneObject& eyes = *PlayerScript::Instance()->playerCamera->object;
    const auto hit = Physics::CastRay(eyes.GetPosition(), eyes.GetForward(), maxPlaceDistance, Layers({0, 12}));
    const bool hangs = placed && placed->itemToPlace->isCeilingObject;
    isOnSurface = hit && (hangs ? hit->normal.y < -0.7f : hit->normal.y > 0.9f);
    ghost->SetPosition(isOnSurface ? hit->point + hit->normal * GhostLift : glm::vec3(0, -100, 0));
    ghost->SetAngles({0, placementYaw, 0});
    isGhostColliding = ghost->GetComponentInChildren<PlaceObjCollisionDetector>()->wasColliding;
    for (ModelView* view : ghost->GetComponentsInChildren<ModelView>())
    {
        view->SetOpacity(0.6f);
        view->SetTint(isGhostColliding ? Color{1, 0, 0, 0.6f} : Color{0, 1, 0, 0.6f});
    }
}
