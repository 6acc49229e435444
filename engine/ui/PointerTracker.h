#pragma once
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Pointer.h"

#include <map>

/// Follows the mouse and the fingers over the screens, and tells those whom they touch.
class PointerTracker
{
public:
    void Take(const PointerEvent& event);

    /// Is it held down with the first button, and the pointer still on it?
    bool IsPressing(const SceneObject& object) const;
    int TakeWaitingFinger(SceneObject& object);  // see Screens

private:
    struct Press
    {
        int pointer, button;
        glm::vec2 from;
        Ref<SceneObject> pressed, dragged;  // who listens for it
        bool isDragging = false;
    };

    void Hover(int pointer, SceneObject* object);
    void Drag(Press& press);
    void LetGo(const PointerEvent& event);
    void Tell(SceneObject* object, PointerMoment moment);

    std::vector<Press> presses;
    std::map<int, Ref<SceneObject>> hovered;  // by pointer
    std::map<int, glm::vec2> places;
    Pointer now;
};
