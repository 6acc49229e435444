#pragma once
#include <vector>

class BuildItem;
class Description;

/// Things of which one comes as often as their chance says, against those of the other entries.
struct Chances
{
    std::vector<const BuildItem*> item;  // each as likely as the others
    float chance = 1;

    void Describe(Description& description);
};

/// What a prize, a harvest or a fridge may bring.
struct ItemDropChances
{
    std::vector<Chances> itemChances;

    void Describe(Description& description);

    const BuildItem* GetRandomItem() const;  // null without entries
    float GetTotalChances() const;
    const Chances* FindEntry(float roll) const;  // of a roll from 0 to the total

    void AddTo(std::vector<const BuildItem*>& list) const;  // all that there is to win, each thing once
};

/// Comes now and then in place of the usual ones.
struct SpecialItemDropChances : ItemDropChances
{
    int chances = 0;  // percent

    void Describe(Description& description);
    bool ComesNow() const;
};
