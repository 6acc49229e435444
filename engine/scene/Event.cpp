/*
 * Keeps the listeners of an event and calls them when it is raised. Code adds them with a member
 * pointer or a function; data binds them by name, which DescribeEvent reads and CopyEvent carries
 * over to copied objects. A listener whose owner is null is not called, and DropGone erases it
 * later. Listeners of managers are kept even then, because they look for the current instance when
 * the event is raised.
 */
#include "engine/scene/Describe.h"
#include "engine/scene/Managers.h"

#include <algorithm>

/// An operation that hears of an event: added in code or bound by data.
struct EventBase::Listener
{
    void Describe(Description& description);
    static void ReadArgument(Description& description, void* listener);
    bool CanTake(const std::type_info* const* told) const;
    bool Bind(SceneObject& object);
    bool Bind(Entity* newOwner);
    bool BindToManager();
    void FollowManager();
    bool IsGone() const { return !owner && !findManager; }

    Ref<Entity> owner;
    // Receiver, operation and call are set together for a member pointer; otherwise function is
    // set, or bound if data made the listener.
    void* receiver = nullptr;
    Bytes operation{};
    Call call = nullptr;
    std::function<void(Arguments)> function;

    Ref<SceneObject> boundObject;
    std::string boundName;  // "CooldownManager.StartCooldown", or "SetActive" of the object itself
    Operation bound{};
    AnyManager::Finder findManager = nullptr;  // if it is an operation of one
    std::shared_ptr<void> argument;            // without one it takes what the event tells
};

namespace
{
/// Looks for an operation of what describes itself.
struct OperationFinder : Description
{
    void VisitOperation(const Operation& operation) override
    {
        if (operation.name == name)
            found = operation;
    }

    std::string name;
    Operation found{};
};
}  // namespace

Entity* FindOwner(SceneObject& object, const std::string& member)
{
    // "CooldownManager.StartCooldown" has its dot at 15, so the first 15 letters are the class.
    const std::size_t dot = member.find('.');
    if (dot == member.npos)
        return &object;
    for (const auto& component : object.GetComponents())
        if (NameOf(typeid(*component)) == member.substr(0, dot))
            return component.get();
    return nullptr;
}

Operation FindOperation(Entity& owner, const std::string& member)
{
    OperationFinder finder;
    // Without a dot, npos + 1 wraps to 0 and the whole name is taken.
    finder.name = member.substr(member.find('.') + 1);
    owner.Describe(finder);
    return finder.found;
}

bool EventBase::Listener::Bind(SceneObject& object)
{
    boundObject = &object;
    return Bind(FindOwner(object, boundName));
}

bool EventBase::Listener::Bind(Entity* newOwner)
{
    owner = newOwner;
    bound = newOwner ? FindOperation(*newOwner, boundName) : Operation{};
    const auto* const manager = dynamic_cast<AnyManager*>(newOwner);
    findManager = manager ? manager->GetFinder() : nullptr;
    return bound.call != nullptr;
}

/// An example tells what it can do; who does it is found when that is needed.
bool EventBase::Listener::BindToManager()
{
    // The example dies on return. What remains useful is the finder and the operation's types;
    // FollowManager binds to a real manager before the call. A class that is not a manager gives
    // null here, so Bind fails.
    const std::unique_ptr<Entity> example(NewOfClass(boundName.substr(0, boundName.find('.'))));
    return Bind(dynamic_cast<AnyManager*>(example.get()));
}

/// The named one may have made way for the first of its class.
void EventBase::Listener::FollowManager()
{
    const auto* const known = static_cast<const Component*>(owner.Get());
    if (known && !known->AwaitsDestruction())
        return;
    // A destroyed object still counts as named: then only an existing manager will do, and none is
    // made.
    const bool isNamed = boundObject || boundObject.WasDestroyed();
    if (Component* const manager = findManager(/*canMakeOne*/ !isNamed))
        Bind(manager);
}

void EventBase::Listener::Describe(Description& description)
{
    struct
    {
        SceneObject* object = nullptr;
        bool isSaid = false;
    } named;
    const auto readNamed = [](Description& description, void* value)
    {
        static_cast<decltype(named)*>(value)->isSaid = true;
        ReadObject(description, &static_cast<decltype(named)*>(value)->object);
    };
    description.VisitField("object", &named, readNamed);
    description.VisitField("call", &boundName, DescribeAs<std::string>);
    if (named.isSaid && !named.object)
        return description.VisitField("with", nullptr, [](Description&, void*) {});  // that is fault enough
    if (!named.object && !BindToManager())
        return description.ReportFault("must name an \"object\", because no manager has " + boundName);
    if (named.object && !Bind(*named.object))
        return description.ReportFault("finds no operation " + boundName);
    // A manager may be named although it can make way for another, because FollowManager finds the
    // new one.
    if (named.object && !findManager)
        CheckStays(description, *named.object);
    // Comes last, since only the bound operation knows how to read its argument.
    if (bound.readArgument)
        description.VisitField("with", this, ReadArgument);
}

