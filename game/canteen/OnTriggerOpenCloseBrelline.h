#pragma once
#include "engine/scene/Event.h"
#include "game/interaction/TriggerEventBaseClass.h"

/// The sign with which the player opens and closes the canteen.
class OnTriggerOpenCloseBrelline : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;
    bool IsOffered() const override;  // when the lessons are over

    Event<> OnOpenedAtStart, OnClosedAtStart;  // how she left it
    Event<> OnToggleToOpened, OnToggleToClosed;

protected:
    void OnStarted() override;

private:
    void ApplySavedOpenState();
    void OpenBrelline();
    void CloseBrelline();
    void TurnSign();
    void OfferNext();

    TextID openNameStringID, closeNameStringID;  // what the prompt says
};
