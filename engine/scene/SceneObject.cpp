/*
 * Keeps one node of the scene tree: its description as data, its parent and children, and its
 * place in the world. Describing goes through a fixed list of fields, and reading changes the
 * parts that a template has brought before it adds new ones. Position, rotation and scale are
 * stored relative to the parent; setters call Touch, which drops the cached matrices below, and
 * GetPlace builds them again when asked. Whatever affects activity or ownership is passed on to
 * Stage, which makes the calls to the components.
 */
#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Stage.h"
#include "engine/scene/World.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

/// An operation of the object that describes one field.
template <void (SceneObject::*field)(Description&)> static void DescribeField(Description& description, void* object)
{
    (static_cast<SceneObject*>(object)->*field)(description);
}

DESCRIBE(SceneObject)
{
    // DescribeComponents and DescribeChildren take the owner of new parts from home. Children set
    // it to themselves in turn, so each call has to put the outer one back at its end.
    Entity* const outer = std::exchange(description.home, this);
    description.VisitField("template", this, DescribeField<&SceneObject::ReadTemplate>);  // the rest says what differs
    FIELDS(name, tag, layer);
    description.VisitField("isActive", &isActiveSelf, DescribeAs<bool>);
    description.VisitField("isPersistent", this, DescribeField<&SceneObject::DescribePersistence>);
    description.VisitField("position", &localPosition, DescribeAs<glm::vec3>);
    description.VisitField("rotation", this, DescribeField<&SceneObject::DescribeRotation>);
    description.VisitField("scale", &localScale, DescribeAs<glm::vec3>);
    description.VisitField("components", this, DescribeField<&SceneObject::DescribeComponents>);
    description.VisitField("children", this, DescribeField<&SceneObject::DescribeChildren>);
    OPERATION(SetActive);
    description.home = outer;
}

// Data can only switch persistence on: false leaves the scene number as it is, and Stage::Add then
// fills in a 0.
void SceneObject::DescribePersistence(Description& description)
{
    bool isPersistent = scene == Stage::Persistent;
    description.Visit(isPersistent);
    if (isPersistent)
        scene = Stage::Persistent;
}

void SceneObject::DescribeRotation(Description& description)
{
    // Angles are derived from the quaternion and back with rounding. Writing only a real change
    // keeps an untouched rotation exact.
    const glm::vec3 before = GetLocalAngles();
    glm::vec3 angles = before;
    ::Describe(description, angles);
    if (angles != before)
        localRotation = RotationOf(angles);
}

// Has to run before the other fields, since the copy fills this object with the template's values
// and parts, which those fields then override.
void SceneObject::ReadTemplate(Description& description)
{
    std::string path;
    description.Visit(path);
    if (path.empty())
        return;
    if (const SceneObject* original = World::GetTemplate(path))
        Stage::Copy(*original, *this);
    else
        description.ReportFault("finds no template \"" + path + '"');
}

