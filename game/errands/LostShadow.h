#pragma once
#include "engine/scene/Scene.h"

class Animator;
class NavAgent;

/// A boy without a shadow: he keeps to the shade. He comes along with whoever looks for it with him, and there it is,
/// as soon as he stands in the sun.
class LostShadow : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void FollowErrand();
    void KeepToTheShade();
    void ComeAlong();
    void SearchHere();
    void GoTo(glm::vec3 place);
    void Stop();
    void FindShadow();
    void TurnView();
    void EndErrand();

    float range = 5;                   // metres round his place, in which he looks for shade
    Ref<SceneObject> besideSun, view;  // what turns the view of him and his shadow, and the view
    std::string shadow;                // as the errand calls it

    enum class State
    {
        Hides,
        Searches,
        Speaks,
        IsHappy
    } state = State::Hides;
    glm::vec3 home{0};
    float secondsInSun = 0, secondsHere = 0;
    NavAgent* agent = nullptr;
    Animator* animator = nullptr;
};
