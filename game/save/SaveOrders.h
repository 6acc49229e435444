#pragma once
#include "game/save/SaveParts.h"

#include <string>
#include <vector>

/// The place of one manager in an order.
template <class Part> struct PlaceInOrder
{
    std::string manager;
    Part* (*find)();  // null if it is not there
};

/// All managers that read the save when a scene starts, in the order on which they rely.
const std::vector<PlaceInOrder<ReadsSave>>& GetLoadOrder();

/// All that a save asks for their parts, in the order in which it does.
const std::vector<PlaceInOrder<WritesSave>>& GetSaveOrder();
