#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/core/HiddenHand.h"
#include "game/ui/localisation/TextID.h"

class InPlayersHands;
class Particles;

/// A cup that is full to the brim. The player carries it before her. If she runs or jumps it is empty, and the next one
/// waits where she got it. One that `dripsFor` some metres never is: it loses a little with each of them, twice as much
/// if she runs, until there is only a drop.
class FullCup : public Component
{
public:
    void Describe(Description& description) override;

    // For data.
    void Take();
    void HandOver();  // where it is wanted; nothing if she has none

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override { hand.Set(false); }

private:
    void SetCarried(bool isCarriedNow);
    void Sway(float haste) const;
    void Spill();
    void Drip();
    void Splash(glm::vec3 from) const;

    Ref<InPlayersHands> carried;
    Ref<SceneObject> nextCup;
    Ref<Particles> splash;
    float dripsFor = 0;  // then the thing in her hands has a part "Tea"
    TextID spilledNotice;
    Event<> onHandedOver;

    HiddenHand hand;
    float left = 1;
};
