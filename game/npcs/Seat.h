#pragma once
#include "engine/scene/Listed.h"

/// Where one person can sit, facing along the object's z axis.
class Seat : public Listed<Seat>
{
public:
    void Describe(Description& description) override;

    static Seat* FindFree();  // any of them; null if all are taken

    bool IsFree() const { return !sitter; }
    void Take(Component* newSitter) { sitter = newSitter; }  // null frees it

    float height = 0.3f;

private:
    Ref<Component> sitter;
};
