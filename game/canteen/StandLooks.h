#pragma once
#include "engine/scene/Scene.h"

#include <glm/vec3.hpp>

class Label;
struct PersonLook;

/// Shows how far a stand has come, how much food lies there, and what money people have drawn.
class StandLooks : public Component
{
public:
    void Describe(Description& description) override;

    SceneObject* GetModel(int tier) const { return tierModels[tier].Get(); }

    void ShowTier(int tier) const;  // below 0 it is locked
    void ShowStock(int amount, int most) const;
    void HideStock() const;
    void PinDrawing(const PersonLook& artist) const;  // with his own face on it, as long as there is room

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    glm::vec3 FindBoardPlace(glm::vec3 eyes) const;

    std::vector<Ref<SceneObject>> tierModels;
    Ref<SceneObject> lockedModel;
    Ref<SceneObject> stockVisual30, stockVisual60, stockVisual100;  // up to so many hundredths of what it can hold
    Ref<SceneObject> stockBoard;
    Ref<Label> stockText;
    glm::vec3 boardForServer{0};             // where whoever serves sees it
    std::vector<Ref<SceneObject>> drawings;  // not there yet

    glm::vec3 boardForCustomers{0};
};
