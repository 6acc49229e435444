#pragma once
#include "engine/scene/Scene.h"

class ModelView;

/// A wall or a floor that the player can paint. It looks as its model was made until she does.
class PaintableSurfaceScript : public Component
{
public:
    void Describe(Description& description) override;

    void ApplyPaint(SceneObject* given);  // by the player: a can

protected:
    void OnStarted() override;

private:
    void ShowSavedPaint();
    void Spread(const std::string& paintID);  // from where she looks
    std::string PaintOver(const std::string& paintID) const;

    std::string surfaceID;         // as the save has it, the same for ever; no other scene has it
    Ref<ModelView> mesh;           // null: its paint is remembered, but not seen
    std::string slot = "main";     // of the model, that holds the paint
    std::string ground = "white";  // the paint of what it is made of: its tiles can be seen through plain colours
    Ref<SceneObject> freshCoat;
};
