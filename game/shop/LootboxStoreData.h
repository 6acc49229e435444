#pragma once
#include "engine/base/Entity.h"
#include "game/ui/localisation/TextID.h"

#include <vector>

class CaseConfig;

/// Surprise boxes that lie side by side.
struct LootboxCategory
{
    std::string categorySprite;  // an emoji
    std::vector<const CaseConfig*> caseConfig;

    void Describe(Description& description);
};

/// A store of surprise boxes: data/stores/store-home.json
class LootboxStoreData : public Entity
{
public:
    void Describe(Description& description) override;

    TextID storeNameID;
    std::string storeSprite;  // an emoji
    std::vector<LootboxCategory> category;
};
