#pragma once
#include "game/save/OfflineDataManager.h"

/// What changes while it lives is saved in one go when it ends: a game that is killed has all of it or nothing.
class SavedAsOne
{
public:
    explicit SavedAsOne(SaveSwitches switches = {}) : switches(switches) { ++living; }
    SavedAsOne(const SavedAsOne&) = delete;
    SavedAsOne& operator=(const SavedAsOne&) = delete;
    ~SavedAsOne()
    {
        if (--living == 0)
            OfflineDataManager::Instance()->SaveAllData(switches);
    }
    static bool IsAny() { return living > 0; }

private:
    SaveSwitches switches;
    static inline int living = 0;
};
