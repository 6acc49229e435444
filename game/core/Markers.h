#pragma once
#include "engine/scene/Scene.h"

// They do nothing: whoever writes a scene marks places and things with them.

class LayersAndTags : public Component
{
public:
    void Describe(Description& description) override;
};

class Box_Gizmo : public Component
{
public:
    void Describe(Description& description) override;
};

class Sphere_Gizmo : public Component
{
public:
    void Describe(Description& description) override;
};
