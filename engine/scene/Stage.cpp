/*
 * Runs the life of objects and components, from activation through the steps of a frame to their
 * removal. UpdateActivity works out which objects are active and UpdateRunning which components
 * run; these wait in beforeStart until StartComponents gives them a slot in stepping, which
 * RunSteps walks. Destroy only marks and queues, and RemoveDestroyed later makes the last calls
 * and frees the memory. Callbacks may change nearly everything here, so flags are set before they
 * are called, and queues are walked by index or swapped out first.
 */
#include "engine/scene/Stage.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"

#include <algorithm>
#include <utility>

template <void (Component::*step)()> void Stage::RunSteps()
{
    // The count is fixed beforehand, so what is appended during the round waits for the next one.
    // Slots of components that have stopped are null until RemoveDestroyed closes the gaps.
    for (std::size_t i = 0, count = stepping.size(); i < count; ++i)
        if (Component* component = stepping[i]; component && !IsDoomed(*component))
            (component->*step)();
}

void Stage::RunPhysicsSteps() { RunSteps<&Component::OnPhysicsStep>(); }
void Stage::RunFrameSteps() { RunSteps<&Component::OnFrame>(); }
void Stage::RunLateFrameSteps() { RunSteps<&Component::OnLateFrame>(); }

void Stage::StartComponents()
{
    for (std::size_t i = 0; i < beforeStart.size(); ++i)  // starting one may bring others
    {
        Component* component = beforeStart[i].Get();
        // A component switched off and on again before its start is queued twice; the slot it got
        // from the first entry makes the second one pass.
        if (!component || !component->isRunning || component->stepNumber >= 0 || IsDoomed(*component))
            continue;
        // The slot is assigned before OnStarted, so that a component that disables itself there is
        // taken out of stepping again.
        component->stepNumber = static_cast<int>(stepping.size());
        stepping.push_back(component);
        if (!std::exchange(component->isStarted, true))
            component->OnStarted();
    }
    const auto isSettled = [](const Ref<Component>& component) { return !component || !IsDoomed(*component); };
    // Whoever is not running can go too, as UpdateRunning queues it again when it is enabled. A
    // doomed one stays queued and starts later if it is moved out of its doomed parent.
    std::erase_if(beforeStart, isSettled);  // the others may still leave what is destroyed
}

void Stage::UpdateRunning(Component& component)
{
    const bool shallRun = component.isCreated && component.isEnabled && component.object->isActive;
    // What is doomed can still be switched off, but not on.
    if (shallRun == component.isRunning || (shallRun && IsDoomed(component)))
        return;
    // Set before the callbacks: if OnEnabled disables its own component, the nested call sees it
    // running and gives it its OnDisabled.
    component.isRunning = shallRun;
    if (shallRun)
    {
        beforeStart.push_back(&component);
        return component.OnEnabled();
    }
    // The number is -1 if it stops before StartComponents reached it. The slot is emptied and not
    // erased, since erasing would shift the numbers of the others and upset a running RunSteps.
    if (component.stepNumber >= 0)
        stepping[std::exchange(component.stepNumber, -1)] = nullptr;
    component.OnDisabled();
}

void Stage::Create(Component& component)
{
    if (!std::exchange(component.isCreated, true))
        component.OnCreated();
}

void Stage::Create(const std::vector<SceneObject*>& activated)
{
    // OnCreated may add components, hence the index, or destroy the object, which ends its loop.
    for (SceneObject* object : activated)
        for (std::size_t i = 0; i < object->components.size() && !object->isDoomed; ++i)
            Create(*object->components[i]);
}

