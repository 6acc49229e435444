#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/QuestID.h"

/// Lets the ground boom below the player, who has eaten too much: the more, the further her quest has come. With each
/// of her steps the children hop.
class HeavySteps : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    void Boom();
    void Hop();

    QuestID questID;
    float stride = 1.3f;     // metres
    float firstHop = 0.09f;  // metres, with one plate; with two it is four times as high

    std::vector<glm::vec3> places;  // of the children, on the ground
    float way = 0;                  // since the last step
    float hopHeight = 0, secondsSinceStep = 0;
};
