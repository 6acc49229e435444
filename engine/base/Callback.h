#pragma once
#include "engine/base/Entity.h"

#include <functional>
#include <type_traits>

/// A call that its owner gets later: {this, &Bed::WakeUp}. It falls away with the owner.
template <class... Values> class Callback
{
public:
    Callback() = default;

    /// An operation of the owner, or a lambda.
    template <class T, class Operation> Callback(T* owner, Operation operation) : owner(owner)
    {
        if constexpr (std::is_member_pointer_v<Operation>)
            call = [owner, operation](const Values&... values) { (owner->*operation)(values...); };
        else
            call = operation;
    }

    explicit operator bool() const { return owner && call; }
    void operator()(const Values&... values) const
    {
        const auto callNow = call;  // which may replace this one
        if (*this)
            callNow(values...);
    }

private:
    Ref<Entity> owner;
    std::function<void(const Values&...)> call;
};
