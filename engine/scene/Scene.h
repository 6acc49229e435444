#pragma once
#include "engine/base/Entity.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <vector>

class Routine;
class RunningRoutine;
class SceneObject;

/// Something that a scene object is or does.
/// While its object is inactive it gets no steps, but its operations can be called.
class Component : public Entity
{
public:
    virtual void OnCreated() {}      // within the call that makes the object or first activates it
    virtual void OnEnabled() {}      // each time that it begins to get steps
    virtual void OnStarted() {}      // once, before its first frame
    virtual void OnPhysicsStep() {}  // each 0.02 s of game time
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}  // when everything has moved
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}      // only if it was created
    virtual void OnParentChanged() {}  // its object has another one; where it is in the world is settled afterwards
    virtual void OnMoved() {}          // while its object is being moved in the world: only to take note, if it watches

    /// Its own switch; the object's is another one.
    void SetEnabled(bool isEnabledNow);
    bool IsEnabled() const { return isEnabled; }
    bool IsRunning() const { return isRunning; }  // enabled, on an active object
    bool AwaitsDestruction() const;

    SceneObject* object = nullptr;  // always set, but for a moment: what makes a component then tells it its object

protected:
    /// Runs the routine up to its first wait. It ends with the object, or when that is deactivated.
    Ref<RunningRoutine> StartRoutine(Routine routine);

    void WatchMoves();  // from now on, by OnMoved

private:
    friend class SceneObject;
    friend class Stage;

    bool isEnabled = true;
    bool isCreated = false;
    bool isRunning = false;
    bool isStarted = false;
    bool isDoomed = false;
    int stepNumber = -1;  // its place among all that get steps
};

/// A thing in a scene, made of components and of other things, which go where it goes.
/// Space is left-handed: y up, z forward, in metres. Angles are degrees, applied z, x, y.
class SceneObject final : public Entity
{
public:
    void Describe(Description& description) override;

    std::string name;
    std::string tag = "Untagged";
    int layer = 0;

    void SetActive(bool isActiveNow);
    bool IsActiveSelf() const { return isActiveSelf; }  // its own switch
    bool IsActive() const { return isActive; }          // and those of all its parents
    bool AwaitsDestruction() const { return isDoomed; }

    // The tree. The first child comes first in look-ups and is painted first.
    SceneObject* GetParent() const { return parent; }
    const std::vector<std::unique_ptr<SceneObject>>& GetChildren() const { return children; }
    void SetParent(SceneObject* newParent, bool keepsWorldPlace = true);  // null: what persists still does
    void SetSiblingIndex(std::size_t index);
    std::size_t GetSiblingIndex() const;
    SceneObject* FindChild(const std::string& path) const;  // "Shelf/Bottle"; children only, unless the path says more
    bool IsPartOf(const SceneObject& other) const;          // or the same
    void SetLayerOfAll(int newLayer);                       // with all descendants

    /// Leaves its parent, unless that persists too, and stays when its scene goes.
    void MakePersistent();

    // Where it is in its parent ...
    glm::vec3 GetLocalPosition() const { return localPosition; }
    glm::quat GetLocalRotation() const { return localRotation; }
    glm::vec3 GetLocalScale() const { return localScale; }
    void SetLocalPosition(glm::vec3 position);
    void SetLocalRotation(glm::quat rotation);
    void SetLocalScale(glm::vec3 scale);

    // ... and in the world.
    glm::vec3 GetPosition() const { return GetPlace()[3]; }
    glm::quat GetRotation() const;
    glm::vec3 GetWorldScale() const;
    void SetPosition(glm::vec3 position);
    void SetRotation(glm::quat rotation);
    const glm::mat4& GetPlace() const;
    glm::vec3 ToWorld(glm::vec3 local) const { return GetPlace() * glm::vec4(local, 1); }
    glm::vec3 ToLocal(glm::vec3 world) const;
    glm::vec3 GetForward() const { return GetRotation() * glm::vec3(0, 0, 1); }

