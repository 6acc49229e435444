/*
 * Puts a model before the player's camera while this component is enabled, and takes it away
 * afterwards.
 */
#include "game/interaction/LeftHand.h"

#include "engine/models/ModelView.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "game/interaction/PlayerScript.h"

DESCRIBE(LeftHand) { FIELDS(model, position, rotation); }

void LeftHand::OnEnabled()
{
    constexpr int held = 6;
    // As a child of the camera it follows her view, and position and rotation are relative to
    // that.
    thing = World::AddObject(object->name, PlayerScript::Instance()->playerCamera->object);
    thing->layer = held;
    thing->SetLocalPosition(position);
    thing->SetLocalAngles(rotation);
    auto* const view = thing->AddComponent<ModelView>();
    view->isOnFloor = view->throwsShadow = false;
    view->SetModel(model);
}

void LeftHand::OnDisabled()
{
    // The object may be gone already, for example together with the camera.
    if (thing)
        World::Destroy(thing.Get());
}
