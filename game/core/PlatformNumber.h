#pragma once

class Description;

/// A number that can be another one on phones. In data it is a number, or { "pc": 3, "phone": 2.6 }.
struct PlatformNumber
{
    float pc = 0, phone = pc;

    operator float() const;  // the one that holds here
};

void Describe(Description& description, PlatformNumber& number);
