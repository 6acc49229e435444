#pragma once
#include <string>

class Description;

/// The id of an item, which is the name of its file in data/items/. Data that names an unknown one is reported.
struct ItemID : std::string
{
    using std::string::string;
    ItemID() = default;
    ItemID(const std::string& id) : std::string(id) {}
};

void Describe(Description& description, ItemID& id);
