/*
 * Lets clips move fields and call operations by name. Fields without a setter of their own here
 * are reached by having their owner describe itself to a FieldWriter, which changes only the one
 * with the right name. While data is read, the same is tried on an Example object, so that wrong
 * names are reported then; when playing, Apply and Call look up the real owner each time. The body
 * clips are wrapped as clips once and shared.
 */
#include "engine/animation/Clip.h"

#include "engine/base/Log.h"
#include "engine/data/DataNode.h"
#include "engine/scene/Describe.h"

#include <algorithm>

namespace
{
/// Changes one field of whoever describes it.
class FieldWriter : public Description
{
public:
    // "Lamp.power" leaves "power"; without a dot, find gives npos, and adding 1 makes 0, so the
    // whole text stays. `name` is a view into `member`, which must outlive the writer.
    FieldWriter(const std::string& member, glm::vec3 glided, float share, const glm::vec3* switched)
        : name(std::string_view(member).substr(member.find('.') + 1)), glided(glided), share(share), switched(switched)
    {
    }

    void VisitField(std::string_view field, void* value, DescribeAt describe) override
    {
        // Outside the field only its name opens the way; inside, nested fields of any name are let
        // through. After three numbers nothing more is, as there are no more to give.
        if ((!isInside && field != name) || next == 3)
            return;
        const bool wasInside = std::exchange(isInside, true);
        describe(*this, value);
        isInside = wasInside;
    }
    void VisitRecord(void* value, DescribeAt describe) override { describe(*this, value); }
    // A value of 10 with 20 to reach and a share of 0.25 becomes 12.5. A share of 0 changes
    // nothing but still counts.
    void Visit(float& value) override { value = glm::mix(value, glided[next++], share); }
    void Visit(int& value) override { Switch(value); }
    void Visit(bool& value) override { Switch(value); }

    bool HasFound() const { return next > 0; }

private:
    template <class T> void Switch(T& value)
    {
        if (switched)
            value = static_cast<T>((*switched)[next]);
        // Counted even if nothing is switched, so that HasFound sees the field and later numbers
        // keep their places.
        ++next;
    }

    std::string_view name;
    glm::vec3 glided;
    float share;
    const glm::vec3* switched;  // null = what cannot glide stays
    int next = 0;               // of the three numbers
    bool isInside = false;
};

/// Stands in for the animated object while data is read: it has the component that "Boss.BlowLands" names.
class Example
{
public:
    explicit Example(const std::string& member)
    {
        std::unique_ptr<Entity> made(NewOfClass(member.substr(0, member.find('.'))));
        if (auto* component = dynamic_cast<Component*>(made.get()))
        {
            // Released only once the cast has worked; anything that is no component is deleted
            // with `made`.
            made.release();
            object.AddComponent(std::unique_ptr<Component>(component));
        }
        owner = FindOwner(object, member);
    }

    // Belongs to the object below, so it is good only as long as this Example lives.
    Entity* owner = nullptr;

private:
    SceneObject object;
};

SceneObject* FindPart(SceneObject& animated, const std::string& path)
{
    return path.empty() ? &animated : animated.FindChild(path);
}
}  // namespace

DESCRIBE(FieldTrack)
{
    FIELDS(keys, object, field);
    // Sorted, so that the last key is the latest; Clip relies on that when it checks its end.
    std::ranges::stable_sort(keys, {}, &Key::time);
    if (keys.empty())
    {
        description.ReportFault("needs keys");
        keys.emplace_back();
    }
    // A trial run: share 0 and no switches change nothing and only show whether the field exists.
    FieldWriter writer(field, {}, 0, nullptr);
    if (const Example example(field); example.owner)
        example.owner->Describe(writer);
    if (!writer.HasFound())
        description.ReportFault("finds no field " + field + " that could move");
}

void FieldTrack::Apply(SceneObject& animated, float time, float loopLength, float share, bool canSwitch) const
{
    SceneObject* const part = FindPart(animated, object);
    if (!part)
        return;
    // Numbers glide between keys, while switches take the value of the last key passed.
    const glm::vec3 value = At(time, loopLength), last = LastKey(time);
    if (field == "position")
        part->SetLocalPosition(glm::mix(part->GetLocalPosition(), value, share));
    else if (field == "rotation")
        part->SetLocalRotation(glm::slerp(part->GetLocalRotation(), RotationOf(value), share));
    else if (field == "scale")
        part->SetLocalScale(glm::mix(part->GetLocalScale(), value, share));
    else if (field == "isActive")
    {
        // SetActive is called only when there is something to change, not in each frame.
        if (canSwitch && part->IsActiveSelf() != (last.x != 0))
            part->SetActive(last.x != 0);
    }
    else if (Entity* owner = FindOwner(*part, field))
    {
        FieldWriter writer(field, value, share, canSwitch ? &last : nullptr);
        owner->Describe(writer);
    }
}

