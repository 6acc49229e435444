/*
 * Fits its object to the running map cameras after the frame's other updates.
 */
#include "game/map/MapSign.h"

#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"

DESCRIBE(MapSign) { FIELDS(size); }

void MapSign::OnLateFrame()
{
    for (const Camera* map : Camera::GetRunning())
        if (map && map->orthographicSize > 0)
        {
            // Pixels become metres: with orthographicSize 30 and an image 600 pixels high, 56
            // pixels are 56 * 60 / 600 = 5.6 metres.
            const float width = size * 2 * map->orthographicSize / map->imageHeight;
            glm::vec3 place = object->GetParent()->GetPosition();
            place.y = map->object->GetPosition().y - 0.1f * width;  // nothing covers it there
            object->SetPosition(place);
            object->SetRotation(map->object->GetRotation());
            object->SetLocalScale(glm::vec3(width));
        }
}
