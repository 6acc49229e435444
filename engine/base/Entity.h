#pragma once
#include <concepts>
#include <cstdint>
#include <string>
#include <typeinfo>
#include <vector>

class Description;

/// What data can make by the name of its class, and what a Ref can point to. Only the main thread makes them.
class Entity
{
public:
    Entity();
    Entity(const Entity&) = delete;
    Entity& operator=(const Entity&) = delete;
    virtual ~Entity();

    /// Names the fields that data may fill and the operations that it may call.
    virtual void Describe(Description&) {}

    const std::uint32_t id;  // never 0, never given twice
    static bool IsAlive(std::uint32_t id);
};

/// The entity behind an object that is known by a class or by an interface.
template <class T> const Entity& AsEntity(const T& object)
{
    if constexpr (std::derived_from<T, Entity>)
        return object;
    else
        return dynamic_cast<const Entity&>(object);
}

/// Points to what somebody else owns: never set, alive or destroyed. T is a class or an interface.
template <class T> class Ref
{
public:
    Ref() = default;
    Ref(T* object) : object(object), id(object ? AsEntity(*object).id : 0) {}

    explicit operator bool() const { return Entity::IsAlive(id); }
    bool WasDestroyed() const { return id != 0 && !Entity::IsAlive(id); }
    T* Get() const { return Entity::IsAlive(id) ? object : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    bool operator==(const Ref& other) const { return id == other.id; }

private:
    T* object = nullptr;
    std::uint32_t id = 0;
};

/// "CooldownManager"
const std::string& NameOf(const std::type_info& type);

/// A new T, if one can be made without knowing more than its class.
template <class T> Entity* New()
{
    if constexpr (std::is_base_of_v<Entity, T> && std::is_default_constructible_v<T>)
        return new T;
    return nullptr;
}

// Classes by their names, for data and for copies.
bool KnowClass(const std::string& name, Entity* (*create)());
bool HasClass(const std::string& name);
std::vector<std::string> GetClassNames();
Entity* NewOfClass(const std::string& name);  // null if nobody knows it
