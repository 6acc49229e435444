#pragma once
#include "engine/audio/SoundName.h"
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Scene.h"
#include "game/minigames/basket/HoopThrow.h"

/// A basketball: it finds its way to a hoop that somebody aims at, and one hears what it hits.
class BolaBasketScript : public Component, public CollisionListener
{
public:
    void Describe(Description& description) override;

    void OnThrow();
    void OnGetIntoRing() { isThrown = false; }
    bool IsThrown() const { return isThrown; }  // and has not been in a ring since
    glm::vec3 GetMiddle() const;                // its object's place rolls about on its skin
    void RollTo(glm::vec3 place) const;         // on the floor, a step at a time; not while it flies or is held

protected:
    void OnCollisionEnter(const Collision& collision) override;

private:
    HoopThrow hoopThrow;
    SoundName bounceSound, rimSound;
    bool isThrown = false;
};