DESCRIBE(ClipCall)
{
    description.VisitField("at", &at, DescribeAs<float>);
    at = std::max(at, 0.001f);  // a call at the beginning belongs to this round, not to the end of the one before
    description.VisitField("object", &object, DescribeAs<std::string>);
    description.VisitField("call", &call, DescribeAs<std::string>);
    // Serves only to check the call and read its argument. The operation found here belongs to the
    // example and must not be kept.
    const Example example(call);
    const Operation operation = example.owner ? FindOperation(*example.owner, call) : Operation{};
    if (!operation.call)
        return description.ReportFault("finds no operation " + call);

    // Passes two things through the single pointer that VisitField takes.
    struct Argument
    {
        const Operation& operation;
        std::shared_ptr<void>& value;
    } read{operation, argument};
    const auto readArgument = [](Description& description, void* value)
    {
        const auto& read = *static_cast<Argument*>(value);
        read.value = read.operation.readArgument(description);
    };
    if (operation.readArgument)
        description.VisitField("with", &read, readArgument);
    if (*operation.takes && !argument)
        description.ReportFault("must say \"with\" what to call " + call);
}

void ClipCall::Call(SceneObject& animated) const
{
    SceneObject* const part = FindPart(animated, object);
    Entity* const owner = part ? FindOwner(*part, call) : nullptr;
    // The operation gets a list of pointers to arguments, here always one, which is null if
    // nothing was given. The clip keeps owning it.
    const void* const arguments[] = {argument.get()};
    // Looked up anew on the real owner, since the one found while reading belonged to the example.
    if (const Operation operation = owner ? FindOperation(*owner, call) : Operation{}; operation.call)
        operation.call(operation.object, arguments);
    else
        LogWarning("{}: a clip finds no {} to call", animated.name, object.empty() ? call : object + '/' + call);
}

/// A movement of the body, by its name.
static void Describe(Description& description, const BodyClip*& body)
{
    std::string name;
    description.Visit(name);
    const auto found = Looks::BodyClips().find(name);
    if (found == Looks::BodyClips().end())
        return description.ReportFault("finds no movement \"" + name + '"');
    // Points into the book that BodyClips keeps for the whole run.
    body = found->second.body;
}

DESCRIBE(Clip)
{
    FIELDS(body, length, isLoop, tracks, calls);
    std::ranges::stable_sort(calls, {}, &ClipCall::at);
    if (body && (length != 0 || isLoop))
        description.ReportFault("must not say how long it is, for its body does");
    if (!body && length <= 0)
        description.ReportFault("must have a length or a body");
    if (body)
        isLoop = body->isLoop;
    // The body's length wins; without a body, a length of 0 or less becomes 1. This must come
    // before the checks below, which compare with it.
    if (body || length <= 0)
        length = body ? body->length : 1;

    // The calls are sorted by now, so the last one stands for all.
    if (!calls.empty() && calls.back().at > length)
        description.ReportFault("has a call after its end, which would never come");
    // Must come before the loop, which asks each track for its last key.
    std::erase_if(tracks, [](const FieldTrack& track) { return track.keys.empty(); });  // it was no track at all
    for (FieldTrack& track : tracks)
        if (track.keys.back().time > length)
        {
            description.ReportFault("has a key after its end");
            // With a length of 2, keys at 1 and 3 end up at 1 and 2.
            for (Track::Key& key : track.keys)
                key.time = std::min(key.time, length);
        }
}

void Clip::Check(SceneObject& animated) const
{
    // Only warns; Apply passes over a part that is not there.
    for (const FieldTrack& track : tracks)
        if (!FindPart(animated, track.object))
            LogWarning("{}: a clip finds no {} to move", animated.name, track.object);
}

const std::map<std::string, Clip>& Looks::BodyClips()
{
    // Must be made before `clips`, which points into it. Both are made once and stay unchanged, so
    // pointers to their entries remain good.
    static const BodyClipBook bodies = ReadBodyClips(DataNode::FromFile("data/look/clips.json"));
    static const std::map<std::string, Clip> clips = []
    {
        std::map<std::string, Clip> made;
        // Takes the address of the entry in the book, not of a copy. Tracks and calls stay empty.
        for (const auto& [name, body] : bodies)
            made[name] = {&body, body.length, body.isLoop};
        return made;
    }();
    return clips;
}
