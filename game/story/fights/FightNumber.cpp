/*
 * Holds a number for desktop and one for phones, and converts to the one for the platform it runs
 * on.
 */
#include "game/story/fights/FightNumber.h"

#include "engine/data/Describe.h"
#include "engine/platform/Platform.h"

#include <glm/vec2.hpp>

FightNumber::operator float() const { return Platform::isPhone ? phone : desktop; }

void Describe(Description& description, FightNumber& number)
{
    // [3, 2.6] gives desktop 3 and phone 2.6.
    if (description.IsList())
    {
        glm::vec2 both{0};
        Describe(description, both);
        number = {both.x, both.y};
        return;
    }
    for (float* const each : {&number.desktop, &number.phone})  // a single one is for both
        description.Visit(*each);
}
