#pragma once
#include "engine/data/Describe.h"
#include "engine/scene/Event.h"
#include "engine/scene/World.h"

// For the sources of components. References and events are read when all objects of the file are there.

void ReadObject(Description& description, void* object);  // a SceneObject*, by its name or path

/// Reports a part of a singleton, unless its own data names it. Nobody else can rely on it: when its scene comes again,
/// the new singleton makes way for the first of its class, with all its parts.
void CheckStays(Description& description, const SceneObject& object);

void DescribeEvent(Description& description, EventBase& event, const std::type_info* const* told);
void CopyEvent(EventBase& to, const EventBase& from, const Twins& twins);

/// Who has what data names: a component for "CooldownManager.StartCooldown", the object itself for "SetActive".
/// Null if there is no such component.
Entity* FindOwner(SceneObject& object, const std::string& member);

/// Its call is null if the owner has none of that name.
Operation FindOperation(Entity& owner, const std::string& member);

/// What points to a part of the original points to the same part of the copy.
template <class T> void CopyReference(Ref<T>& to, const Ref<T>& from, const Twins& twins)
{
    const auto twin = from ? twins.find(&AsEntity(*from)) : twins.end();
    to = twin != twins.end() ? dynamic_cast<T*>(twin->second) : from.Get();
}

/// An object, or its component, by the object's name: {"staff": "Sari"}
template <class T> void Describe(Description& description, Ref<T>& reference)
{
    const auto read = [](Description& description, void* reference)
    {
        SceneObject* object = nullptr;
        ReadObject(description, &object);
        if (object)
            CheckStays(description, *object);
        if constexpr (std::is_same_v<T, SceneObject>)
            *static_cast<Ref<T>*>(reference) = object;
        else if (T* component = object ? object->GetComponent<T>() : nullptr)
            *static_cast<Ref<T>*>(reference) = component;
        else if (object)
            description.ReportFault("finds no " + NameOf(typeid(T)) + " there");
    };
    const auto copy = [](void* to, const void* from, const Twins& twins)
    { CopyReference(*static_cast<Ref<T>*>(to), *static_cast<const Ref<T>*>(from), twins); };
    description.VisitReference(&reference, {read, copy});
}

/// [{"object": "Cooldowns", "call": "CooldownManager.StartCooldown", "with": "fishing"}]
/// These calls come after those of the object's template. Whoever is called with an object that data names takes a
/// Ref<SceneObject>.
template <class... Values> void Describe(Description& description, Event<Values...>& event)
{
    const auto read = [](Description& description, void* event)
    {
        const std::type_info* const told[] = {&typeid(Values)..., nullptr};
        DescribeEvent(description, *static_cast<Event<Values...>*>(event), told);
    };
    const auto copy = [](void* to, const void* from, const Twins& twins)
    { CopyEvent(*static_cast<Event<Values...>*>(to), *static_cast<const Event<Values...>*>(from), twins); };
    description.VisitReference(&event, {read, copy});
}

/// The template of new objects, by its path: {"customer": "people/Customer"}
void Describe(Description& description, const SceneObject*& original);

void Describe(Description& description, SceneName& scene);
