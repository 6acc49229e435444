#pragma once
#include "engine/tween/Tween.h"
#include "game/interaction/Hoverable.h"

class AnimationOpenClose;
class Seat;

/// Makes a thing that can be carried a chair for customers, as long as it stands in the canteen. Elsewhere it says that
/// nobody comes.
class ChairPickableScript : public Component, public Hoverable
{
public:
    void Describe(Description& description) override;

    float chairRatingIncrease = 0;  // of the canteen, by each customer who has eaten here
    Seat* FindFreeSeat() const;     // null if it is full

    void Hovered() override;
    void Unhovered() override;

protected:
    void OnCreated() override;

private:
    void ChairPlaced();
    void TellDeed();
    void ChairPickedUp();
    bool IsOverChairFloor() const;
    void HideNotActiveCanvas();

    Ref<AnimationOpenClose> notActiveCanvas;
    bool isNotActiveCanvasShown = false;
    TweenId hiding = 0;

    bool isPlaced = false;
    bool isChairActive = false;
};
