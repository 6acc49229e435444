#include "engine/animation/Track.h"

#include "engine/data/Describe.h"

#include <algorithm>
#include <glm/common.hpp>

using namespace glm;

void Track::Key::Describe(Description& description)
{
    const auto describeValue = [](Description& description, void* value)
    {
        auto& numbers = *static_cast<vec3*>(value);
        if (description.IsList())
            return ::Describe(description, numbers);
        description.Visit(numbers.x);
        numbers = vec3(numbers.x);
    };
    description.VisitField("at", &time, DescribeAs<float>);
    description.VisitField("value", &value, describeValue);
}

/// The slope with which a curve passes a key: none where it turns back, or it would swing too far.
static float SlopeThrough(float before, float after)
{
    if (before * after <= 0)
        return 0;
    return 2 * before * after / (before + after);
}

vec3 Track::At(float time, float loopLength) const
{
    const int count = static_cast<int>(keys.size());
    const bool loops = loopLength > 0 && count > 1;
    if (!loops && time <= keys.front().time)
        return keys.front().value;
    if (!loops && time >= keys.back().time)
        return keys.back().value;

    // Keys beyond the ends are those of the neighbouring rounds, or the end itself once more.
    const auto key = [&](int index)
    {
        if (!loops)
            return keys[clamp(index, 0, count - 1)];
        const int round = index < 0 ? -1 : index / count;
        Key shifted = keys[index - round * count];
        shifted.time += round * loopLength;
        return shifted;
    };
    const auto later = std::upper_bound(keys.begin(), keys.end(), time,
                                        [](float value, const Key& candidate) { return value < candidate.time; });
    const int next = static_cast<int>(later - keys.begin());
    const Key a = key(next - 2), b = key(next - 1), c = key(next), d = key(next + 1);

    // A cubic curve from b to c that leaves and arrives with these slopes.
    const float span = c.time - b.time;
    const float share = (time - b.time) / span;
    vec3 value;
    for (int axis = 0; axis < 3; ++axis)
    {
        const auto slope = [axis](const Key& from, const Key& to)
        { return to.time > from.time ? (to.value[axis] - from.value[axis]) / (to.time - from.time) : 0.0f; };
        const float start = SlopeThrough(slope(a, b), slope(b, c)) * span;
        const float end = SlopeThrough(slope(b, c), slope(c, d)) * span;
        const float s2 = share * share, s3 = s2 * share;
        value[axis] = b.value[axis] * (2 * s3 - 3 * s2 + 1) + start * (s3 - 2 * s2 + share)
                      + c.value[axis] * (3 * s2 - 2 * s3) + end * (s3 - s2);
    }
    return value;
}

vec3 Track::LastKey(float time) const
{
    const Key* last = &keys.front();
    for (const Key& key : keys)
        if (key.time <= time)
            last = &key;
    return last->value;
}
