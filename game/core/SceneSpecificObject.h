#pragma once
#include "engine/scene/Managers.h"

/// Its object leaves when a scene does not allow it.
class SceneSpecificObject : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;

private:
    void LeaveIfNotAllowed();

    SceneRule rule;
};
