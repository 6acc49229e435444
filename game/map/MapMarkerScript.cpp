#include "game/map/MapMarkerScript.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/map/MapScreenScript.h"
#include "game/player/body/Player.h"
#include "game/ui/widgets/SceneWidgets.h"

DESCRIBE(MapMarkerScript) { FIELDS(markerSprite, coll, followObject); }

void MapMarkerScript::OnTriggerEnter(Collider& other)
{
    if (Player::Is(*other.object))
        MapScreenScript::Instance()->ClearMapMarker();
}

void MapMarkerScript::OpenMapScreen()
{
    isMapScrenOpen = true;
    markerSprite->SetLocalPosition({});
}

void MapMarkerScript::CloseMapScreen() { isMapScrenOpen = false; }