namespace
{
/// An entry in a list of parts. What the object has already, from its template, is changed, not added again.
template <class Part> struct Entry
{
    std::vector<std::unique_ptr<Part>>& parts;
    // Raw pointers stay valid while the list grows: a reallocation moves the unique_ptrs, not the
    // parts they own.
    std::vector<Part*> known;  // those of the template that no entry has changed yet
    std::size_t index = 0;
    bool isFilled = false;  // from data

    // Without data to read, the entry at index is the part itself. With data, the first unused
    // match is taken and struck off, so that equal entries pair up in order: with two known parts
    // of one class, a third entry of that class gets null and the caller makes a new part.
    template <class IsIt> Part* Take(const IsIt& isIt)
    {
        if (!isFilled)
            return parts[index].get();
        const auto found = std::ranges::find_if(known, [&](const Part* part) { return isIt(*part); });
        if (found == known.end())
            return nullptr;
        Part* const taken = *found;
        known.erase(found);
        return taken;
    }
};

// Parts that no entry names stay, as nothing is removed here. With two parts from a template and
// three entries, one of which matches, the object ends up with four.
template <class Part>
void DescribeParts(Description& description, std::vector<std::unique_ptr<Part>>& parts, DescribeAt describeEntry)
{
    std::size_t size = parts.size();
    Entry<Part> entry{parts};
    for (const auto& part : parts)
        entry.known.push_back(part.get());
    entry.isFilled = description.BeginList(size);
    for (entry.index = 0; entry.index < size; ++entry.index)
        description.VisitItem(entry.index, &entry, describeEntry);
    description.EndList();
}

void DescribeComponent(Description& description, void* value)
{
    auto& entry = *static_cast<Entry<Component>*>(value);
    // While reading, index counts entries of the data and need not fit parts, so the name starts
    // empty and comes from the field. It is visited first because it decides which component the
    // other fields belong to.
    std::string name = entry.isFilled ? "" : NameOf(typeid(*entry.parts[entry.index]));
    description.VisitField("class", &name, DescribeAs<std::string>);
    Component* component = entry.Take([&](const Component& known) { return NameOf(typeid(known)) == name; });
    if (!component)
    {
        // Held as an Entity until the cast has shown that it is a Component; otherwise the early
        // return deletes it.
        std::unique_ptr<Entity> made(NewOfClass(name));
        component = dynamic_cast<Component*>(made.get());
        if (!component)
            return ReportClass(description, name, typeid(Component));
        made.release();
        entry.parts.emplace_back(component);
        component->object = static_cast<SceneObject*>(description.home);
    }
    bool isEnabled = component->IsEnabled();
    description.VisitField("isEnabled", &isEnabled, DescribeAs<bool>);
    // On a component not yet created this just sets the switch. On one that is created, it may
    // call OnEnabled or OnDisabled before the fields below are read.
    component->SetEnabled(isEnabled);
    component->Describe(description);
}
}  // namespace

void SceneObject::DescribeComponents(Description& description)
{
    const auto describe = [](Description& description, void* entry)
    { description.VisitRecord(entry, DescribeComponent); };
    DescribeParts(description, components, describe);
}

void SceneObject::DescribeChildren(Description& description)
{
    const auto describe = [](Description& description, void* entry)
    {
        const auto describeChild = [](Description& description, void* value)
        {
            auto& entry = *static_cast<Entry<SceneObject>*>(value);
            // Children are matched by name as components are by class. Of several with the same
            // name, the first not yet taken is used.
            std::string name = entry.isFilled ? "" : entry.parts[entry.index]->name;
            description.VisitField("name", &name, DescribeAs<std::string>);
            SceneObject* child = entry.Take([&](const SceneObject& known) { return known.name == name; });
            if (!child)
                child = entry.parts.emplace_back(std::make_unique<SceneObject>()).get();
            // Describe makes the child the home while it runs and restores it, so the next entry
            // finds this object there again.
            child->parent = static_cast<SceneObject*>(description.home);
            child->Describe(description);
        };
        description.VisitRecord(entry, describeChild);
    };
    DescribeParts(description, children, describe);
}

void SceneObject::SetActive(bool isActiveNow)
{
    isActiveSelf = isActiveNow;
    Stage::UpdateActivity({this});
}

// With keepsWorldPlace false the local values stay, so the object jumps along with its new parent.
void SceneObject::SetParent(SceneObject* newParent, bool keepsWorldPlace)
{
    if (newParent == parent)
        return;
    // IsPartOf also holds for the object itself. A loop in the tree would make every walk up to
    // the root endless.
    if (newParent && newParent->IsPartOf(*this))
        return LogError("{} cannot become a part of its own part {}", name, newParent->name);

    // Taken before the move, since all three are worked out through the parent.
    const glm::vec3 position = GetPosition();
    const glm::quat rotation = GetRotation();
    const glm::vec3 scale = GetWorldScale();
    Stage::Move(*this, newParent);
    // The cached matrix still contains the old parent.
    Touch();
    // Goes by index, as a handler may add components and so reallocate the list.
    for (std::size_t i = 0; i < components.size(); ++i)
        components[i]->OnParentChanged();
    if (keepsWorldPlace)
    {
        const glm::vec3 outerScale = parent ? parent->GetWorldScale() : glm::vec3(1);
        // A world scale of 2 under a parent of scale 4 gives 0.5 locally. Under a scale of 0 no
        // quotient exists, so the world scale is taken over as it is. The field is set directly
        // because the setters below call Touch.
        for (int i = 0; i < 3; ++i)  // what is closed, like a window, says nothing about the size of its parts
            localScale[i] = outerScale[i] != 0 ? scale[i] / outerScale[i] : scale[i];
        SetRotation(rotation);
        SetPosition(position);
    }
    // Comes last, so that components which the new parent brings to life find the object in its
    // final place.
    Stage::UpdateActivity({this});
}

