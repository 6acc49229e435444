#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/ui/localisation/TextID.h"

class Animator;
class NavAgent;

/// Comes to the player when he is called, and stays with her. One who keeps his eyes shut loses whoever runs: he calls
/// out, and waits until she fetches him.
class ComesAlong : public Component
{
public:
    void Describe(Description& description) override;

    // For data.
    void Come();
    void Stay();

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void GoToPlayer(float distance);
    void Stand();
    void LosePlayer();

    float speed = 2.5f;        // metres a second
    float losesHerBeyond = 0;  // metres; 0 = never
    TextID callsOut;           // when he has lost her
    Event<> onReached;         // each time that he is beside her again

    bool isComing = false, isWithHer = false, isLost = false;
    NavAgent* agent = nullptr;
    Animator* animator = nullptr;
};
