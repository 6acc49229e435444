/*
 * Declares a trigger whose pages, window type and closing rule all come from data, with a plain
 * notice as the default type.
 */
#pragma once
#include "game/interaction/TriggerEventBaseClass.h"
#include "game/ui/popups/PopUpNotice.h"

/// Explains something to whoever asks.
class OnTriggerInteractPopUp : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;

private:
    std::vector<PopUpWindowContent> PopUpContent;
    bool allPagesNeedToBeSeenToClose = false;
    PopUpWindowType popupType = PopUpWindowType::Notice;
};