std::size_t SceneObject::GetSiblingIndex() const
{
    const auto& siblings = parent ? parent->children : World::GetObjects();
    return std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get) - siblings.begin();
}

// An index past the end means the last place. Rotating shifts just the siblings in between: in A B
// C D, moving D to 1 gives A D B C, and moving A to 3 gives B C D A. Objects without a parent keep
// their order.
void SceneObject::SetSiblingIndex(std::size_t index)
{
    if (!parent)
        return;
    auto& siblings = parent->children;
    const auto here = siblings.begin() + GetSiblingIndex();
    const auto there = siblings.begin() + std::min(index, siblings.size() - 1);
    if (there < here)
        std::rotate(there, here, here + 1);
    else
        std::rotate(here, here + 1, there + 1);
}

// "Shelf/Bottle" looks for "Shelf" here and for "Bottle" in it. Only the first child of a matching
// name is followed, so a second "Shelf" is not searched if the first has no "Bottle".
SceneObject* SceneObject::FindChild(const std::string& path) const
{
    const std::size_t slash = path.find('/');
    const auto child = std::ranges::find(
        children, path.substr(0, slash), [](const auto& child) -> auto& { return child->name; });
    if (child == children.end())
        return nullptr;
    return slash == path.npos ? child->get() : (*child)->FindChild(path.substr(slash + 1));
}

bool SceneObject::IsPartOf(const SceneObject& other) const
{
    return this == &other || (parent && parent->IsPartOf(other));
}

void SceneObject::SetLayerOfAll(int newLayer)
{
    VisitAll([newLayer](SceneObject& part) { part.layer = newLayer; });
}

Component* SceneObject::AddComponent(std::unique_ptr<Component> component)
{
    Component* added = components.emplace_back(std::move(component)).get();
    added->object = this;
    // On an inactive object both calls wait for its activation. Create comes first, because
    // UpdateRunning lets nothing run that is not created.
    if (isActive)
    {
        Stage::Create(*added);
        Stage::UpdateRunning(*added);
    }
    return added;
}

void Component::SetEnabled(bool isEnabledNow)
{
    isEnabled = isEnabledNow;
    Stage::UpdateRunning(*this);
}

bool Component::AwaitsDestruction() const { return Stage::IsDoomed(*this); }
// The flag belongs to the object: from then on Touch calls OnMoved on each of its components, not
// just on this one.
void Component::WatchMoves() { object->isWatched = true; }

void SceneObject::MakePersistent()
{
    if (Stage::GetScene(*this) == Stage::Persistent)
        return;
    // Stage::Move writes the old root's scene into the object, so the scene can be set only after
    // this.
    SetParent(nullptr);
    scene = Stage::Persistent;
}

// The rightmost factor acts first: z, then x, then y.
glm::quat RotationOf(glm::vec3 degrees)
{
    const glm::vec3 turn = glm::radians(degrees);
    return glm::angleAxis(turn.y, glm::vec3(0, 1, 0)) * glm::angleAxis(turn.x, glm::vec3(1, 0, 0))
           * glm::angleAxis(turn.z, glm::vec3(0, 0, 1));
}

