/*
 * Owns the one SDL window with its OpenGL context and runs the frame around them. Open starts the
 * video system, sets the context's attributes, then creates window and context; most other
 * functions need that to have succeeded. In each frame TakeEvents hands input on and turns window
 * events into this namespace's events, and Show presents the picture and sleeps until the next
 * frame is due.
 */
#include "engine/platform/GameWindow.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"

#include <SDL.h>
#include <array>
#include <chrono>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <set>
#include <thread>
#include <utility>

using namespace std::chrono_literals;

namespace
{
SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;

using Clock = std::chrono::steady_clock;
Clock::duration frameTime{0};  // at least
Clock::time_point nextFrame;

bool isAway = false;  // put away by the player

bool StartVideo(bool isHidden)
{
    // The driver is chosen while SDL starts, so the hint has to come before that.
    if (isHidden)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_Init(SDL_INIT_VIDEO | SDL_INIT_GAMECONTROLLER) != 0)
        return false;

    // without a display SDL takes this driver unasked, and the player would see nothing
    const char* const wanted = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    const bool hasDisplay = wanted || SDL_GetCurrentVideoDriver() != std::string("offscreen");
    // Open logs SDL's last error, so the reason is put there.
    if (!hasDisplay)
        SDL_SetError("there is no display");
    return hasDisplay;
}

// These attributes count only for windows and contexts created afterwards.
void ChooseOpenGL(bool isES)
{
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, isES ? SDL_GL_CONTEXT_PROFILE_ES : SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, isES ? 0 : 3);
}

/// A white plate on orange.
void DrawIcon()
{
    constexpr int size = 64;
    std::array<std::uint32_t, size * size> pixels;
    for (int i = 0; i < size * size; ++i)
    {
        // Measured from the middle of the icon to the middle of the pixel: pixel 0 lies at (-31.5,
        // -31.5).
        const glm::vec2 place = glm::vec2(i % size, i / size) + 0.5f - size / 2.0f;
        const float distance = glm::length(place);
        // The distance beyond a square reaching 20 from the middle; cutting it at 12 rounds the
        // corners. Pixel 0 is 11.5 beyond in both directions, about 16.3, and so becomes
        // transparent.
        const float corner = glm::length(glm::max(glm::abs(place) - 20.0f, 0.0f));
        // A white disc of radius 22, in which the ring from 13 to 15 stays orange.
        const bool isPlate = distance < 22 && (distance < 13 || distance > 15);
        pixels[i] = corner > 12 ? 0 : isPlate ? 0xFFFFFFFF : 0xFFF08A24;
    }
    // The surface borrows the pixels without copying them, so the array must outlive it.
    SDL_Surface* const icon =
        SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), size, size, 32, size * 4, SDL_PIXELFORMAT_ARGB8888);
    SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

void TellScreenSize()
{
    const glm::vec2 size = GameWindow::GetSize();
    // The second value is pixels per desktop unit, such as 2 if 2560 pixels show 1280 units.
    Input::SetScreenSize(size, size.x / GameWindow::GetSizeOnDesktop().x);
}

void PutAway()
{
    // Minimising and going into the background can both be reported for one departure; the flag
    // lets only the first raise the event.
    if (!std::exchange(isAway, true))
        GameWindow::putAway.Raise();
}

void ComeBack()
{
    // Without a departure before it, a restored window raises nothing.
    if (std::exchange(isAway, false))
        GameWindow::resumed.Raise();
}

void TakeWindowEvent(int kind)
{
    if (kind == SDL_WINDOWEVENT_SIZE_CHANGED)
    {
        TellScreenSize();
        GameWindow::reshaped.Raise();
    }
    else if (kind == SDL_WINDOWEVENT_MINIMIZED)
        PutAway();
    else if (kind == SDL_WINDOWEVENT_RESTORED)  // also when a full window becomes smaller
        ComeBack();
}
}  // namespace

bool GameWindow::Open(const GameWindowOptions& options)
{
    const auto fail = []
    {
        // The error is read before Close, whose own SDL calls could replace it.
        LogError("No window can be opened: {}", SDL_GetError());
        Close();
        return false;
    };
    if (!StartVideo(options.isHidden))
        return fail();
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // the click that brings the mouse back
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");        // fingers are told as such
    SDL_StopTextInput();                                  // until there is something to type

    ChooseOpenGL(options.usesOpenGLES);
    // The window starts hidden, and Show reveals it once there is a picture.
    const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI
                         | (options.isFullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.size.x,
                              options.size.y, flags);
    context = window ? SDL_GL_CreateContext(window) : nullptr;
    if (!context)
        return fail();
    if (!options.isHidden)  // such a picture has just the size that is asked for
        SDL_SetWindowMinimumSize(window, options.leastSize.x, options.leastSize.y);
    DrawIcon();
    // A hidden window has no display to wait for.
    SetVerticalSync(!options.isHidden);
    TellScreenSize();
    return true;
}

