/*
 * Works out how much of the screen's height a cropped camera fills.
 */
#include "engine/render/CameraCrop.h"

#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"

#include <algorithm>

DESCRIBE(CameraCrop) { FIELDS(targetAspect); }

float CameraCrop::GetShare(const Camera& camera, float screenWidthToHeight)
{
    const auto* const crop = camera.object->GetComponent<CameraCrop>();
    const bool isCropped = crop && crop->IsEnabled() && !camera.HasImage();
    // A 4:3 screen with 16:9 gives 4 / 3 * 9 / 16 = 0.75.
    return isCropped ? std::min(screenWidthToHeight * crop->targetAspect.y / crop->targetAspect.x, 1.0f) : 1;
}