    glm::vec3 GetAngles() const;  // 0 to 360
    glm::vec3 GetLocalAngles() const;
    void SetAngles(glm::vec3 degrees);
    void SetLocalAngles(glm::vec3 degrees);

    /// Changes whenever it has moved in the world.
    unsigned GetMoves() const { return moves; }

    // Components, by class, base class or interface.
    const std::vector<std::unique_ptr<Component>>& GetComponents() const { return components; }
    template <class T> T* AddComponent();
    Component* AddComponent(std::unique_ptr<Component> component);
    template <class T> T* GetComponent() const;
    template <class T> T* GetComponentInParents() const;  // here first
    template <class T> T* GetComponentInChildren(bool alsoInactive = false) const;
    template <class T> std::vector<T*> GetComponentsInChildren(bool alsoInactive = false) const;

    /// Itself and all below it, depth first.
    template <class Visitor> void VisitAll(const Visitor& visit);
    template <class Visitor> void VisitAll(const Visitor& visit) const;

private:
    friend class Component;
    friend class RunningRoutine;
    friend class Stage;

    void ReadTemplate(Description& description);
    void DescribePersistence(Description& description);
    void DescribeRotation(Description& description);
    void DescribeComponents(Description& description);
    void DescribeChildren(Description& description);
    void Touch();

    SceneObject* parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> children;
    std::vector<std::unique_ptr<Component>> components;

    bool isActiveSelf = true;
    bool isActive = false;
    bool isRemoved = false;  // its last steps run, and nobody can switch it on any more
    bool isDoomedSelf = false;
    bool isDoomed = false;  // it or a parent is destroyed at the end of the frame
    int scene = 0;          // as Stage counts them; only that of an object without parent matters
    int runningRoutines = 0;
    bool isWatched = false;  // a component wants to know when it moves

    glm::vec3 localPosition{0};
    glm::quat localRotation{1, 0, 0, 0};
    glm::vec3 localScale{1};
    mutable glm::mat4 place{1};
    mutable bool isPlaceKnown = false;
    unsigned moves = 0;
};

glm::quat RotationOf(glm::vec3 degrees);
glm::vec3 AnglesOf(const glm::quat& rotation);  // 0 to 360

template <class T> T* SceneObject::AddComponent()
{
    [[maybe_unused]] static const bool isKnown = KnowClass(NameOf(typeid(T)), New<T>);  // to copies of the object
    return static_cast<T*>(AddComponent(std::make_unique<T>()));
}

template <class T> T* SceneObject::GetComponent() const
{
    for (const auto& component : components)
        if (T* found = dynamic_cast<T*>(component.get()))
            return found;
    return nullptr;
}

template <class T> T* SceneObject::GetComponentInParents() const
{
    for (const SceneObject* here = this; here; here = here->parent)
        if (T* found = here->GetComponent<T>())
            return found;
    return nullptr;
}

template <class T> T* SceneObject::GetComponentInChildren(bool alsoInactive) const
{
    if (!isActive && !alsoInactive)
        return nullptr;
    if (T* found = GetComponent<T>())
        return found;
    for (const auto& child : children)
        if (T* found = child->GetComponentInChildren<T>(alsoInactive))
            return found;
    return nullptr;
}

template <class T> std::vector<T*> SceneObject::GetComponentsInChildren(bool alsoInactive) const
{
    std::vector<T*> all;
    VisitAll(
        [&](const SceneObject& object)
        {
            for (const auto& component : object.components)
                if (T* found = object.isActive || alsoInactive ? dynamic_cast<T*>(component.get()) : nullptr)
                    all.push_back(found);
        });
    return all;
}

template <class Visitor> void SceneObject::VisitAll(const Visitor& visit)
{
    visit(*this);
    for (const auto& child : children)
        child->VisitAll(visit);
}

template <class Visitor> void SceneObject::VisitAll(const Visitor& visit) const
{
    visit(*this);
    for (const auto& child : children)
        child->VisitAll(visit);
}