// First settles the flags of the whole tree, then makes the calls, so that callbacks see the final
// state. UpdateRunning looks at the current flags again, so if a callback changes activity itself,
// the rest of these lists does no harm to it.
void Stage::UpdateActivity(const std::vector<SceneObject*>& changed)
{
    std::vector<SceneObject*> activated, deactivated;
    const auto update = [&](SceneObject& object, const auto& updateChild) -> void
    {
        // An object without a parent needs a scene: 0 means it has not been added yet, and nothing
        // in it comes to life.
        const bool isAmongLiving =
            object.parent ? object.parent->isActive : object.scene != 0 && !isLeaving(object.scene);
        const bool isActiveNow = object.isActiveSelf && isAmongLiving && !object.isRemoved;
        // Children depend on this flag alone, so where it stays the same the walk can end.
        if (object.isActive == isActiveNow)
            return;
        object.isActive = isActiveNow;
        (isActiveNow ? activated : deactivated).push_back(&object);
        for (const auto& child : object.children)
            updateChild(*child, updateChild);
    };
    for (SceneObject* object : changed)
        update(*object, update);

    Create(activated);  // all of them before anybody is enabled, so that they find each other ready
    // Those that go are disabled before those that come are enabled.
    for (const auto* list : {&deactivated, &activated})
        for (SceneObject* object : *list)
        {
            for (std::size_t i = 0; i < object->components.size(); ++i)
                UpdateRunning(*object->components[i]);
            // Asked again, because an OnDisabled may have reactivated the object.
            if (!object->isActive && object->runningRoutines > 0)
                RunningRoutine::StopAllOf(*object);
        }
}

Stage::Objects& Stage::SiblingsOf(const SceneObject& object)
{
    return object.parent ? object.parent->children : objects;
}

// Finds the list through the parent, so it must be called before that changes. Whoever drops the
// result destroys the object with all its parts.
std::unique_ptr<SceneObject> Stage::TakeOut(const SceneObject& object)
{
    Objects& siblings = SiblingsOf(object);
    const auto owned = std::ranges::find(siblings, &object, &std::unique_ptr<SceneObject>::get);
    std::unique_ptr<SceneObject> taken = std::move(*owned);
    siblings.erase(owned);
    return taken;
}

int Stage::GetScene(const SceneObject& object) { return object.parent ? GetScene(*object.parent) : object.scene; }

void Stage::Move(SceneObject& object, SceneObject* newParent)
{
    // The scene and the old list both depend on the old parent, so they are used before it is
    // replaced. The object becomes the last of its new siblings.
    object.scene = GetScene(object);  // without a parent it stays in the scene where it was
    std::unique_ptr<SceneObject> moved = TakeOut(object);
    object.parent = newParent;
    SiblingsOf(object).push_back(std::move(moved));
    // Under a doomed parent it becomes doomed too; taken out of one it is spared, unless it was
    // destroyed itself.
    UpdateDoom(object);
}

void Stage::Add(Objects arriving, SceneObject* parent, int scene)
{
    std::vector<SceneObject*> added;
    for (auto& object : arriving)
    {
        object->parent = parent;
        if (object->scene == 0)  // else data has made it persistent
            object->scene = scene;
        // Noted before the move below empties the pointer. Activation waits until the whole batch
        // is in place.
        added.push_back(object.get());
        SiblingsOf(*object).push_back(std::move(object));
    }
    UpdateActivity(added);
}

// Walks both trees in step, by index. This needs a copy that began empty, so that its parts match
// the original's in number and order.
static void AddTwins(const SceneObject& original, const SceneObject& copy, Twins& twins)
{
    twins[&original] = const_cast<SceneObject*>(&copy);
    for (std::size_t i = 0; i < original.GetComponents().size(); ++i)
        twins[original.GetComponents()[i].get()] = copy.GetComponents()[i].get();
    for (std::size_t i = 0; i < original.GetChildren().size(); ++i)
        AddTwins(*original.GetChildren()[i], *copy.GetChildren()[i], twins);
}

void Stage::Copy(const SceneObject& original, SceneObject& copy)
{
    const auto describe = [](Description& description, void* object)
    { static_cast<SceneObject*>(object)->Describe(description); };
    const DescribedCopy copied(&copy, const_cast<SceneObject*>(&original), describe);  // the original is only read
    // References are copied in a second pass, because the twins can be listed only when the copy
    // has all its parts.
    Twins twins;
    AddTwins(original, copy, twins);
    copied.CopyReferences(twins);
}

