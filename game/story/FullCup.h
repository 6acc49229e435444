#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/core/HiddenHand.h"
#include "game/ui/localisation/TextID.h"

class InPlayersHands;
class Particles;

/// A cup that is full to the brim. The player carries it before her. If she runs or jumps it is empty, and the next one
/// waits where she got it.
class FullCup : public Component
{
public:
    void Describe(Description& description) override;

    // For data.
    void Take();
    void HandOver();  // where it is wanted; nothing if she has none

protected:
    void OnFrame() override;
    void OnDisabled() override { hand.Set(false); }

private:
    void SetCarried(bool isCarriedNow);
    void Sway(float haste) const;
    void Spill();

    Ref<InPlayersHands> carried;
    Ref<SceneObject> nextCup;
    Ref<Particles> splash;
    TextID spilledNotice;
    Event<> onHandedOver;

    HiddenHand hand;
};
