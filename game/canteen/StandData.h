#pragma once
#include "engine/base/Entity.h"
#include "game/core/items/ItemPrice.h"
#include "game/quests/QuestID.h"
#include "game/ui/localisation/TextID.h"

#include <vector>

class BuildItem;
struct StandSaveData;

/// The kinds of food that are sold.
enum class StockType
{
    Gorengan,
    Minuman,
    Mie,
    Snack,
    SnackIndo,
    Blender,
    Siomay,
    TelurGulung,
    Bakso,
    MieAyam,
    EsPotong,
    BurgerHotdog,
    CilokCimolCilor,
    Kebab,
    Krepes,
    Cakwe
};

/// What a stand can do once it was built or made better so often.
struct StandTier
{
    ItemPrice upgradePrice;  // of getting there; the first one opens the stand
    int maxStocks = 0;
    float interactDur = 0;  // seconds that serving takes; 0 = at once
    float price = 0;        // of each thing that a customer takes
    int maxCustQueue = 0;   // who are on their way there included

    void Describe(Description& description);
};

/// Everything about a stand but its place and its looks: data/stands/stand-gorengan.json
class StandData : public Entity
{
public:
    void Describe(Description& description) override;

    TextID standID;  // the name of its file, and the text that is its own name
    StockType stockType = StockType::Gorengan;
    bool isUnlimitedStock = false;             // a cart
    std::vector<const BuildItem*> stockItems;  // fill it up
    std::string foodPicture;                   // an emoji
    std::string food;                          // what a customer carries away, of data/look/
    bool isInBowl = false;                     // held in the left hand, while the right one eats

    // How it is eaten: a clip of data/look/.
    std::string eatingAnim = "CustomerDefaultSit";

    std::vector<StandTier> tiers;
    int defaultTier = -1;  // of a new player; below 0 it is locked
    int defaultStockAmountWhenUnlocked = 0;
    int minLevel = 0;  // of the canteen; -1 = coming soon, -2 = nothing but its quest opens it

    QuestID unlockQuest;                    // opens it once it was claimed
    QuestID staffQuest;                     // brings its staff
    bool isStaffUnlockedByDefault = false;  // it comes with staff
    float staffDurWhenUnlocked = 300;       // seconds that they are paid for at first
    float staffPayPrice = 1;                // for five minutes

    // What the player has of it changes in the same way wherever she is.
    int GetTierIn(const StandSaveData* saved) const;          // null: as a new player has it
    StandSaveData Restore(const StandSaveData* saved) const;  // and what quests have opened since
    void Unlock(StandSaveData& stand) const;
    void UnlockStaff(StandSaveData& stand) const;

    int GetLevelFor(const StandTier& tier) const;           // of the canteen: from then on it can be bought
    bool IsOpenedFurtherBy(int level, int currTier) const;  // then one of the next tiers can be bought
};
