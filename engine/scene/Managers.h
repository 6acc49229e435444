#pragma once
#include "engine/scene/World.h"

enum class ScenePermission
{
    BlackList,
    WhiteList
};

/// Says in which scenes a manager may be.
struct SceneRule
{
    ScenePermission scenePermission = ScenePermission::BlackList;
    std::vector<SceneName> sceneSelection;

    void Describe(Description& description);
    bool IsAllowedInLoadedScenes() const;
};

/// Says whether a singleton outlives its scene, as nearly all do.
struct SceneBond
{
    bool attachGOToDontDestroy = true;

    void Describe(Description& description);
};

/// A new object, of which the log tells: a scene that needs the manager should have it.
SceneObject* AddEmptyManager(const std::string& name);

/// What data needs to call a manager, wherever its instance is by then.
class AnyManager : public Component
{
public:
    using Finder = Component* (*)(bool canMakeOne);  // null if there is none
    virtual Finder GetFinder() const = 0;
    virtual bool OutlivesScene() const { return false; }

    bool isMakeshift = false;  // made empty, for want of a real one
};

template <class T> class Singleton;

/// The only object of its class. Instance finds or makes it; where it may be missing, ask HasInstance first.
/// Data calls it without naming an object: {"call": "AudioManager.PlaySFX", "with": "click"}
template <class T> class Manager : public AnyManager
{
public:
    static bool HasInstance() { return static_cast<bool>(instance); }
    static T* Instance()
    {
        if (!instance)
            instance = Find();
        if (!instance && instanceDestroyed != World::run)
            instance = Make();
        return instance.Get();
    }
    Finder GetFinder() const override
    {
        return [](bool canMakeOne) -> Component* { return canMakeOne || HasInstance() ? Instance() : nullptr; };
    }

protected:
    static inline Ref<T> instance;
    static inline int instanceDestroyed = 0;  // in that run

private:
    static T* Find()
    {
        for (T* found : World::FindAll<T>(/*alsoInactive*/ true))
            if (!found->AwaitsDestruction())
                return found;
        return nullptr;
    }
    static T* Make()
    {
        const std::string& name = NameOf(typeid(T));
        const bool outlivesScenes = std::is_base_of_v<Singleton<T>, T>;  // the others come with their scene
        const SceneObject* const original = outlivesScenes ? World::GetTemplate("Managers/" + name) : nullptr;
        T* made = original ? World::Instantiate(*original)->template GetComponent<T>() : nullptr;
        if (!made || made->AwaitsDestruction())  // its template is not allowed in the loaded scenes
        {
            made = AddEmptyManager(name)->template AddComponent<T>();
            made->isMakeshift = true;
        }
        return made;
    }
};

/// A manager that comes and goes with its scene.
template <class T> class SceneInstance : public Manager<T>
{
protected:
    void OnCreated() override
    {
        if (!this->AwaitsDestruction())  // as a second player does, with all that she brings
            this->instance = static_cast<T*>(this);
    }
};

/// The root of all that outlives its scene.
class DontDestroy : public Manager<DontDestroy>
{
public:
    static DontDestroy* Instance();
    void AttachObject(SceneObject& attached);  // it stays below what persists already
};

/// A manager for the whole run. The first object stays, unless it is makeshift; later ones destroy themselves.
template <class T> class Singleton : public Manager<T>
{
public:
    void Describe(Description& description) override { bond.Describe(description); }
    bool OutlivesScene() const override { return bond.attachGOToDontDestroy; }

protected:
    void OnCreated() override
    {
        if (this->instance && this->instance.Get() != this)
        {
            if (!this->instance->isMakeshift)
                return World::Destroy(this->object);
            World::Destroy(this->instance->object);
        }
        this->instance = static_cast<T*>(this);
        if (bond.attachGOToDontDestroy)
            DontDestroy::Instance()->AttachObject(*this->object);
        OnSingletonReady();
    }
    void OnDestroyed() override
    {
        if (this->instance.Get() == this)
            this->instanceDestroyed = World::run;
    }
    virtual void OnSingletonReady() {}

private:
    SceneBond bond;
};

/// A singleton that leaves when a scene does not allow it, and is made again when it is next needed.
template <class T> class SingletonSceneSpecific : public Singleton<T>
{
public:
    void Describe(Description& description) override
    {
        Singleton<T>::Describe(description);
        rule.Describe(description);
    }

protected:
    void OnCreated() override
    {
        if (!rule.IsAllowedInLoadedScenes())
            return World::Destroy(this->object);
        World::sceneLoaded.Add(this, &SingletonSceneSpecific::LeaveIfNotAllowed);
        World::sceneUnloaded.Add(this, &SingletonSceneSpecific::LeaveIfNotAllowed);
        Singleton<T>::OnCreated();
    }
    void OnDestroyed() override {}  // another one may come

private:
    void LeaveIfNotAllowed()
    {
        if (rule.IsAllowedInLoadedScenes())
            return;
        this->instance = nullptr;
        World::Destroy(this->object);
    }

    SceneRule rule;
};
