#pragma once
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Focus.h"
#include "engine/ui/Screens.h"
#include "tests/GameTest.h"

#include <SDL.h>

/// A screen on which units are pixels, and hands that use it while the game stands still.
class ScreenUse : public GameTest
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

    void Point(glm::vec2 pixel)
    {
        mouse = {pixel.x, Screens::GetPixels().y - pixel.y};
        SDL_Event event{.type = SDL_MOUSEMOTION};
        event.motion.x = mouse.x;
        event.motion.y = mouse.y;
        Take(event);
    }
    void Hold() { PressMouse(SDL_MOUSEBUTTONDOWN); }
    void LetGo() { PressMouse(SDL_MOUSEBUTTONUP); }
    void Click(glm::vec2 pixel)
    {
        Point(pixel);
        Hold();
        LetGo();
    }
    void Drag(glm::vec2 from, glm::vec2 to)
    {
        Point(from);
        Hold();
        Point((from + to) / 2.0f);
        Point(to);
        LetGo();
    }
    void Touch(SDL_EventType type, int finger, glm::vec2 pixel)
    {
        SDL_Event event{.type = type};
        event.tfinger.fingerId = finger;
        event.tfinger.x = pixel.x / Screens::GetPixels().x;
        event.tfinger.y = 1 - pixel.y / Screens::GetPixels().y;
        Take(event);
    }
    void Press(SDL_Scancode key)
    {
        for (const bool isDown : {true, false})
        {
            SDL_Event event{.type = isDown ? SDL_KEYDOWN : SDL_KEYUP};
            event.key.state = isDown ? SDL_PRESSED : SDL_RELEASED;
            event.key.keysym.scancode = key;
            Take(event);
        }
    }
    void Write(const char* text)
    {
        SDL_Event event{.type = SDL_TEXTINPUT};
        std::snprintf(event.text.text, sizeof(event.text.text), "%s", text);
        Take(event);
    }

    std::string GetFocus() const { return Focus::Get() ? Focus::Get()->object->name : "none"; }

    Canvas* canvas;

private:
    void PressMouse(SDL_EventType type)
    {
        SDL_Event event{.type = type};
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = mouse.x;
        event.button.y = mouse.y;
        Take(event);
    }
    void Take(const SDL_Event& event)
    {
        Input::Take(event);
        PlayFrame();
    }

    glm::ivec2 mouse{0};
};
