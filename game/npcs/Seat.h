#pragma once
#include "engine/scene/Listed.h"

/// Where one person can sit, facing along the object's z axis.
class Seat : public Listed<Seat>
{
public:
    void Describe(Description& description) override;

    static Seat* FindFree();  // any that is for everybody; null if all are taken

    bool isForEverybody = true;  // or for guests only, whom somebody sends there
    bool IsSafe() const;         // it stands upright, and nobody can push it away
    bool IsFree() const { return !sitter && IsSafe(); }
    bool IsTakenBy(const Component& person) const { return sitter.Get() == &person; }
    void Take(Component* newSitter) { sitter = newSitter; }  // null frees it

    float height = 0.3f;

protected:
    void OnDisabled() override;

private:
    Ref<Component> sitter;
};
