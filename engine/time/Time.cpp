/*
 * Turns the real length of each frame into scaled, real and smoothed time, and pays the scaled
 * time out in physics steps of fixed length.
 */
#include "engine/time/Time.h"

namespace
{
float delta = 0;
float realDelta = 0;
float smoothDelta = Time::PhysicsStep;
double now = 0;
double realNow = 0;
double physicsBehind = 0;  // seconds that physics still has to catch up
bool isInPhysicsStep = false;
long frame = 0;
}  // namespace

float Time::Delta() { return isInPhysicsStep ? PhysicsStep : delta; }
float Time::RealDelta() { return realDelta; }
float Time::SmoothDelta() { return smoothDelta; }
double Time::Now() { return isInPhysicsStep ? now - physicsBehind : now; }
double Time::RealNow() { return realNow; }
long Time::Frame() { return frame; }
float Time::PhysicsShare() { return static_cast<float>(physicsBehind / PhysicsStep); }

void Time::BeginFrame(float realSeconds)
{
    realDelta = realSeconds;
    delta = realSeconds * scale;
    // Goes a fifth of the way: after 0.02, a frame of 0.07 gives 0.03.
    smoothDelta += (realDelta - smoothDelta) * 0.2f;
    now += delta;
    realNow += realDelta;
    physicsBehind += delta;
    ++frame;
}

void Time::EndRun()
{
    scale = 1;
    smoothDelta = PhysicsStep;
    physicsBehind = 0;
}

// Call it until it returns false, which also ends step time for Delta and Now. With 0.05 behind,
// two steps run and 0.01 is left, a PhysicsShare of 0.5.
bool Time::BeginPhysicsStep()
{
    constexpr double rounding = 1e-5;  // a frame of one step must not wait for the next one
    isInPhysicsStep = physicsBehind > PhysicsStep - rounding;
    if (isInPhysicsStep)
        physicsBehind -= PhysicsStep;
    return isInPhysicsStep;
}