// Reads the angles off the rotated axes, undoing RotationOf. The rotation comes back, but not
// always the same numbers: x lies within 90 degrees of level, so (100, 0, 0) returns as (80, 180,
// 180).
glm::vec3 AnglesOf(const glm::quat& rotation)
{
    const glm::mat3 turned = glm::mat3_cast(rotation);
    // Rounding can push the sine slightly past 1, where asin gives NaN.
    const float sineX = glm::clamp(-turned[2][1], -1.0f, 1.0f);
    glm::vec3 angles(std::asin(sineX), 0, 0);
    if (std::abs(sineX) < 0.9999f)
    {
        angles.y = std::atan2(turned[2][0], turned[2][2]);
        angles.z = std::atan2(turned[0][1], turned[1][1]);
    }
    else  // looking straight up or down, y and z turn about the same axis
        angles.y = std::atan2(-turned[0][2], turned[0][0]);
    angles = glm::degrees(angles);
    for (int i = 0; i < 3; ++i)
        if (angles[i] < 0)
            angles[i] = angles[i] > -0.0001f ? 0 : angles[i] + 360;
    return angles;
}

// OnMoved comes before the children are reached, so their cached places may still be old. It must
// not add components, as the loop runs over the list itself.
void SceneObject::Touch()
{
    isPlaceKnown = false;
    ++moves;
    if (isWatched)
        for (const auto& component : components)
            component->OnMoved();
    for (const auto& child : children)
        child->Touch();
}

const glm::mat4& SceneObject::GetPlace() const
{
    if (!isPlaceKnown)
    {
        // Scaling the columns means that scale acts before rotation, and the parent's matrix last.
        // A local x of 1 in an unrotated parent at x 10 with scale 2 lands at 12.
        place = glm::mat4_cast(localRotation);
        for (int i = 0; i < 3; ++i)
            place[i] *= localScale[i];
        place[3] = glm::vec4(localPosition, 1);
        if (parent)
            place = parent->GetPlace() * place;
        isPlaceKnown = true;
    }
    return place;
}

glm::vec3 SceneObject::ToLocal(glm::vec3 world) const
{
    const glm::vec3 local = glm::inverse(GetPlace()) * glm::vec4(world, 1);
    // A matrix with a scale of 0 has no inverse, and the division yields infinities or NaN. One
    // such coordinate makes the sum not finite, so a single test covers all three.
    const bool isFlat = !std::isfinite(local.x + local.y + local.z);  // scaled to nothing, it is a single point
    return isFlat ? glm::vec3(0) : local;
}

// Multiplied from the stored rotations and not read from the matrix, where scale is mixed in.
glm::quat SceneObject::GetRotation() const { return parent ? parent->GetRotation() * localRotation : localRotation; }

glm::vec3 SceneObject::GetWorldScale() const { return parent ? parent->GetWorldScale() * localScale : localScale; }

void SceneObject::SetLocalPosition(glm::vec3 position)
{
    localPosition = position;
    Touch();
}

void SceneObject::SetLocalRotation(glm::quat rotation)
{
    // Products of quaternions drift from unit length, and the matrix made from one would then
    // scale as well.
    localRotation = glm::normalize(rotation);
    Touch();
}

void SceneObject::SetLocalScale(glm::vec3 scale)
{
    localScale = scale;
    Touch();
}

void SceneObject::SetPosition(glm::vec3 position) { SetLocalPosition(parent ? parent->ToLocal(position) : position); }

void SceneObject::SetRotation(glm::quat rotation)
{
    // Solves parent * local = rotation for local.
    SetLocalRotation(parent ? glm::inverse(parent->GetRotation()) * rotation : rotation);
}

glm::vec3 SceneObject::GetAngles() const { return AnglesOf(GetRotation()); }
glm::vec3 SceneObject::GetLocalAngles() const { return AnglesOf(localRotation); }
void SceneObject::SetAngles(glm::vec3 degrees) { SetRotation(RotationOf(degrees)); }
void SceneObject::SetLocalAngles(glm::vec3 degrees) { SetLocalRotation(RotationOf(degrees)); }
