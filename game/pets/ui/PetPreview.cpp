/*
 * Puts one model at a time under its object and plays tricks, meals and growth with it. Both pets
 * and houses go through ShowModel, which replaces the former model, places the new one and darkens
 * it if it is not owned. ShowGrowth uses the pet without a check, so ShowPet must have come
 * before.
 */
#include "game/pets/ui/PetPreview.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/models/ModelView.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioManager.h"
#include "game/pets/Pet.h"
#include "game/pets/PetData.h"
#include "game/pets/PetHouseData.h"
#include "game/pets/PetHouseModel.h"

DESCRIBE(PetPreview)
{
    FIELDS(firstAngle, hearts, confetti);
    OPERATION(PlayTrick);
}

void PetPreview::ShowPet(const PetData& data)
{
    ShowModel(data);
    pet = model->GetComponent<Pet>();
    pet->Spawn(data);
    // In real time the animations go on even while the game's time is slowed or stopped.
    for (Animator* const animator : model->GetComponentsInChildren<Animator>())
        animator->isRealTime = true;
    model->GetComponent<AudioSource>()->spatialShare = 0;  // it is far from the player
    PlayTrick();
}

void PetPreview::ShowHouse(const PetHouseData& data)
{
    ShowModel(data);
    model->GetComponent<PetHouseModel>()->SetupModel();
}

void PetPreview::ShowModel(const PetItemData& data)
{
    if (model)
        World::Destroy(model.Get());
    model = World::Instantiate(*data.GetTemplate(), {.parent = object});
    model->SetLocalPosition(data.modelPreviewPos);
    model->SetLocalScale(data.modelPreviewScale);
    model->SetLayerOfAll(object->layer);
    FaceCamera();
    if (data.IsOwned())
        return;
    constexpr Color shadow{0.23f, 0.29f, 0.36f, 1};
    // Inactive views are included, so a part that is switched on later does not give away its
    // colours.
    for (ModelView* const view : model->GetComponentsInChildren<ModelView>(/*alsoInactive*/ true))
        view->SetTint(shadow);
}

void PetPreview::FaceCamera() { object->SetLocalAngles({0, firstAngle, 0}); }

void PetPreview::PlayTrick()
{
    if (!pet)
        return;
    // Turns the model back first, so the trick is seen from the intended side even if the object
    // has been rotated.
    FaceCamera();
    pet->PlayTrick();
}

void PetPreview::ShowMeal()
{
    FaceCamera();
    AudioManager::Instance()->PlaySFX("Munch");
    hearts->Play();
}

/// It pops up to its new size.
void PetPreview::ShowGrowth()
{
    // Comes before the size is read, so that any change of scale it makes is part of the target. A
    // size of 2 then starts at 1.5 and the tween brings it back to 2.
    pet->SyncPetLevelData();
    const glm::vec3 size = model->GetLocalScale();
    model->SetLocalScale(size * 0.75f);
    ScaleTo(model.Get(), size, {.seconds = 0.5f, .ease = EaseType::easeOutBack, .isRealTime = true});
    confetti->Play();
    AudioManager::Instance()->PlaySFX("LevelUpSFX");
    PlayTrick();
}
