#pragma once

/// The clocks of the game. Scaled time and physics follow `scale` and stand still at 0; real time goes on.
namespace Time
{
inline constexpr float PhysicsStep = 0.02f;  // seconds
inline float scale = 1;

float Delta();        // scaled seconds since the last frame; during a physics step, its length
float RealDelta();    // seconds since the last frame
float SmoothDelta();  // the same without the jumps of single frames

double Now();      // scaled seconds since the start; during a physics step, its own moment
double RealNow();  // seconds since the start
long Frame();      // number of the frame

/// How far it is from the last physics step to the next one: 0 to 1.
float PhysicsShare();

// For the loop.
void BeginFrame(float realSeconds);
bool BeginPhysicsStep();  // false when no more is due in this frame
void EndRun();
}  // namespace Time
