#include "engine/render/Daylight.h"

#include "engine/data/DataNode.h"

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
    const Light noon = GetLightOf(12), midnight = GetLightOf(0);
    Light& light = GetLight();
    light.zenith = glm::mix(noon.zenith, midnight.zenith, night);
    light.horizon = glm::mix(noon.horizon, midnight.horizon, night);
    light.glow = glm::mix(noon.glow, midnight.glow, night);
    light.stars = glm::mix(noon.stars, midnight.stars, night);
}

glm::vec3 Daylight::Shine(const Color& color, float power)
{
    const glm::vec3 plain{color.r, color.g, color.b};
    return plain * plain * power;
}
