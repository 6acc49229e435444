/*
 * Asks the Preparing components of an object tree to begin their work and counts how many are
 * ready, going into active children only.
 */
#include "engine/scene/Preparing.h"

#include "engine/scene/Scene.h"

namespace
{
struct Needs
{
    int all = 0, met = 0;

    void PrepareActive(const std::vector<std::unique_ptr<SceneObject>>& objects)
    {
        for (const auto& object : objects)
            if (object->IsActiveSelf())
                Prepare(*object);
    }

    // The given object's own state is not asked; only its children are filtered.
    void Prepare(const SceneObject& object)
    {
        for (const auto& component : object.GetComponents())
            if (auto* const preparing = dynamic_cast<Preparing*>(component.get()))
            {
                ++all;
                // The walk goes on after a false, so that the work of the others begins too.
                met += preparing->Prepare();
            }
        PrepareActive(object.GetChildren());
    }
};
}  // namespace

bool Prepare(const SceneObject& object)
{
    Needs needs;
    needs.Prepare(object);
    return needs.met == needs.all;
}

float PrepareActive(const std::vector<std::unique_ptr<SceneObject>>& objects)
{
    Needs needs;
    needs.PrepareActive(objects);
    // 3 of 4 gives 0.75; nothing to prepare counts as ready.
    return needs.all > 0 ? static_cast<float>(needs.met) / static_cast<float>(needs.all) : 1;
}
