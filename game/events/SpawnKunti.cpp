/*
 * Shows a hidden object a single time, turned to the player and with a sound, and hides it again
 * after activeDur seconds. OnStarted hides it first; hasSummoned is never cleared here, so further
 * calls of SummonKunti do nothing.
 */
#include "game/events/SpawnKunti.h"

#include "engine/audio/AudioSource.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PlayerScript.h"

DESCRIBE(SpawnKunti)
{
    FIELDS(objectToActive, audioSource, audioName, activeDur);
    OPERATION(SummonKunti);
}

void SpawnKunti::OnStarted() { objectToActive->SetActive(false); }

void SpawnKunti::SummonKunti()
{
    if (hasSummoned || objectToActive->IsActive())
        return;
    hasSummoned = true;
    objectToActive->SetRotation(
        FacingAlong(PlayerScript::Instance()->object->GetPosition() - objectToActive->GetPosition()));
    objectToActive->SetActive(true);
    PlaySummonSound();
    CallLater(this, activeDur, [this] { objectToActive->SetActive(false); });
}

void SpawnKunti::PlaySummonSound()
{
    // Without a source, or without data for audioName, the ghost appears in silence.
    if (!audioSource)
        return;
    if (const AudioData* const sound = AudioManager::Instance()->GetSFXAudioData(audioName))
        audioSource->PlayOneShotScaled(sound->GetClip(), sound->GetVolume());
}
