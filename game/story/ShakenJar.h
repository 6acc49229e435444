#pragma once
#include "engine/scene/Scene.h"

class InPlayersHands;

/// A jar in the player's hand, with nobody else to be the blender: each jump mixes it, and somebody counts along.
class ShakenJar : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    void Begin();
    void Shake();
    void ShowJuice();
    void LoseLid();

    std::vector<std::string> colors;  // of the juice, one for each jump
    Ref<SceneObject> whoCounts, lid;

    std::size_t jumps = 0;
    InPlayersHands* hand = nullptr;
};
