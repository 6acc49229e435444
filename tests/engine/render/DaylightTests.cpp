/*
 * Walks through a day in steps of 0.02 hours to find jumps in the light, then checks that the sky
 * can be blended apart from the sun.
 */
#include "engine/render/Daylight.h"

#include <gtest/gtest.h>

TEST(Daylight, ChangesWithoutAJumpAllDayLong)
{
    Light last = Daylight::GetLightOf(0);
    for (float hour = 0; hour <= 24; hour += 0.02f)
    {
        SCOPED_TRACE(hour);
        const Light light = Daylight::GetLightOf(hour);
        EXPECT_LT(glm::distance(light.sky, last.sky), 0.02f);
        EXPECT_LT(std::abs(light.lamps - last.lamps), 0.03f);
        const bool doShadowsSwing = glm::distance(light.direction, last.direction) > 0.02f;
        EXPECT_LT(doShadowsSwing ? glm::length(light.sun) : 0, 0.1f);  // only when hardly anything throws them
        last = light;
    }
}

TEST(Daylight, TheSkyCanBeSetAlone)
{
    Daylight::SetHour(12);
    const glm::vec3 sun = Daylight::GetLight().sun;
    // A full blend takes the zenith of hour 0 while the sun stays that of noon; setting the hour
    // again ends the blend.
    Daylight::BlendSky(1);
    EXPECT_EQ(Daylight::GetLight().zenith, Daylight::GetLightOf(0).zenith);
    EXPECT_EQ(Daylight::GetLight().sun, sun);
    Daylight::SetHour(12);
    EXPECT_EQ(Daylight::GetLight().stars, 0);
}
