#pragma once
#include "engine/scene/Scene.h"
#include "game/core/audio/AudioID.h"
#include "game/story/PlayersWay.h"

/// Dough that has become a dragon. It follows the player, who holds its end, wherever she has walked, and gets longer
/// with every step: somebody always comes to carry the next bit. The bits lie below it, the head first.
class DoughDragon : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void FollowPlayer();
    void Carry(SceneObject& bit, std::size_t number);

    float bitLength = 1.2f;
    AudioID music;

    PlayersWay way;
    float speed = 0;  // of the player, softly
    float gap = 0;    // between two who carry; when she stops, they bump into each other
    float gapVelocity = 0;
};
