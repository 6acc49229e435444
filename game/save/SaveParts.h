#pragma once

class OfflineDataManager;

/// A manager that takes over its part of the save when a scene starts. One that outlives scenes does so once, for what
/// it knows is newer from then on.
class ReadsSave
{
public:
    virtual ~ReadsSave() = default;
    virtual void ReadSave(OfflineDataManager& save) = 0;
    virtual bool ReadsInEachScene() const { return false; }
};

/// A manager that hands over its part when the game is saved, if it has taken it over before.
class WritesSave
{
public:
    virtual ~WritesSave() = default;
    virtual void WriteSave(OfflineDataManager& save) const = 0;
};

/// For a singleton that is ready: if it comes when the scene has started already, it takes over its part at once.
void ReadSaveIfLate(ReadsSave& manager);
