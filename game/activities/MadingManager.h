#pragma once
#include "engine/scene/Managers.h"
#include "game/ui/localisation/TextID.h"

/// A poster for the wall boards. The model that shows it has its id.
struct MadingData
{
    std::string id;
    TextID nameID;

    void Describe(Description& description);
};

/// Knows all posters. Which of them the player has stands in her record.
class MadingManager : public SingletonSceneSpecific<MadingManager>
{
public:
    void Describe(Description& description) override;

    const MadingData* GetMadingData(const std::string& id) const;  // null if there is none
    bool IsUnlocked(const std::string& id) const;
    void UnlockMading(const std::string& id);

private:
    std::vector<MadingData> listData;
    std::vector<TextID> achievements;  // to which each new one counts
};