void EventBase::Listener::ReadArgument(Description& description, void* value)
{
    auto* listener = static_cast<Listener*>(value);
    listener->argument = listener->bound.readArgument(description);
}

bool EventBase::Listener::CanTake(const std::type_info* const* told) const
{
    // Compares both null-ended lists from the front, so an operation may take fewer values than
    // the event tells. For an event of int and string, one that takes int fits, and one that takes
    // string fails at the first pair. A fixed argument skips the comparison.
    for (auto taken = bound.takes; taken && *taken && !argument; ++taken, ++told)
        if (!*told || **told != **taken)
            return false;
    return true;
}

void DescribeEvent(Description& description, EventBase& event, const std::type_info* const* told)
{
    std::vector<EventBase::Listener> bound;
    Describe(description, bound);
    for (EventBase::Listener& listener : bound)
        if (!listener.CanTake(told))
            description.ReportFault("must say \"with\" what to call " + listener.boundName);
        else if (listener.bound.call)
            event.listeners.push_back(std::make_shared<EventBase::Listener>(std::move(listener)));
}

void CopyEvent(EventBase& to, const EventBase& from, const Twins& twins)
{
    for (const auto& original : from.listeners)
    {
        // Added in code, so it belongs to the original alone.
        if (original->boundName.empty())
            continue;
        auto copy = std::make_shared<EventBase::Listener>(*original);
        // If the object was not copied along, the copy goes on calling the same one.
        if (const auto twin = twins.find(original->boundObject.Get()); twin != twins.end())
            copy->Bind(static_cast<SceneObject&>(*twin->second));
        if (copy->argument)
            copy->argument = copy->bound.copyArgument(copy->argument, twins);
        to.listeners.push_back(copy);
    }
}

EventBase::Listener& EventBase::Add(Entity* owner)
{
    if (listeners.size() == listeners.capacity())  // an event that is never raised must not grow for ever
        DropGone();
    listeners.push_back(std::make_shared<Listener>());
    listeners.back()->owner = owner;
    return *listeners.back();
}

void EventBase::Add(Entity* owner, void* receiver, const Bytes& operation, Call call)
{
    Listener& listener = Add(owner);
    listener.receiver = receiver;
    listener.operation = operation;
    listener.call = call;
}

void EventBase::Add(Entity* owner, std::function<void(Arguments)> function)
{
    Add(owner).function = std::move(function);
}

void EventBase::DropGone()
{
    std::erase_if(listeners, [](const auto& listener) { return listener->IsGone(); });
}

void EventBase::Remove(void* receiver, const Bytes& operation)
{
    // Clearing the owner instead of erasing also reaches a Raise under way, whose copied list
    // shares these listeners.
    for (const auto& listener : listeners)
        if (listener->receiver == receiver && listener->operation == operation)
            listener->owner = nullptr;
}

void EventBase::RemoveAll()
{
    for (const auto& listener : listeners)
        if (listener->boundName.empty())
            listener->owner = nullptr;
}

bool EventBase::HasListeners() const
{
    // A listener of a manager counts even while no manager exists.
    return std::ranges::any_of(listeners, [](const auto& listener) { return !listener->IsGone(); });
}

void EventBase::Raise(Arguments arguments)
{
    DropGone();
    // The copy also keeps the listeners alive if the event itself is destroyed meanwhile. Those
    // added now are first told at the next Raise.
    for (const auto& listener : std::vector(listeners))  // a copy, because they may change the list
    {
        if (listener->findManager)
            listener->FollowManager();
        const void* const own[] = {listener->argument.get()};
        // Checked right before the call, since an earlier listener may have removed this one or
        // destroyed its owner.
        if (!listener->owner)
            continue;
        if (listener->call)
            listener->call(listener->receiver, listener->operation, arguments);
        else if (listener->function)
            listener->function(arguments);
        else
            listener->bound.call(listener->bound.object, listener->argument ? own : arguments);
    }
}
