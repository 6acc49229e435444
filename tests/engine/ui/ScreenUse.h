#pragma once
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Focus.h"
#include "engine/ui/Screens.h"
#include "tests/PlayerHands.h"

/// A screen on which units are pixels, and a player who uses it while the game stands still.
class ScreenUse : public PlayedGame
{
protected:
    ScreenUse()
    {
        Time::scale = 0;
        SetWindow({1920, 1080});
        canvas = World::AddObject("Canvas")->AddComponent<Canvas>();
    }
    ~ScreenUse() override { SetWindow({1920, 1080}); }

    void SetWindow(glm::ivec2 pixels)
    {
        Screens::SetPixels(pixels);
        Input::SetScreenSize(pixels);
    }

    /// At a place counted from the lower left corner of its parent, which is the canvas if nothing else is said.
    template <class T> T* Add(const std::string& name, glm::vec2 corner, glm::vec2 size, Element* parent = nullptr)
    {
        T* const piece = World::AddObject(name, (parent ? parent : canvas)->object)->AddComponent<T>();
        piece->AnchorTo(Anchor::BottomLeft);
        piece->size = size;
        piece->SetAnchoredPosition(corner);
        return piece;
    }

    std::string GetFocus() const { return Focus::Get() ? Focus::Get()->object->name : "none"; }

    Canvas* canvas;
};
