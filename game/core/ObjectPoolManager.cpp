/*
 * Lends out copies of templates by name and keeps idle ones under an inactive parent. Each pool
 * has a queue: Take serves from its front, making a copy if nothing is left, and BackToPool
 * appends what returns. A pool that reuses its instances also keeps the lent ones queued.
 */
#include "game/core/ObjectPoolManager.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"

DESCRIBE(PoolObject) { FIELDS(Name, Template, StartSize, ReuseInstances); }
DESCRIBE(ObjectPoolManager) { FIELDS(listPrePoolObject); }

void ObjectPoolManager::OnStarted()
{
    for (const PoolObject& kind : listPrePoolObject)
        if (kind.StartSize > 0)
            RegisterPool(kind);
}

void ObjectPoolManager::RegisterPool(const PoolObject& kind)
{
    if (IsPoolExists(kind.Name))
        return;
    if (!kind.Template)
        return LogError("pool {} has no template, so there is no such pool", kind.Name);
    // The entry is made only after both checks, so a refused pool leaves no empty one behind.
    Pool& pool = pools[kind.Name];
    pool.kind = kind;
    for (int i = 0; i < kind.StartSize; ++i)
        pool.waiting.push_back(CreateInstance(kind));
}

SceneObject* ObjectPoolManager::SpawnFromPool(const std::string& name, bool isActive, SceneObject* parent,
                                              glm::vec3 position, glm::vec3 eulerAngles, glm::vec3 scale)
{
    const auto pool = pools.find(name);
    if (pool == pools.end())
        return nullptr;
    SceneObject* const spawned = Take(pool->second);
    // The parent comes first, for the place below is relative to it; activation comes last, so
    // that the object wakes where it belongs.
    spawned->SetParent(parent, /*keepsWorldPlace*/ false);
    spawned->SetLocalPosition(position);
    spawned->SetLocalAngles(eulerAngles);
    spawned->SetLocalScale(scale);
    spawned->SetActive(isActive);
    return spawned;
}

void ObjectPoolManager::BackToPool(SceneObject* object)
{
    // Keeps an object that is handed back twice from being queued twice.
    if (!object || object->GetParent() == GetParentObjectPool())
        return;
    object->SetParent(GetParentObjectPool());  // switches it off, which may make it hand itself back
    object->SetActive(false);
    const auto pool = pools.find(object->name);
    // Where instances are reused, Take has already queued it again.
    if (pool != pools.end() && !pool->second.kind.ReuseInstances)
        pool->second.waiting.push_back(object);
}

/// It is inactive, so that what is made in advance does not come to life before it is lent out.
SceneObject* ObjectPoolManager::GetParentObjectPool()
{
    if (!parentObjectPool)
    {
        parentObjectPool = World::AddObject("Parent Object Pool", object);
        parentObjectPool->SetActive(false);
    }
    return parentObjectPool.Get();
}

SceneObject* ObjectPoolManager::CreateInstance(const PoolObject& kind)
{
    SceneObject* const made = World::Instantiate(*kind.Template, {.parent = GetParentObjectPool()});
    // BackToPool finds the pool by this name, so a lent object must keep it.
    made->name = kind.Name;
    made->SetActive(false);
    return made;
}

SceneObject* ObjectPoolManager::Take(Pool& pool)
{
    const auto isGone = [](const Ref<SceneObject>& object) { return !object || object->AwaitsDestruction(); };
    // Objects may be destroyed while queued. Those further back are checked when they reach the
    // front.
    while (!pool.waiting.empty() && isGone(pool.waiting.front()))
        pool.waiting.pop_front();
    if (pool.waiting.empty())
        pool.waiting.push_back(CreateInstance(pool.kind));
    SceneObject* const taken = pool.waiting.front().Get();
    pool.waiting.pop_front();
    // With three instances and no losses, the fourth call gets the first object again.
    if (pool.kind.ReuseInstances)
        pool.waiting.push_back(taken);
    return taken;
}
