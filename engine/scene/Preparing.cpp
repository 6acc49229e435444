#include "engine/scene/Preparing.h"

#include "engine/scene/Scene.h"

bool Prepare(const SceneObject& object)
{
    bool isDone = true;
    for (const auto& component : object.GetComponents())
        if (auto* const preparing = dynamic_cast<Preparing*>(component.get()))
            isDone &= preparing->Prepare();
    return PrepareActive(object.GetChildren()) && isDone;
}

bool PrepareActive(const std::vector<std::unique_ptr<SceneObject>>& objects)
{
    bool isDone = true;
    for (const auto& object : objects)
        if (object->IsActiveSelf())
            isDone &= Prepare(*object);
    return isDone;
}
