#pragma once

class Description;

/// A number of a fight. On phones, where a thumb aims, it can be another one: [3, 2.6] in data.
struct FightNumber
{
    float desktop = 0, phone = desktop;

    operator float() const;  // the one that holds here
};

void Describe(Description& description, FightNumber& number);
