#pragma once
#include "engine/scene/Event.h"

#include <glm/vec2.hpp>
#include <string>

struct GameWindowOptions
{
    std::string title;
    glm::ivec2 size{1280, 720};
    glm::ivec2 leastSize{640, 360};
    bool isFullScreen = false;
    bool isHidden = false;      // needs no display
    bool usesOpenGLES = false;  // 3.0, as on phones, in place of OpenGL 3.3 core
};

/// The window of the program. Its picture is drawn with OpenGL, and what the player does there goes to Input.
namespace GameWindow
{
bool Open(const GameWindowOptions& options);  // false, with the reason in the log, if it cannot
void Close();
bool IsOpen();  // else nothing can be drawn

void TakeEvents();  // at the beginning of a frame
void Show();        // what has been drawn, and waits until the next frame is due

glm::ivec2 GetSize();  // in pixels, which are finer than the units of the desktop on some displays
bool IsFullScreen();
void SetFullScreen(bool isFullScreen);  // as F11 does

// Its size in units of the desktop. One that is set while it fills the display counts afterwards.
glm::ivec2 GetSizeOnDesktop();
void SetSizeOnDesktop(glm::ivec2 size);       // or what there is room for
std::vector<glm::ivec2> GetSizesOnDesktop();  // what the display offers, and its own; the widest first
inline Event<> reshaped;                      // by the player, the system or the game

void SetVerticalSync(bool isSynced);
void SetFrameRate(int mostPerSecond);  // 0 = as many as the display shows

/// The player has put the program away, and comes back to it.
inline Event<> putAway, resumed;

/// The player closes the window, the system ends the program, or the game has asked for it.
inline Event<> closeRequested;
void RequestClose();
}  // namespace GameWindow
