#pragma once
#include "engine/base/Call.h"
#include "engine/base/Entity.h"

#include <array>
#include <bit>
#include <functional>
#include <memory>
#include <type_traits>
#include <unordered_map>
#include <vector>

/// The part of an event that does not depend on what it tells.
class EventBase
{
public:
    EventBase() = default;
    EventBase(EventBase&&) = default;
    EventBase& operator=(EventBase&&) = default;

    void RemoveAll();  // but not what data has bound
    bool HasListeners() const;

protected:
    using Bytes = std::array<char, sizeof(void (Entity::*)())>;  // of a pointer to an operation
    using Call = void (*)(void* receiver, const Bytes& operation, Arguments arguments);

    void Add(Entity* owner, void* receiver, const Bytes& operation, Call call);
    void Add(Entity* owner, std::function<void(Arguments)> function);
    void Remove(void* receiver, const Bytes& operation);
    void Raise(Arguments arguments);

private:
    friend void DescribeEvent(Description& description, EventBase& event, const std::type_info* const* told);
    friend void CopyEvent(EventBase& to, const EventBase& from,
                          const std::unordered_map<const Entity*, Entity*>& twins);
    struct Listener;
    Listener& Add(Entity* owner);
    void DropGone();

    std::vector<std::shared_ptr<Listener>> listeners;
};

/// Something that happens, told first to what data has bound, then to listeners in the order of their adding.
/// They may add, remove and destroy anything meanwhile. Those whose owner is gone are dropped.
template <class... Values> class Event : public EventBase
{
public:
    /// The operation takes the event's values, or nothing. One that the receiver does not have by name is a lambda;
    /// it cannot be removed alone.
    template <class T, class Operation> void Add(T* receiver, Operation operation)
    {
        static_assert(std::is_base_of_v<Entity, T>, "only an entity, such as a component, can listen");
        if constexpr (std::is_member_pointer_v<Operation>)
            EventBase::Add(receiver, receiver, std::bit_cast<Bytes>(operation), CallOn<T, Operation>);
        else if constexpr (std::is_invocable_v<Operation>)
            EventBase::Add(receiver, [operation](Arguments) mutable { operation(); });
        else
            EventBase::Add(receiver,
                           [operation](Arguments arguments) mutable { CallWith<Values...>(arguments, operation); });
    }

    template <class T, class Operation> void Remove(T* receiver, Operation operation)
    {
        EventBase::Remove(receiver, std::bit_cast<Bytes>(operation));
    }

    void Raise(const Values&... values)
    {
        const void* const arguments[] = {&values..., nullptr};
        EventBase::Raise(arguments);
    }

private:
    template <class T, class Operation> static void CallOn(void* receiver, const Bytes& bytes, Arguments arguments)
    {
        const auto operation = std::bit_cast<Operation>(bytes);
        if constexpr (std::is_invocable_v<Operation, T*>)
            (static_cast<T*>(receiver)->*operation)();
        else
            CallWith<Values...>(arguments,
                                [&](const Values&... values) { (static_cast<T*>(receiver)->*operation)(values...); });
    }
};
