#include <SDL.h>

/// The leak checker asks this at the end. OpenGL drivers forget a few bytes, which must not fail every test that opens
/// a window.
extern "C" int __lsan_is_turned_off()
{
    const bool hadWindow = SDL_GetHint(SDL_HINT_VIDEODRIVER);  // which hidden ones set
    return hadWindow;
}

/// Nor must what the synthesizer's library forgets, which depends on its version.
extern "C" const char* __lsan_default_suppressions() { return "leak:libglib-2.0\n"; }
