#pragma once
#include "engine/scene/Scene.h"
#include "game/core/audio/AudioID.h"

class AudioSource;

/// A ghost who shows up once in each visit, for a moment.
class SpawnKunti : public Component
{
public:
    void Describe(Description& description) override;
    void SummonKunti();  // for data

protected:
    void OnStarted() override;

private:
    void PlaySummonSound();

    Ref<SceneObject> objectToActive;
    Ref<AudioSource> audioSource;  // may be none
    AudioID audioName;
    float activeDur = 4;  // seconds
    bool hasSummoned = false;
};
