#pragma once
#include "engine/scene/Scene.h"

enum class LODKind
{
    General,     // each thing by its own size
    Pedestrian,  // what a person has with her comes and goes with her
    Enemy
};

/// From afar its object and all below it look as the scene's LODGroupManager has it for their kind, unless a setting of
/// their own is nearer to them.
class LODGroupSetting : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    template <class View> void Apply() const;

    LODKind LODType = LODKind::Enemy;
    float cullPercent = 0, level1Percent = 0;
};
