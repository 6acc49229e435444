#pragma once
#include <functional>
#include <string>
#include <vector>

class Entity;
class OfflineDataManager;

/// What a scene start gives to one manager, if it is there.
struct LoadStep
{
    std::string manager;
    std::function<void(OfflineDataManager& save)> load;
};

/// All managers that take over a part of the save when a scene starts, in the order on which they rely.
const std::vector<LoadStep>& GetLoadOrder();

/// For a singleton that is ready: if it comes when the scene has started already, it takes over its part at once.
void LoadNow(const Entity& manager);
