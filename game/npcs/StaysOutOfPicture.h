#pragma once
#include "engine/scene/Scene.h"

class Camera;
class NpcMovement;

/// Nobody walks into the picture of a talk: they wait beside it. Whoever stood there before is not seen meanwhile.
class StaysOutOfPicture : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void Show(bool isShownNow);

    NpcMovement* movement = nullptr;
    bool isShown = true;
};
