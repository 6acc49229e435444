#include "game/core/clock/LightDayNightScript.h"

#include "engine/scene/Describe.h"

DESCRIBE(LightDayNightScript)
{
    FIELDS(objToActivateOnDay, objToActivateOnNight);
    OPERATION(OnDay);
    OPERATION(OnNight);
}

static void Switch(const std::vector<Ref<SceneObject>>& on, const std::vector<Ref<SceneObject>>& off)
{
    for (const Ref<SceneObject>& object : on)
        if (object)
            object->SetActive(true);
    for (const Ref<SceneObject>& object : off)
        if (object)
            object->SetActive(false);
}

void LightDayNightScript::OnDay() { Switch(objToActivateOnDay, objToActivateOnNight); }
void LightDayNightScript::OnNight() { Switch(objToActivateOnNight, objToActivateOnDay); }
