/*
 * Switches the scene objects of a stand on and off to match the tier, stock and artist that it is
 * told of. Besides that, each frame it looks at which side of the counter the camera is on and
 * sets up the stock board for it. The two sides differ in who places the board: on the customers'
 * side StaysInSight is enabled and given a home, on the serving side the board is set to a fixed
 * place.
 */
#include "game/canteen/StandLooks.h"

#include "engine/models/ModelView.h"
#include "engine/people/PersonLook.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/pieces/Label.h"
#include "game/ui/widgets/StaysInSight.h"

#include <algorithm>

DESCRIBE(StandLooks)
{
    FIELDS(tierModels, lockedModel, stockVisual30, stockVisual60, stockVisual100, stockBoard, stockText, boardForServer,
           drawings);
}

// Noted before OnFrame can move the board, since FindBoardPlace works from this place.
void StandLooks::OnCreated() { boardForCustomers = stockBoard->GetLocalPosition(); }

/// On her side of the queue, for whoever sees the stand from there.
glm::vec3 StandLooks::FindBoardPlace(glm::vec3 eyes) const
{
    constexpr float beforeCounter = 1.5f;
    // Measured in the stand's own space. Eyes at x 2, z 3 flip the board's x, say from 0.8 to
    // -0.8; at x 2, z 1 it stays 0.8.
    const bool isBeyondQueue = eyes.x > 0 && eyes.z > beforeCounter;
    return boardForCustomers * glm::vec3(isBeyondQueue ? -1 : 1, 1, 1);
}

void StandLooks::OnFrame()
{
    const Camera* const camera = Camera::GetActive();
    // Without a camera the eyes are at 0, which counts as the customers' side.
    const glm::vec3 eyes = camera ? object->ToLocal(camera->object->GetPosition()) : glm::vec3(0);
    const bool isServing = eyes.z < 0;
    auto& sight = *stockBoard->GetComponent<StaysInSight>();
    sight.home = FindBoardPlace(eyes);
    if (sight.IsEnabled() == isServing)
        sight.SetEnabled(!isServing);
    if (!isServing || stockBoard->GetLocalPosition() == boardForServer)
        return;
    stockBoard->SetLocalPosition(boardForServer);
    stockBoard->GetComponent<Canvas>()->isInFront = true;  // of what stands on the counter
}

void StandLooks::ShowTier(int tier) const
{
    // At -1 no index matches, so all tier models go off and the locked one comes on.
    lockedModel->SetActive(tier < 0);
    for (int other = 0; other < static_cast<int>(tierModels.size()); ++other)
        GetModel(other)->SetActive(other == tier);
}

void StandLooks::ShowStock(int amount, int most) const
{
    // Divided as floats, or 3 of 10 would be 0. That gives 0.3 and the first visual, 4 of 10 the
    // second, 7 of 10 the third; at 0 none is shown.
    const float share = static_cast<float>(amount) / static_cast<float>(most);
    stockVisual30->SetActive(share > 0 && share <= 0.3f);
    stockVisual60->SetActive(share > 0.3f && share <= 0.6f);
    stockVisual100->SetActive(share > 0.6f);

    const std::string number = std::to_string(amount);
    stockBoard->SetActive(true);
    // More than fits is coloured: 12 of 10 has a red 12 before "/10", while 10 of 10 stays plain.
    stockText->SetText((amount > most ? "<#FF393A>" + number + "</color>" : number) + "/" + std::to_string(most));
}

void StandLooks::HideStock() const
{
    for (const Ref<SceneObject>& shown : {stockVisual30, stockVisual60, stockVisual100, stockBoard})
        shown->SetActive(false);
}

void StandLooks::PinDrawing(const PersonLook& artist) const
{
    // Being active is what marks a drawing as taken; with all of them up, nothing happens.
    const auto drawing = std::ranges::find_if(drawings, [](const auto& each) { return !each->IsActive(); });
    if (drawing == drawings.end())
        return;
    // The drawing is still inactive here, so the search has to include inactive objects. It is
    // shown only after it has its colours.
    auto& paper = *(*drawing)->GetComponentInChildren<ModelView>(/*alsoInactive*/ true);
    paper.SetSlot("skin", artist.colors.at("skin"));
    // The scarf's colour goes where the hair's would, so a look with a scarf needs no hair colour
    // here.
    paper.SetSlot("hair", artist.colors.at(artist.colors.contains("scarf") ? "scarf" : "hair"));
    (*drawing)->SetActive(true);
}
