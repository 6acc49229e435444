#include <epoxy/gl.h>

static const auto clearBeforeFirstUse = epoxy_glClear;  // the first call puts the driver's own here

/// The leak checker asks this at the end. OpenGL drivers forget a few bytes, which must not fail every test that draws.
extern "C" int __lsan_is_turned_off()
{
    const bool hasDrawn = epoxy_glClear != clearBeforeFirstUse;
    return hasDrawn;
}

/// Nor must what the synthesizer's library forgets, which depends on its version.
extern "C" const char* __lsan_default_suppressions() { return "leak:libglib-2.0\n"; }
