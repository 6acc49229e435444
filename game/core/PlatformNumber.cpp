/*
 * Lets a number differ between phones and other platforms, whether data gives it as one number or
 * as a record of two.
 */
#include "game/core/PlatformNumber.h"

#include "engine/data/Describe.h"
#include "engine/platform/Platform.h"

PlatformNumber::operator float() const { return Platform::isPhone ? phone : pc; }

void Describe(Description& description, PlatformNumber& number)
{
    if (description.IsNumber())
    {
        description.Visit(number.pc);
        // Overwritten too, so that no earlier phone value outlasts a plain number.
        number.phone = number.pc;
        return;
    }
    description.VisitRecord(&number,
                            [](Description& description, void* value)
                            {
                                // The record arrives as an untyped pointer, so its type is
                                // restored here.
                                PlatformNumber& number = *static_cast<PlatformNumber*>(value);
                                DescribeFields(description, number, "pc, phone", number.pc, number.phone);
                            });
}
