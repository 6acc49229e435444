#pragma once
#include <functional>
#include <string>
#include <vector>

class OfflineDataManager;

/// What a scene start gives to one manager, if it is there.
struct LoadStep
{
    std::string manager;
    std::function<void(OfflineDataManager& save)> load;
};

/// All managers that take over a part of the save when a scene starts, in the order on which they rely.
const std::vector<LoadStep>& GetLoadOrder();
