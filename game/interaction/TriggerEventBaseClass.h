#pragma once
#include "engine/scene/Scene.h"
#include "game/ui/localisation/TextID.h"

/// Something that the player can use. While she looks at it or stands in it, a prompt says what it does.
class TriggerEventBaseClass : public Component
{
public:
    void Describe(Description& description) override;

    virtual void Execute() {}

    TextID interactionNameStringID;          // what the prompt says
    bool clearInteractionOnInteract = true;  // the prompt goes once it was pressed, until she looks or comes again

protected:
    void OnDisabled() override;
};
