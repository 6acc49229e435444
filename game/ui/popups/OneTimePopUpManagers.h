#pragma once
#include "engine/scene/Managers.h"
#include "game/ui/popups/PopUpNotice.h"

/// What is explained when the player meets it for the first time. Saves hold the numbers.
enum class OneTimePopUpType
{
    AfterSchool,
    Sampah,
    PickupKursi,
    NonjokPelanggan,
    Events,
    UnlockStaff,
    GajiStaffAbis,
    FishingMinigame,
    BasketMinigame,
    PetSystem,
    LootboxMading,
    FoodVendor,
    TreasureHunt,
    ToyShop,
    Respect
};

struct OneTimePopUpContent
{
    OneTimePopUpType type;
    bool allPagesNeedToBeSeenToClose = false;
    std::vector<PopUpWindowContent> PopUpContent;

    void Describe(Description& description);
};

/// Explains things to the player, each of them once in a save.
class OneTimePopUpManagers : public SingletonSceneSpecific<OneTimePopUpManagers>
{
public:
    void Describe(Description& description) override;

    /// One of the two always comes: when she has read it, or at once. While she travels it waits for the next time.
    void TryShowPopUp(OneTimePopUpType type, const Callback<>& onOkClicked = {},
                      const Callback<>& onAlreadyShown = {}) const;

    void ShowPopUp(OneTimePopUpType type);  // as soon as she has time: what happens by itself

    static void NoteAsShown(OneTimePopUpType type);  // when she has heard of it elsewhere

private:
    std::vector<OneTimePopUpContent> popupsList;
};
