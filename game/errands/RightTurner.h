#pragma once
#include "engine/tween/Tween.h"
#include "game/ui/localisation/TextID.h"

class Animator;
class NPCControllerScript;

/// A man in two right sandals, who can only turn right, and so goes round and round. With a left one he walks straight
/// on, whatever is in his way, unless somebody turns him.
class RightTurner : public Component
{
public:
    void Describe(Description& description) override;

    void WalkStraightOn();
    void TurnRound();

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    bool IsPlayerInTheWay() const;
    bool IsWallAhead(glm::vec3 way, float distance) const;
    void GoRound();
    void GoAhead();
    glm::vec3 ChooseWay() const;
    void PushAside();
    void Excuse();
    float FindGround(glm::vec3 place) const;

    float speed = 1.3f;                   // metres a second
    Ref<SceneObject> middle;              // of his rounds
    std::vector<Ref<SceneObject>> ahead;  // where he walks to with a left sandal
    Ref<SceneObject> turnPrompt;
    TextID excuse, thanks;

    bool isStraight = false;
    float yaw = 0;  // that he has then
    TweenId push = 0;
    Animator* animator = nullptr;
    NPCControllerScript* controller = nullptr;
};
