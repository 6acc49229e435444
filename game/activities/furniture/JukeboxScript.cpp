/*
 * Each change of the jukebox, by saved text or by operation, ends in Switch, which sets isOn and
 * then the sound.
 */
#include "game/activities/furniture/JukeboxScript.h"

#include "engine/scene/Describe.h"

DESCRIBE(JukeboxScript)
{
    FIELDS(isOn, audio);
    OPERATION(ToggleOnOff);
    OPERATION(TurnOff);
}

void JukeboxScript::Switch(bool isOnNow)
{
    isOn = isOnNow;
    if (audio)
        return audio->object->SetActive(isOn);
    if (auto* const ownAudio = object->GetComponent<AudioSource>())
        isOn ? ownAudio->Play() : ownAudio->Stop();
}
