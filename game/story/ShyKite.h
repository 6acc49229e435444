#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

/// A kite that is afraid of heights. It trots behind the player like a dog. When she runs, it dares to rise, and once
/// it has seen enough from up there, it tears itself loose, flies a proud round and lands on somebody.
class ShyKite : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    void Follow();
    void GoTowards(glm::vec3 place, float haste);
    float GetDaringHeight() const;
    static float GetHop(float speed);
    void TearLoose();
    void Fly();

    float secondsToFly = 10;         // that she has to run
    Ref<SceneObject> round;          // its middle, at the height of the round
    float roundRadius = 6;           // metres
    Ref<SceneObject> landing, view;  // where it lands, and from where one sees it fly
    Event<> onLanded;

    float courage = 0;  // seconds that she has run
    float flown = 0;    // seconds
    glm::vec3 start{0};
};
