#pragma once
#include "engine/people/Crowd.h"
#include "engine/people/Wardrobe.h"
#include "engine/scene/Scene.h"

/// Somebody to be seen: one with a name in data/look/crowd.json, or invented from a group and a seed.
/// The Animator of the same object moves the body.
class PersonView : public Component
{
public:
    void Dress(const PersonLook& newLook);
    const PersonLook& GetLook() const { return look; }

    // What is drawn in this frame.
    const Person& GetPerson() const { return person; }
    const Skeleton& GetSkeleton() const { return skeleton; }
    const std::string& GetFace() const { return face; }
    unsigned GetChanges() const { return changes; }  // counts up when clothes or colours change

private:
    PersonLook look;
    Person person;
    Skeleton skeleton;
    std::string face;
    unsigned changes = 0;
};
