#pragma once
#include "engine/scene/Scene.h"

#include <functional>
#include <vector>

/// Where all living objects are: it gives them their steps. Only the loop and this folder call it.
class Stage
{
public:
    // A frame, from top to bottom; physics steps come as often as they are due.
    static void StartComponents();
    static void RunPhysicsSteps();
    static void RunFrameSteps();
    static void RunLateFrameSteps();
    static void RemoveDestroyed();

    // Coming and going.
    using Objects = std::vector<std::unique_ptr<SceneObject>>;
    static const Objects& GetObjects() { return objects; }
    static void Add(Objects arriving, SceneObject* parent, int scene);
    static void Destroy(SceneObject& object);
    static void Destroy(Component& component);
    static void RemoveObjects(std::function<bool(int scene)> isLeavingNow);

    /// Without the copy coming to life.
    static void Copy(const SceneObject& original, SceneObject& copy);

    /// Scenes are numbers here. What has none, like a template, does not live.
    static constexpr int Persistent = 1;

private:
    friend class SceneObject;
    friend class Component;
    friend class RunningRoutine;

    template <void (Component::*step)()> static void RunSteps();
    static bool IsDoomed(const Component& component) { return component.isDoomed || component.object->isDoomed; }
    static int GetScene(const SceneObject& object);

    static void UpdateActivity(const std::vector<SceneObject*>& changed);  // a switch or a parent is another one
    static void UpdateRunning(Component& component);                       // its own switch is another one
    static void Create(const std::vector<SceneObject*>& activated);
    static void Create(Component& component);
    static void UpdateDoom(SceneObject& object);  // it or its parent is destroyed, or it has left one that is
    static void Move(SceneObject& object, SceneObject* newParent);
    static void Remove(const std::vector<SceneObject*>& removed);
    static void Remove(Component& component);
    static Objects& SiblingsOf(const SceneObject& object);
    static std::unique_ptr<SceneObject> TakeOut(const SceneObject& object);

    static inline Objects objects;  // those without parent
    static inline std::function<bool(int scene)> isLeaving = [](int) { return false; };
    static inline std::vector<Component*> stepping;         // null where one has left during the frame
    static inline std::vector<Ref<Component>> beforeStart;  // started with the next frame
    static inline std::vector<Ref<SceneObject>> doomedObjects;
    static inline std::vector<Ref<Component>> doomedComponents;
};
