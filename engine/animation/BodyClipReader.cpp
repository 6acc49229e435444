/*
 * Builds the book of body clips from data, one clip for each field. ReadClip settles length, feet
 * and lags first, then hands each key that fits in time to ReadKey, which spreads it over the
 * tracks, faces and moments. Faulty values are reported and replaced or left out, and reading goes
 * on.
 */
#include "engine/animation/BodyClip.h"
#include "engine/data/DataNode.h"

struct ChannelName
{
    const char* field;
    Channel right;
    Channel left;  // the same as `right` for parts that exist once
};

// Serves keys and lags alike. A new field also needs its name in the list that ReadClip allows for
// keys. Sitting is not here, for it is set by "sits".
static constexpr ChannelName ChannelNames[] = {
    {"hips", Channel::Hips, Channel::Hips},          {"hipsTurn", Channel::HipsTurn, Channel::HipsTurn},
    {"body", Channel::Body, Channel::Body},          {"head", Channel::Head, Channel::Head},
    {"arm", Channel::ArmRight, Channel::ArmLeft},    {"fore", Channel::ForeRight, Channel::ForeLeft},
    {"foot", Channel::FootRight, Channel::FootLeft}, {"footTurn", Channel::FootTurnRight, Channel::FootTurnLeft},
    {"stretch", Channel::Stretch, Channel::Stretch},
};

static Track& TrackOf(BodyClip& clip, Channel channel) { return clip.tracks[static_cast<size_t>(channel)]; }

static void ReadKey(const DataNode& data, float time, BodyClip& clip)
{
    for (const ChannelName& name : ChannelNames)
    {
        const DataNode& value = data[name.field];
        if (value.IsMissing())
            continue;
        // For a part with two sides, a list of lists gives the right one first, then the left.
        // [10, 0, 0] moves both arms alike, [[10, 0, 0], [20, 0, 0]] each its own way. A plain
        // number fills all three components.
        const bool hasTwoSides = name.left != name.right && value[0].IsList();
        const glm::vec3 right = value.IsNumber() ? glm::vec3(value.Number())
                                : hasTwoSides    ? value[0].Triple()
                                                 : value.Triple();
        TrackOf(clip, name.right).keys.push_back({time, right});
        // A part that exists once must not get the same key twice.
        if (name.left != name.right)
            TrackOf(clip, name.left).keys.push_back({time, hasTwoSides ? value[1].Triple() : right});
    }
    if (data.Has("face"))
        clip.faces.push_back({time, data["face"].Text()});
    if (data.Has("moment"))
        clip.moments.push_back({time, data["moment"].Text()});
}

static BodyClip ReadClip(const DataNode& data)
{
    data.AllowOnly({"length", "loop", "sits", "steps", "lags", "keys"});
    BodyClip clip;
    clip.length = data["length"].Number(1);
    clip.isLoop = data["loop"].Flag();
    // BodyClip divides by the length, so it must not stay 0.
    if (clip.length <= 0)
    {
        data["length"].Report("must be more than 0");
        clip.length = 1;
    }
    // One key at 0 holds for the whole clip.
    if (data["sits"].Flag())
        TrackOf(clip, Channel::Sitting).keys.push_back({0, glm::vec3(1)});

    if (data.Has("steps"))
    {
        const DataNode& steps = data["steps"];
        steps.AllowOnly({"stride", "lift", "ground", "heelLift"});
        // Gives the values for what the data leaves out.
        const Steps usual;
        clip.steps = Steps{steps["stride"].Number(usual.stride), steps["lift"].Number(usual.lift),
                           steps["ground"].Number(usual.ground), steps["heelLift"].Number(usual.heelLift)};
        // Step divides by ground and by 1 - ground, so both ends are excluded. One bad value
        // brings back all four usual ones.
        if (clip.steps->stride <= 0 || clip.steps->ground <= 0 || clip.steps->ground >= 1)
        {
            steps.Report("needs a stride of more than 0, and ground between 0 and 1");
            clip.steps = usual;
        }
    }
    for (const ChannelName& name : ChannelNames)
    {
        const float lag = data["lags"][name.field].Number();
        // For a part that exists once, both lines write the same place.
        clip.lags[static_cast<size_t>(name.right)] = lag;
        clip.lags[static_cast<size_t>(name.left)] = lag;
    }

    // Below 0, so that a first key at 0 is accepted.
    float lastTime = -1;
    for (const DataNode& key : data["keys"].Items())
    {
        key.AllowOnly(
            {"at", "hips", "hipsTurn", "body", "head", "arm", "fore", "foot", "footTurn", "stretch", "face", "moment"});
        const float time = key["at"].Number();
        // Two keys at the same time are refused too, as is one past the end; a key at exactly the
        // length is still in.
        if (time <= lastTime || time > clip.length)
            key["at"].Report("must come after the key before and within the clip");
        else
            ReadKey(key, time, clip);
        lastTime = time;
    }
    return clip;
}

BodyClipBook ReadBodyClips(const DataNode& data)
{
    BodyClipBook clips;
    for (const auto& [name, clip] : data.Fields())
        clips[name] = ReadClip(clip);
    return clips;
}
