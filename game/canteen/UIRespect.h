#pragma once
#include "game/canteen/RespectManager.h"

class Bar;

/// Shows what pupils or teachers think of the canteen. When that is more than before, their heart beats.
class UIRespect : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    void RefreshBar(float respect);
    void Rise();

    RespectType type = RespectType::Student;
    Ref<Bar> ratingBar;
    Ref<SceneObject> heart;
};
