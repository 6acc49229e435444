#pragma once
#include "engine/base/Entity.h"

#include <vector>

class Body;
struct Lump;

/// Lets the bodies move for one physics step. Only this folder calls it.
class PhysicsStep
{
public:
    static void Run();
    static void ShowSmoothBodies(float share);
    static void Send(Body& body);  // to where it shall be with the next step

private:
    static void SetOff(Body& body);
    static void Arrive(Body& body);
    static void ShowKinematic(Body& body, float share);
    static void Prepare(Lump& lump);
    static void Finish(Lump& lump);

    static inline std::vector<Ref<Body>> sentBodies;
};
