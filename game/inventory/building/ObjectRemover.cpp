/*
 * Takes away built things in a mode of its own, which shuts out placing: Activate(true) ends
 * placing through the selector, and the selector's SetPlacing(true) ends this mode. So one press
 * of "Build" either places or removes. While the mode is on, each frame looks for a thing along
 * the player's aim, colours it, and destroys it on that press.
 */
#include "game/inventory/building/ObjectRemover.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/models/ModelView.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/Layer.h"
#include "game/core/audio/AudioManager.h"
#include "game/inventory/ObjectPlacer.h"
#include "game/inventory/building/ObjectSelector.h"

#include <algorithm>

DESCRIBE(ObjectRemover) { FIELDS(objectPlacer, objectSelector, ignoredTags, maxHitDistance, outlineColor); }

void ObjectRemover::Activate(bool on)
{
    isRemoverActive = on;
    // Toggle(false) ends in SetPlacing(false), which does not call back here, so the two don't
    // call each other in a circle.
    if (isRemoverActive)
        objectSelector->Toggle(false);
    else
        Highlight(nullptr);
}

void ObjectRemover::OnFrame()
{
    if (Input::WasPressedThisFrame("Remove Things"))
        isRemoverActive ? objectSelector->SetPlacing(true) : Activate(true);
    if (!isRemoverActive)
        return;
    Highlight(objectSelector->SeesPlace() ? FindThing() : nullptr);
    if (!highlightedObject || !Input::WasPressedThisFrame("Build"))
        return;
    LogNote("Removed {}", highlightedObject->name);
    World::Destroy(highlightedObject.Get());
    AudioManager::Instance()->PlaySFX("Poof");
}

SceneObject* ObjectRemover::FindThing() const
{
    const Camera& eyes = *object->GetComponentInChildren<Camera>();
    const glm::vec3 way = eyes.GetDirection(objectPlacer->aim);
    const auto hit = Physics::CastRay(eyes.object->GetPosition(), way, maxHitDistance, solidLayers);
    // Only this one hit counts: if it is a wall, a thing behind it is not found. The layer is that
    // of the part hit, while tag and result belong to the object with the body.
    const bool isThing = hit && hit->object->layer == Layer::Pickable;
    return isThing && !std::ranges::count(ignoredTags, hit->bodyObject->tag) ? hit->bodyObject : nullptr;
}

void ObjectRemover::Highlight(SceneObject* thing)
{
    const auto paint = [this](const Color& color)
    {
        for (ModelView* view : highlightedObject->GetComponentsInChildren<ModelView>())
            view->SetTint(color);
    };
    if (highlightedObject.Get() == thing)
        return;
    // Has to run before the new thing is stored, since paint works on whatever highlightedObject
    // holds.
    if (highlightedObject)
        paint({1, 1, 1, 0});
    highlightedObject = thing;
    if (highlightedObject)
        paint(outlineColor);
}
