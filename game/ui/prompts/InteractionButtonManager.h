#pragma once
#include "engine/scene/Managers.h"

class InteractionButtonScript;
class TriggerEventBaseClass;

/// Shows below the crosshair what the player can use now, each with a prompt. There are as many as the template has;
/// what comes when all are taken gets none.
class InteractionButtonManager : public SceneInstance<InteractionButtonManager>
{
public:
    void Describe(Description& description) override;

    void SetInterationButton(TriggerEventBaseClass& trigger);
    void RemoveInterationButton(const TriggerEventBaseClass& trigger, bool animate);
    void SelectInteractionButton(InteractionButtonScript& button);

protected:
    void OnFrame() override;

private:
    float GetWayAside() const;
    void Arrange();

    std::vector<InteractionButtonScript*> shownButtons;  // from top to bottom; the first one is selected
};
