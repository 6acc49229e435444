/*
 * Holds one Light that all callers share, first filled for noon. SetHour replaces it whole;
 * BlendSky then changes only the sky in place, so a second blend without SetHour between starts
 * from the sky already darkened.
 */
#include "engine/render/Daylight.h"

#include "engine/data/DataNode.h"
#include "engine/tween/Ease.h"

Light Daylight::GetLightOf(float hour)
{
    static const std::vector<Light> day = ReadDay(DataNode::FromFile("data/look/day.json"));
    return LightAt(day, hour);
}

Light& Daylight::GetLight()
{
    static Light light = GetLightOf(12);
    return light;
}

void Daylight::SetHour(float hour) { GetLight() = GetLightOf(hour); }

void Daylight::BlendSky(float night)
{
    // At night 0.5 the share is only 0.5^4 = 0.0625.
    const float share = Ease(EaseType::easeInQuart, night);
    const Light midnight = GetLightOf(0);
    Light& light = GetLight();
    light.zenith = glm::mix(light.zenith, midnight.zenith, share);
    light.horizon = glm::mix(light.horizon, midnight.horizon, share);
    light.glow = glm::mix(light.glow, midnight.glow, share);
    light.stars = glm::mix(light.stars, midnight.stars, share);
}

glm::vec3 Daylight::Shine(const Color& color, float power)
{
    // Squaring roughly turns a screen colour into linear light: 0.5 becomes 0.25.
    const glm::vec3 plain{color.r, color.g, color.b};
    return plain * plain * power;
}
