/*
 * Reads the lights of a day from data and works out the one for a given hour. LightAt finds the
 * entries before and after the hour and has Mix blend them. ReadDay keeps the order of the data,
 * and LightAt counts on rising hours.
 */
#include "engine/render/Light.h"

#include "engine/data/DataNode.h"
#include "engine/models/Paint.h"

using namespace glm;

/// A colour and its power, as in ["#FFF1D8", 1.5].
static vec3 ReadGlowing(const DataNode& data)
{
    const vec3 color = ColorFromHex(data[0].Text("#000000"));
    // The colour is squared but not the power: a channel of 0.5 at power 2 gives 0.5.
    return color * color * data[1].Number(1);
}

std::vector<Light> ReadDay(const DataNode& data)
{
    std::vector<Light> day;
    for (const DataNode& entry : data.Items())
    {
        // A further key has to be added here as well as below, and to Mix if it is to change
        // smoothly.
        entry.AllowOnly({"hour", "moon", "height", "compass", "sun", "sky", "floor", "side", "eye", "haze", "zenith",
                         "horizon", "glow", "contact", "lamps", "stars"});
        Light light;
        light.hour = entry["hour"].Number();
        light.isMoon = entry["moon"].Flag();
        const float height = radians(entry["height"].Number()), compass = radians(entry["compass"].Number());
        // A unit vector towards the light: height 90 is straight up, height 0 with compass 90 lies
        // along x.
        light.direction = {cos(height) * sin(compass), sin(height), cos(height) * cos(compass)};
        light.sun = ReadGlowing(entry["sun"]);
        light.sky = ReadGlowing(entry["sky"]);
        light.floor = ReadGlowing(entry["floor"]);
        light.side = ReadGlowing(entry["side"]);
        light.eye = ReadGlowing(entry["eye"]);
        // The second number is a density and not a power, so ReadGlowing does not fit.
        const vec3 haze = ColorFromHex(entry["haze"][0].Text("#000000"));
        light.haze = haze * haze;
        light.hazeDensity = entry["haze"][1].Number();
        light.zenith = ReadGlowing(entry["zenith"]);
        light.horizon = ReadGlowing(entry["horizon"]);
        light.glow = ReadGlowing(entry["glow"]);
        light.contact = ColorFromHex(entry["contact"].Text("#000000"));
        light.lamps = entry["lamps"].Number();
        light.stars = entry["stars"].Number();
        day.push_back(light);
    }
    return day;
}

static Light Mix(const Light& a, const Light& b, float share)
{
    Light light = a;
    const auto blend = [share](auto& value, const auto& to) { value = mix(value, to, share); };
    blend(light.sun, b.sun);
    blend(light.sky, b.sky);
    blend(light.floor, b.floor);
    blend(light.side, b.side);
    blend(light.eye, b.eye);
    blend(light.haze, b.haze);
    blend(light.hazeDensity, b.hazeDensity);
    blend(light.zenith, b.zenith);
    blend(light.horizon, b.horizon);
    blend(light.glow, b.glow);
    blend(light.contact, b.contact);
    blend(light.lamps, b.lamps);
    blend(light.stars, b.stars);
    light.direction = normalize(mix(a.direction, b.direction, share));

    if (a.isMoon != b.isMoon)
    {
        // The sun fades out, then the moon in: shadows must not swing across the floor.
        const Light& shining = share < 0.5f ? a : b;
        light.isMoon = shining.isMoon;
        light.direction = shining.direction;
        // At a share of 0.25 the first light has half its power and at 0.5 none, so the direction
        // changes in the dark.
        light.sun = shining.sun * std::abs(1 - 2 * share);
    }
    return light;
}

Light LightAt(const std::vector<Light>& day, float hour)
{
    if (day.empty())
        return {};
    size_t next = 0;
    while (next < day.size() && day[next].hour <= hour)
        ++next;
    // Both wrap round: before the first hour, a is the last entry; after the last hour, b is the
    // first.
    const Light& a = day[(next + day.size() - 1) % day.size()];
    const Light& b = day[next % day.size()];
    const auto hoursFromTo = [](float from, float to) { return to >= from ? to - from : to - from + 24; };
    const float span = hoursFromTo(a.hour, b.hour);
    // From 22 to 4 the span is 6 hours, so hour 1 has a share of 0.5. A single entry has a span of
    // 0, which must not be divided by.
    return Mix(a, b, span > 0 ? hoursFromTo(a.hour, hour) / span : 0);
}
