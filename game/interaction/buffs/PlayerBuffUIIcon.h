#pragma once
#include "engine/scene/Scene.h"
#include "game/interaction/buffs/PlayerBuffBaseClass.h"

class Label;

/// Tells how long one kind of buff still helps the player.
class PlayerBuffUIIcon : public Component
{
public:
    void Describe(Description& description) override;
    void UpdateUI(float secondsLeft);

    PlayerBuffType type = PlayerBuffType::OneHitPunch;

private:
    Ref<Label> timerText;
};
