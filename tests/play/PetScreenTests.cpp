/*
 * Works the pet screen by keys and clicks: feeding, growing, taking the cat along, moving house
 * and reading riddles. The fixture opens the screen with a cat, 1000 Lp and 5 crystals, and the
 * tests count on exactly these amounts. Return chooses the piece under the cursor, and its buttons
 * can be clicked after that. Each press and click is followed by half a second, so that the screen
 * has settled before the next one.
 */
#include "game/core/CooldownManager.h"
#include "game/core/GameManager.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/pets/Pet.h"
#include "game/pets/PetData.h"
#include "game/pets/PetDataManager.h"
#include "game/save/SavedRecords.h"
#include "game/ui/localisation/LanguageText.h"
#include "tests/game/player/PhoneGame.h"

namespace
{
/// The player has a cat, and looks after it from the pause screen.
class PetScreen : public PlayedGame
{
protected:
    PetScreen()
    {
        LoadScene("Canteen");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);
        PetDataManager::Instance()->UnlockPet("pet-cat");
        GameManager::Instance()->SetCurrency(CurrencyType::Lp, 1000);
        GameManager::Instance()->SetCurrency(CurrencyType::Crystal, 5);
        Open();
    }

    void Open()
    {
        Press("Escape");
        Click("Pets");
    }

    void Click(const std::string& piece)
    {
        player.ClickOn(piece);
        Play(0.5f);
    }
    void Press(const std::string& control)
    {
        player.Press(control);
        Play(0.5f);
    }
    void Feed(const std::string& food)
    {
        Click("Feed");
        Click(food);
        Play(2);  // one sees it grow
    }
    // Clears all waiting times at once, in place of playing the ten minutes until the next meal.
    static void GetHungry() { CooldownManager::Instance()->LoadCooldowns({}); }

    static PetSaveData& GetCat() { return PetDataManager::Instance()->GetPet("pet-cat")->GetSaveData(); }
    static float GetLp() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }
    static float GetCrystals() { return GameManager::Instance()->GetCurrency(CurrencyType::Crystal); }
};

TEST_F(PetScreen, FeedsAPetUntilItIsGrownUp)
{
    EXPECT_TRUE(player.Sees("Choose one! Whoever has a lock is still hiding, but drops hints all the time."));
    Press("Return");
    EXPECT_TRUE(player.Sees("Notme"));
    EXPECT_TRUE(player.Sees("0/60"));

    Feed("Leftovers");
    // 1000 - 850 = 150 is the price of this meal; the next test starts with 149, one too few.
    EXPECT_EQ(GetLp(), 850);
    EXPECT_TRUE(player.Sees("10/60"));
    EXPECT_TRUE(player.Sees("Hungry again in 10 min"));
    Click("Feed");
    // The menu stays shut until the cat is hungry again.
    EXPECT_FALSE(player.Sees("Dinner time!"));

    // Each feast adds 40. From 10 that makes 50; the next reaches 90, of which 60 complete the
    // first stage and 30 count towards the 140 of the second.
    for (const char* growth : {"50/60", "30/140", "70/140", "110/140"})
    {
        GetHungry();
        Feed("Birthday feast");
        EXPECT_TRUE(player.Sees(growth));
    }
    EXPECT_TRUE(player.Sees("Stage 2"));
    EXPECT_TRUE(player.Sees("Stage 3"));  // when it ends fights
    // Four feasts at one crystal each leave 1 of the 5, which pays for the last.
    EXPECT_EQ(GetCrystals(), 1);
    GetHungry();
    // 110 + 40 = 150 passes the 140, and there is no further stage.
    Feed("Birthday feast");
    EXPECT_TRUE(player.Sees("Stage 3"));
    EXPECT_TRUE(player.Sees("Fully grown"));
    EXPECT_FALSE(player.Sees("Hungry again in 10 min"));

    // Hunger is no longer the reason now: a grown cat is not fed at all.
    GetHungry();
    Click("Feed");
    EXPECT_FALSE(player.Sees("Dinner time!"));
}

TEST_F(PetScreen, FeedsWhoeverCannotPayOnlyFromTheBag)
{
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 149);
    Press("Return");
    Feed("Leftovers");
    EXPECT_EQ(GetLp(), 149);
    EXPECT_EQ(GetCat().petCurrentPoint, 0);
    // Escape closes only the menu of meals; the pet screen beneath it stays open.
    Press("Escape");
    EXPECT_FALSE(player.Sees("Dinner time!"));
    EXPECT_TRUE(player.Sees("Notme"));

    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    bag.AddItem(*DataManager::GetBuildItemData("item-pet-food"));
    Click("Feed");
    Click("From your bag");
    EXPECT_EQ(GetLp(), 149);
    // Food from the bag adds the same 10 as the leftovers but costs no Lp.
    EXPECT_EQ(GetCat().petCurrentPoint, 10);
    EXPECT_FALSE(bag.HasItem("item-pet-food"));
}

TEST_F(PetScreen, LetsAPetComeOutAndMoveHouse)
{
    const auto findCat = [] { return World::Find<Pet>() != nullptr; };
    // Found once and kept, because its state is asked for again after it has been switched off.
    const SceneObject& kennel = *World::FindObject("First house");
    Press("Return");
    Click("Take along");
    Press("Escape");
    EXPECT_TRUE(findCat() && kennel.IsActive());

    Open();
    // The keys 1 and 2 change between the tab of the pets and that of the houses.
    Press("2");
    Press("Return");
    EXPECT_TRUE(player.Sees("Cardboard Villa"));
    Click("Move in");
    Press("1");
    Press("Return");
    Click("Leave at home");
    Press("Escape");
    EXPECT_FALSE(findCat() || kennel.IsActive());
    // Leaving the cat at home must not be mistaken for giving it away.
    EXPECT_TRUE(PetDataManager::Instance()->isPetOwned("pet-cat"));
}

TEST_F(PetScreen, KeepsHerChoiceWhenSheQuitsTheGameThere)
{
    Press("Return");
    Click("Take along");
    // She has not left the screen, so the choice must have been saved without waiting for that.
    QuitAndStartAgain();
    LoadScene("Canteen");
    Play(0.5f);
    EXPECT_TRUE(World::Find<Pet>());
}

TEST_F(PetScreen, AsksRiddlesAboutWhatThePlayerLacks)
{
    // A set, so that a piece passed twice or a riddle shown twice counts once.
    std::set<std::string> riddles;
    const auto note = [&](const char* way)
    {
        // The piece is read before the step, so the one under the cursor at the start is included.
        Press("Return");
        if (player.Sees("???"))
            riddles.insert(World::FindObject("Chosen/Description")->GetComponent<LanguageText>()->text);
        Press(way);
    };
    for (const char* tab : {"1", "2"})
    {
        Press(tab);
        // A winding path over rows of three: eight pieces are read before the last step up. Two
        // tabs make 16 stops, of which 14 have to yield a riddle of their own.
        for (const char* way : {"Right", "Right", "Down", "Left", "Left", "Down", "Right", "Up"})
            note(way);
        // Goes back to the first piece, from which the path has to start in the next tab as well.
        Press("Up");
        Press("Left");
    }
    EXPECT_EQ(riddles.size(), 14);
}
}  // namespace