// The object stays usable until RemoveDestroyed. Destroying it twice is harmless: the second Ref
// in the queue is empty by then.
void Stage::Destroy(SceneObject& object)
{
    doomedObjects.push_back(&object);
    object.isDoomedSelf = true;
    UpdateDoom(object);
}

void Stage::UpdateDoom(SceneObject& object)
{
    const bool isDoomed = object.isDoomedSelf || (object.parent && object.parent->isDoomed);
    if (std::exchange(object.isDoomed, isDoomed) != isDoomed)
        for (const auto& child : object.children)
            UpdateDoom(*child);
}

void Stage::Destroy(Component& component)
{
    doomedComponents.push_back(&component);
    component.isDoomed = true;
}

// Must not run during RunSteps, as it closes the gaps in stepping and renumbers the components.
void Stage::RemoveDestroyed()
{
    while (!doomedObjects.empty() || !doomedComponents.empty())  // the last steps of some may destroy others
    {
        // Swapping the queue out lets callbacks add to the member meanwhile; the outer loop picks
        // that up.
        for (const Ref<Component>& component : std::exchange(doomedComponents, {}))
            if (component)
                Remove(*component);
        for (const Ref<SceneObject>& object : std::exchange(doomedObjects, {}))
            if (object)
                Remove({object.Get()});
    }
    std::erase(stepping, nullptr);
    // UpdateRunning empties the slot that stepNumber names, so the numbers must match the places
    // again.
    for (std::size_t i = 0; i < stepping.size(); ++i)
        stepping[i]->stepNumber = static_cast<int>(i);
}

void Stage::RemoveObjects(std::function<bool(int scene)> isLeavingNow)
{
    // While this condition is set, UpdateActivity activates nothing in the leaving scenes. Objects
    // made there by last steps are thus never created and have no OnDestroyed of their own, so the
    // next round just frees them.
    const auto isNobodyLeaving = std::exchange(isLeaving, std::move(isLeavingNow));
    while (true)
    {
        std::vector<SceneObject*> leaving;
        for (const auto& object : objects)
            if (isLeaving(object->scene))
                leaving.push_back(object.get());
        if (leaving.empty())
            break;
        Remove(leaving);  // their last steps may make others, which do not come to life any more
    }
    isLeaving = isNobodyLeaving;
}

void Stage::Remove(const std::vector<SceneObject*>& removed)
{
    const std::vector<Ref<SceneObject>> roots(removed.begin(), removed.end());  // one may become a part of another
    for (SceneObject* object : removed)
    {
        object->isActiveSelf = false;
        // Even if a callback calls SetActive(true), the object stays inactive.
        object->isRemoved = true;
        object->isDoomedSelf = true;
        UpdateDoom(*object);
    }
    // Calls OnDisabled and stops the routines while all the objects still exist.
    UpdateActivity(removed);

    // Collected before the first OnDestroyed, since those calls may rearrange the tree.
    std::vector<Component*> components;
    for (const SceneObject* object : removed)
        object->VisitAll(
            [&](const SceneObject& part)
            {
                for (const auto& component : part.components)
                    if (component->isCreated)
                        components.push_back(component.get());
            });
    for (Component* component : components)
        if (IsDoomed(*component))  // else it has left in time
            component->OnDestroyed();
    // The Ref is empty if this root had become a part of one freed just before.
    for (const Ref<SceneObject>& object : roots)
        if (object)
            TakeOut(*object);
}

void Stage::Remove(Component& component)
{
    // Disabling comes first: it calls OnDisabled and empties the slot in stepping, which would
    // otherwise point to freed memory. The erase at the end frees the component, so nothing may
    // use it afterwards.
    component.SetEnabled(false);
    if (component.isCreated)
        component.OnDestroyed();
    RunningRoutine::StopAllOf(*component.object, &component);
    std::erase_if(component.object->components, [&](const auto& owned) { return owned.get() == &component; });
}
