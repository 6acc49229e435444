#pragma once
#include <functional>
#include <string>
#include <vector>

class OfflineDataManager;

/// What a save takes from one manager, if it is there and has loaded.
struct SaveStep
{
    std::string manager;
    std::function<void(OfflineDataManager& save)> collect;
};

/// All that a save asks the managers for, and in which order.
const std::vector<SaveStep>& GetSaveOrder();
