#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

class Animator;
class NavAgent;

/// Sits somewhere, until somebody carries a soup past him: he gets up and comes along, as long as he smells it.
class SoupFollower : public Component
{
public:
    void Describe(Description& description) override;

    void GetUp();  // for good: from now on the story leads him

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void ComeAlong();
    void Stay();

    Ref<SceneObject> soup;   // that the player carries
    Ref<SceneObject> table;  // where it comes from
    Event<> onComing;        // he smells it, so that she can go there
    Event<> onLost;          // and when it is too far away
    Event<> onArrived;       // there, with her

    bool isComing = false;
    NavAgent* agent = nullptr;
    Animator* animator = nullptr;
};
