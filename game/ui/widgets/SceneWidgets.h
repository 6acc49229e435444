#pragma once
#include "engine/scene/Scene.h"
#include "engine/ui/Pointer.h"

struct Color;

/// Switches its object off a while after that has been switched on.
class AutomaticallyDeactivateObject : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;

private:
    Routine DeactivateAfterDelay();

    float deactivateDelay = 0;  // seconds
};

/// Removes its object for good, a while after that has begun.
class DestroyAfter : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    float lifeTime = 0;  // seconds
};

enum class FollowRotationAxis
{
    none,
    X,
    Y,
    Z
};

/// Goes where another object goes, as the marks of a map do. Each of its axes can follow or stay.
class FollowObjectScript : public Component
{
public:
    void Describe(Description& description) override;

    Ref<SceneObject> objectToFollow;  // none: it stays

protected:
    void OnLateFrame() override;

private:
    bool followPosX = false, followPosY = false, followPosZ = false;

    // The axis of the other one that each of the own ones turns with.
    FollowRotationAxis ThisRotXFollowObjRot = FollowRotationAxis::none;
    FollowRotationAxis ThisRotYFollowObjRot = FollowRotationAxis::none;
    FollowRotationAxis ThisRotZFollowObjRot = FollowRotationAxis::none;
};

/// Lets events colour the picture of its object.
class ImageChangeColor : public Component
{
public:
    void Describe(Description& description) override;

    void SetColor(const Color& color);
    void SetAlpha(float alpha);
};

/// Turns like a fan.
class Rotate : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;

private:
    float speed = 100;  // degrees a second
};

/// An area of a screen on which the player turns an object by dragging, such as one that a camera shows there. The
/// stick that looks around turns it, too.
class UIRotateOnDrag : public Component, public PointerListener
{
public:
    void Describe(Description& description) override;
    void OnFrame() override;
    bool ListensFor(PointerMoment moment) override { return moment == PointerMoment::Drag; }
    void Hear(PointerMoment moment, const Pointer& pointer) override;

private:
    void Turn(float pixels);

    Ref<SceneObject> target;
    float speed = 1;  // degrees for each pixel
};