// Also clears up after an Open that failed halfway, when window or context may still be null. The
// context goes before the window it was made for.
void GameWindow::Close()
{
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO | SDL_INIT_GAMECONTROLLER);
    window = nullptr;
    context = nullptr;
}

void GameWindow::TakeEvents()
{
    for (SDL_Event event; SDL_PollEvent(&event);)
    {
        // Input sees every event first, also those handled below.
        Input::Take(event);
        switch (event.type)
        {
        case SDL_QUIT: closeRequested.Raise(); break;
        case SDL_KEYDOWN:
            // Holding the key sends repeats, which would switch back and forth.
            if (event.key.keysym.scancode == SDL_SCANCODE_F11 && !event.key.repeat)
            {
                SetFullScreen(!IsFullScreen());
                reshaped.Raise();  // the size may be the same
            }
            break;
        case SDL_WINDOWEVENT: TakeWindowEvent(event.window.event); break;
        case SDL_APP_DIDENTERBACKGROUND: PutAway(); break;
        case SDL_APP_DIDENTERFOREGROUND: ComeBack(); break;
        }
    }
}

void GameWindow::Show()
{
    SDL_GL_SwapWindow(window);
    SDL_ShowWindow(window);  // not before the first frame, which may give it another size
    const bool isMinimised = SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED;  // the display does not wait then
    // Due times are counted from the last due time, not from now, so small delays do not add up.
    // With 20 ms per frame and the last one due at 100, a frame ready at 113 waits until 120; one
    // ready at 135 goes on at once, and 135 becomes the new base, so lost time is not made up by a
    // rush of frames.
    nextFrame = std::max(nextFrame + std::max(frameTime, Clock::duration(isMinimised ? 20ms : 0ms)), Clock::now());
    std::this_thread::sleep_until(nextFrame);
}

bool GameWindow::IsOpen() { return context; }

glm::ivec2 GameWindow::GetSize()
{
    glm::ivec2 size(0);
    SDL_GL_GetDrawableSize(window, &size.x, &size.y);
    return size;
}

bool GameWindow::IsFullScreen() { return SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN; }

void GameWindow::SetFullScreen(bool isFullScreen)
{
    SDL_SetWindowFullscreen(window, isFullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

glm::ivec2 GameWindow::GetSizeOnDesktop()
{
    glm::ivec2 size(0);
    SDL_GetWindowSize(window, &size.x, &size.y);
    return size;
}

/// On its display, beside the bars of the desktop.
static glm::ivec2 GetRoom()
{
    SDL_Rect room{};
    SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room);
    return {room.w, room.h};
}

void GameWindow::SetSizeOnDesktop(glm::ivec2 size)
{
    // Limited before the comparison, so asking for too much again does not move a window that
    // already fills the room.
    size = glm::min(size, GetRoom());
    if (size == GetSizeOnDesktop())
        return;  // it stays where the player has put it
    SDL_SetWindowSize(window, size.x, size.y);
    const int middle = SDL_WINDOWPOS_CENTERED_DISPLAY(SDL_GetWindowDisplayIndex(window));
    SDL_SetWindowPosition(window, middle, middle);
}

std::vector<glm::ivec2> GameWindow::GetSizesOnDesktop()
{
    const int display = SDL_GetWindowDisplayIndex(window);
    const glm::ivec2 room = GetRoom(), own = GetSizeOnDesktop();
    glm::ivec2 least;
    SDL_GetWindowMinimumSize(window, &least.x, &least.y);
    // Sorted by width, then height, both falling. The set also drops repeats, as a display lists
    // the same size once for each refresh rate. The window's own size is in it even if no mode
    // matches.
    std::set<std::pair<int, int>, std::greater<>> sizes{{own.x, own.y}};
    for (int i = 0; i < SDL_GetNumDisplayModes(display); ++i)
    {
        SDL_DisplayMode mode;
        SDL_GetDisplayMode(display, i, &mode);
        if (mode.w >= least.x && mode.h >= least.y && mode.w <= room.x && mode.h <= room.y)
            sizes.emplace(mode.w, mode.h);
    }
    std::vector<glm::ivec2> widestFirst;
    for (const auto& [width, height] : sizes)
        widestFirst.emplace_back(width, height);
    return widestFirst;
}

void GameWindow::SetVerticalSync(bool isSynced) { SDL_GL_SetSwapInterval(isSynced); }

void GameWindow::SetFrameRate(int mostPerSecond)
{
    // 50 per second gives 20 ms; 0 or less sets no minimum, leaving the pace to vertical
    // synchronisation if that is on.
    frameTime = mostPerSecond > 0 ? Clock::duration(1s) / mostPerSecond : Clock::duration(0);
}

void GameWindow::RequestClose()
{
    // Goes through SDL's queue, so closeRequested is raised by a later TakeEvents, just as when
    // the player closes the window.
    SDL_Event event{.type = SDL_QUIT};
    SDL_PushEvent(&event);
}
