/*
 * Turns the contact callbacks of the physics into events, with one component for each kind of
 * contact. The collision relays pass on a CollisionEvent, most trigger relays the other collider.
 * Those without a filter raise right here in the header; the others decide in the source file.
 */
#pragma once
#include "engine/physics/ContactListeners.h"
#include "engine/scene/Scene.h"
#include "game/core/EntityEnumFlag.h"
#include "game/core/EventTypes.h"

// Data binds to their events what shall happen when something touches their object.

class OnCollisionEnterEvent : public Component, public CollisionListener
{
public:
    void Describe(Description& description) override;
    void OnCollisionEnter(const Collision& collision) override { onCollisionEnter.Raise(collision); }

    CollisionEvent onCollisionEnter;
};

// Raises at every stay call, so what is bound here must bear being repeated for as long as the
// touch lasts.
class OnCollisionStayEvent : public Component, public CollisionListener
{
public:
    void Describe(Description& description) override;
    void OnCollisionStay(const Collision& collision) override { onCollisionStay.Raise(collision); }

    CollisionEvent onCollisionStay;
};

class OnCollisionExitEvent : public Component, public CollisionListener
{
public:
    void Describe(Description& description) override;
    // Leaving comes with a collider alone. The braces wrap it, so that this relay can use the same
    // event type as the other two.
    void OnCollisionExit(Collider& other) override { onCollisionExit.Raise({&other}); }

    CollisionEvent onCollisionExit;  // says only who it was
};

// Both filters must agree: with isTriggeredPlayerOnly set and kinds listed, the other must be the
// player and also of one of these kinds.
class OnTriggerEnterEvent : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void OnTriggerEnter(Collider& other) override;

    bool isTriggeredPlayerOnly = false;
    std::vector<EntityKind> onlyKinds;  // of thing; none: all of them
    ColliderEvent onTriggerEnter;

private:
    bool IsMeant(const SceneObject& other) const;
};

class OnTriggerStayEvent : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void OnTriggerStay(Collider& other) override { onTriggerStay.Raise(&other); }

    ColliderEvent onTriggerStay;
};

/// The player ducks down there: for those who shy away from tall people.
class OnTriggerCrouchEvent : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void OnTriggerStay(Collider& other) override;

    // Carries no collider, since only the player can raise it.
    Event<> onTriggerCrouch;

private:
    // What the last stay call saw, by which the next one recognises a change.
    bool isCrouching = false;
};

// Knows the player filter but no kinds, so it can report the leaving of something whose entering
// was held back by onlyKinds.
class OnTriggerExitEvent : public Component, public TriggerListener
{
public:
    void Describe(Description& description) override;
    void OnTriggerExit(Collider& other) override;

    bool isTriggeredPlayerOnly = false;
    ColliderEvent onTriggerExit;
};
