/*
 * Paints a surface with what is in a can, and shows that paint again from the save. ApplyPaint
 * writes the record first, then Spread lets a temporary coat grow over the mesh. When it has
 * grown, ShowSavedPaint removes the coat and puts the recorded paint on the mesh itself, so the
 * record decides how the surface ends up.
 */
#include "game/activities/paint/PaintableSurfaceScript.h"

#include "engine/models/ModelView.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/FreshPaint.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/activities/paint/PaintCanScript.h"
#include "game/core/GameManager.h"
#include "game/core/Layer.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/save/OfflineDataManager.h"

DESCRIBE(PaintableSurfaceScript)
{
    FIELDS(surfaceID, mesh, slot, ground);
    if (!Looks::Paints().Knows(ground, {}))
        description.ReportFault("finds no paint \"" + ground + '"');
    OPERATION(ApplyPaint);
}

void PaintableSurfaceScript::OnStarted()
{
    GameManager::WaitUntilInitialize(this, &PaintableSurfaceScript::ShowSavedPaint);
}

/// A paint that only another version of the game has stays in the save, and the surface as it is.
void PaintableSurfaceScript::ShowSavedPaint()
{
    World::Destroy(freshCoat.Get());
    for (const PaintableSurfaceSaveData& saved : OfflineDataManager::Instance()->paintableSurfaceDataList)
        if (mesh && saved.surfaceID == surfaceID
            && (saved.appliedPaintID.empty() || Looks::Paints().Knows(saved.appliedPaintID, {})))
            mesh->SetSlot(slot, PaintOver(saved.appliedPaintID));
}

/// A can without paint takes off what is there.
void PaintableSurfaceScript::ApplyPaint(SceneObject* given)
{
    const auto* const can = given->GetComponent<PaintCanScript>();
    if (!can)
        return;
    // Brings the mesh to the paint recorded so far, so the new coat spreads over a finished one.
    ShowSavedPaint();  // the last one may still be on its way
    const std::string paintID = can->GetItemProperties();
    // Has to be written before Spread, whose end reads it back.
    FindOrAdd<&PaintableSurfaceSaveData::surfaceID>(OfflineDataManager::Instance()->paintableSurfaceDataList, surfaceID)
        .appliedPaintID = paintID;
    AudioManager::Instance()->PlaySFX("applyPaint");
    // Without a mesh, or with a paint that is not known, there is nothing to spread.
    if (mesh && Looks::Paints().Knows(paintID, {}))
        Spread(paintID);
    else
        ShowSavedPaint();
}

void PaintableSurfaceScript::Spread(const std::string& paintID)
{
    constexpr float farthest = 10, seconds = 1.8f;
    const SceneObject& eyes = *PlayerScript::Instance()->playerCamera->object;
    const auto seen = Physics::CastRay(eyes.GetPosition(), eyes.GetForward(), farthest, fixedLayers);

    freshCoat = World::AddObject("Fresh paint", mesh->object);
    freshCoat->AddComponent<ModelView>()->CoverWithFreshPaint(*mesh, slot, PaintOver(paintID));
    SceneObject* const spot = World::AddObject("Spot", freshCoat.Get());
    // Paint starts where the player looks, or at the surface's own position if the ray meets
    // nothing within 10.
    spot->SetPosition(seen ? seen->point : object->GetPosition());
    auto* const paint = spot->AddComponent<FreshPaint>();
    const TweenCourse course{.seconds = seconds, .ease = EaseType::easeInQuad, .onDone = [this] { ShowSavedPaint(); }};
    // The easing is quadratic: halfway through the 1.8 seconds the share is 0.25 and the paint
    // reaches 2.5 of 10.
    Tweens::Run(paint, course, [paint](float share) { paint->reach = share * farthest; });
}

std::string PaintableSurfaceScript::PaintOver(const std::string& paintID) const
{
    if (paintID.empty())
        return "";  // as its model was made
    const bool hasPattern = Looks::Paints().Mix(paintID).pattern != 0;
    // A plain colour is laid over the ground, so "red" on "white" becomes "white*red*1". A paint
    // with a pattern is used by itself.
    return hasPattern ? paintID : ground + '*' + paintID + "*1";
}
