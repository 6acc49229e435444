/*
 * Draws the line anew after each frame's movement, from the tip of the rod to the lure or the
 * landed fish.
 */
#include "game/minigames/fishing/FishingRod.h"

#include "engine/models/ModelView.h"
#include "engine/render/Line.h"
#include "engine/scene/Describe.h"

DESCRIBE(FishingRod) { FIELDS(fishingLine, rodTip, landedFish, slack); }

void FishingRod::Land(const std::string& fish)
{
    landedFish->SetModel(fish);
    lure = landedFish->object;
}

void FishingRod::OnLateFrame()
{
    constexpr int pieces = 12;
    fishingLine->points.clear();
    if (!lure)
        return;
    for (int i = 0; i <= pieces; ++i)
    {
        const float share = static_cast<float>(i) / pieces;
        glm::vec3 point = glm::mix(rodTip->GetPosition(), lure->GetPosition(), share);
        // This parabola is 0 at both ends and full in the middle: with a slack of 0.2 the line
        // hangs 0.15 at a quarter and 0.2 halfway.
        point.y -= slack * 4 * share * (1 - share);
        fishingLine->points.push_back(point);
    }
}
