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
static vec3 SlopeThrough(vec3 before, vec3 after)
{
    vec3 slope(0);
    for (int axis = 0; axis < 3; ++axis)
        if (const float both = before[axis] * after[axis]; both > 0)
            slope[axis] = 2 * both / (before[axis] + after[axis]);
    return slope;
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
    const auto slope = [](const Key& from, const Key& to)
    { return to.time > from.time ? (to.value - from.value) / (to.time - from.time) : vec3(0); };
    const float span = c.time - b.time;
    const vec3 before = slope(a, b), between = slope(b, c), after = slope(c, d);
    const vec3 start = SlopeThrough(before, between) * span, end = SlopeThrough(between, after) * span;
    const float share = span > 0 ? (time - b.time) / span : 0;  // the end of a round may be its beginning, too
    const float s2 = share * share, s3 = s2 * share;
    return b.value * (2 * s3 - 3 * s2 + 1) + start * (s3 - 2 * s2 + share) + c.value * (3 * s2 - 2 * s3)
           + end * (s3 - s2);
}

vec3 Track::LastKey(float time) const
{
    const Key* last = &keys.front();
    for (const Key& key : keys)
        if (key.time <= time)
            last = &key;
    return last->value;
}
