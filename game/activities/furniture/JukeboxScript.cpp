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
    audio->object->SetActive(isOn);
}
