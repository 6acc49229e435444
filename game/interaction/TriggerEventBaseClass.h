#pragma once
#include "engine/scene/Scene.h"

/// Something that the player can use. While she looks at it or stands in it, a prompt says what it does.
class TriggerEventBaseClass : public Component
{
public:
    void Describe(Description& description) override;

    virtual void Execute() {}

    std::string interactionNameStringID;     // of the text of the prompt
    bool clearInteractionOnInteract = true;  // the prompt goes once it was pressed, until she looks or comes again

protected:
    void OnDisabled() override;
};
