#pragma once
#include "engine/scene/Managers.h"
#include "game/core/EventTypes.h"
#include "game/save/SaveParts.h"

/// A level of the canteen, and what leads from there to the next one.
struct LevelProperty
{
    int level = 1;
    int requiredRatingThisLevel = 0;

    void Describe(Description& description);
};

/// Things of one kind that stand in the canteen. They count once, however many there are.
struct ActivePopularityItems
{
    std::string itemID;
    float amount = 0;
    std::vector<std::uint32_t> currActiveItems;  // ids of their objects
};

/// Knows how popular the canteen is: the rating that it has earned, and the level that follows from it.
class PopularityRankManager : public SingletonSceneSpecific<PopularityRankManager>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    int currPopularityLevel = 1;
    float currRatingThisLevel = 0;
    int currRatingRequired = 1;  // for the next level
    float totalRating = 0;
    float trashFactor = 1;       // the share of a rating that litter leaves
    FloatEvent OnRatingChanged;  // told the rating of this level
    Event<> OnLevelUp;

    bool IsRequiredLevelMet(int level) const { return currPopularityLevel >= level; }
    bool IsCurrRatingMaxed() const { return totalRating >= maxTotalRating - 1; }

    // These tell how much was added.
    float AddRating(float rating, bool applyTrashFactor, bool applyEarningsFactors);
    float CustomerAddRating();  // by one who pays
    void AddRatingPassive(float levelModifier, int standCount);

    // What decorates the canteen; elsewhere nothing counts.
    void AddRatingIncrease(const std::string& itemID, const SceneObject& thing, float ratingIncrease);
    void RemoveRatingIncrease(const std::string& itemID, const SceneObject& thing);
    void AddRatingMultiplierItem(const std::string& itemID, const SceneObject& thing, float multiplier, bool silent);
    void RemoveRatingMultiplierItem(const std::string& itemID, const SceneObject& thing);

    void LoadPopularity(float savedTotalRating);
    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;

protected:
    void OnSingletonReady() override;

private:
    float Earn(float rating);
    float CapRatingAtMaxLevel(float rating) const;
    void StandAtFirstLevel();
    void RecalculateLevel(bool silent);
    void ComputeMaxTotalRating();
    float GetRatingOfCustomer() const;
    bool IsInCanteen() const;
    void ForgetOldDecorations(const std::string& newScene);

    SceneName brellineScene;
    int defaultRatingIncrease = 1;  // by a customer
    std::vector<LevelProperty> levels;
    std::string levelUpPopupIcon, passiveRatingPopupIcon;
    bool isPassiveRatingUntold = false;  // once is enough, also if she had no time for long

    std::vector<ActivePopularityItems> activePopularityItems, activeRatingMultiplierItems;
    float maxTotalRating = 0;
};
