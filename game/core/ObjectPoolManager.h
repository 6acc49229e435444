#pragma once
#include "engine/scene/Managers.h"

#include <deque>
#include <map>

/// What a pool lends out.
struct PoolObject
{
    std::string Name;  // also that of each of its objects
    const SceneObject* Template = nullptr;
    int StartSize = 0;
    bool ReuseInstances = false;  // those lent out longest ago are lent again, in use or not

    void Describe(Description& description);
};

/// Lends out copies of templates and takes them back, so that what comes and goes often is made only once.
class ObjectPoolManager : public SceneInstance<ObjectPoolManager>
{
public:
    void Describe(Description& description) override;

    /// The first pool of a name stays.
    void RegisterPool(const PoolObject& kind);
    bool IsPoolExists(const std::string& name) const { return pools.contains(name); }

    /// Null if there is no such pool. The place is that in the parent.
    SceneObject* SpawnFromPool(const std::string& name, bool isActive, SceneObject* parent = nullptr,
                               glm::vec3 position = glm::vec3(0), glm::vec3 eulerAngles = glm::vec3(0),
                               glm::vec3 scale = glm::vec3(1));
    void BackToPool(SceneObject* object);

protected:
    void OnStarted() override;

private:
    struct Pool
    {
        PoolObject kind;
        std::deque<Ref<SceneObject>> waiting;  // the next one first
    };
    SceneObject* GetParentObjectPool();
    SceneObject* CreateInstance(const PoolObject& kind);
    SceneObject* Take(Pool& pool);

    std::vector<PoolObject> listPrePoolObject;
    std::map<std::string, Pool> pools;
    Ref<SceneObject> parentObjectPool;
};
