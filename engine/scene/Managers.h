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
    std::vector<std::string> sceneSelection;

    void Describe(Description& description);
    bool IsAllowedInLoadedScenes() const;
};

/// From the template "Managers/" + name. Without one the object is new, and the log says so.
SceneObject* AddManagerObject(const std::string& name);

/// The only object of its class. Instance finds or makes it; where it may be missing, ask HasInstance first.
template <class T> class Manager : public Component
{
public:
    static bool HasInstance() { return static_cast<bool>(instance); }
    static T* Instance()
    {
        if (!instance)
            instance = World::Find<T>(/*alsoInactive*/ true);
        if (!instance && instanceDestroyed != World::run)
            if (SceneObject* object = AddManagerObject(NameOf(typeid(T))); !object->GetComponent<T>())
                object->AddComponent<T>();
        return instance.Get();
    }

protected:
    static inline Ref<T> instance;
    static inline int instanceDestroyed = 0;  // in that run
};

/// A manager that comes and goes with its scene.
template <class T> class SceneInstance : public Manager<T>
{
protected:
    void OnCreated() override { this->instance = static_cast<T*>(this); }
};

/// A manager for the whole run. The first object stays, later ones destroy themselves.
template <class T> class Singleton : public Manager<T>
{
protected:
    void OnCreated() override
    {
        if (this->instance && this->instance.Get() != this)
            return World::Destroy(this->object);
        this->instance = static_cast<T*>(this);
        this->object->MakePersistent();
        OnSingletonReady();
    }
    void OnDestroyed() override
    {
        if (this->instance.Get() == this)
            this->instanceDestroyed = World::run;
    }
    virtual void OnSingletonReady() {}
};

/// A singleton that leaves when a scene does not allow it, and is made again when it is next needed.
template <class T> class SingletonSceneSpecific : public Singleton<T>
{
public:
    void Describe(Description& description) override { rule.Describe(description); }

protected:
    void OnCreated() override
    {
        if (!rule.IsAllowedInLoadedScenes())
            return World::Destroy(this->object);
        World::sceneLoaded.Add(this, &SingletonSceneSpecific::OnSceneLoadedCallback);
        Singleton<T>::OnCreated();
    }
    void OnDestroyed() override {}

private:
    void OnSceneLoadedCallback()
    {
        if (rule.IsAllowedInLoadedScenes())
            return;
        this->instance = nullptr;
        World::Destroy(this->object);
    }

    SceneRule rule;
};
