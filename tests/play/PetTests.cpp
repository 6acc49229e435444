/*
 * Plays with pets in whole scenes: they are unlocked, equipped, fed, hidden, left behind and
 * stroked, while the checks read where a pet stands and what is saved about it. A pet comes out
 * either straight through the managers, by Choose, or by hand at the kennel. Its distance is
 * measured to the player's object, so a scene has to be loaded and a pet out before anybody asks
 * for it.
 */
#include "engine/physics/CapsuleCollider.h"
#include "game/core/CooldownManager.h"
#include "game/core/GameManager.h"
#include "game/core/Layer.h"
#include "game/core/travel/ChangeSceneTeleportManager.h"
#include "game/core/travel/OnTriggerChangeSceneTeleport.h"
#include "game/interaction/PlayerScript.h"
#include "game/pets/Pet.h"
#include "game/pets/PetData.h"
#include "game/pets/PetDataManager.h"
#include "game/pets/PetManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>

namespace
{
/// Whom the player has chosen lives with her.
class Pets : public PlayedGame
{
protected:
    static PetManager& Manager() { return *PetManager::Instance(); }
    static const PetData& Data(const std::string& id) { return *PetDataManager::Instance()->GetPet(id); }
    // Null while no pet is out, which several tests take as their answer; whoever follows the
    // pointer needs a pet first.
    static Pet* Find() { return World::Find<Pet>(); }
    // Measures along the ground: the height is set to 0, so a pet 3 to the side and 4 above counts
    // as 3 away.
    static float GetDistanceToPlayer()
    {
        const glm::vec3 way = PlayerScript::Instance()->object->GetPosition() - Find()->object->GetPosition();
        return glm::length(glm::vec3(way.x, 0, way.z));
    }

    // Equips and then reports the screen as closed, for the pet is looked for after both.
    // UnequipPet further down is followed by the same call. The half second gives the pet time to
    // appear.
    void Choose(const std::string& id)
    {
        PetDataManager::Instance()->UnlockPet(id);
        Manager().EquipPet(Data(id));
        Manager().OnUIClosed();
        Play(0.5f);
    }

    OfflineDataManager& record = *OfflineDataManager::Instance();
};

TEST_F(Pets, EatGrowComeAlongAndAreStillThereAfterwards)
{
    LoadScene("Canteen");
    Play(1);
    Choose("pet-goat");
    ASSERT_TRUE(Find());

    // dinner
    GameManager::Instance()->SetCurrency(CurrencyType::Crystal, 2);
    // The first meal brings 40 points and costs one crystal. The second, straight after it, has to
    // be refused without being charged, so 2 - 1 = 1 is left.
    Manager().FeedPet(Manager().premiumFood, Data("pet-goat"));
    EXPECT_EQ(Data("pet-goat").GetSaveData().petCurrentPoint, 40);
    Manager().FeedPet(Manager().premiumFood, Data("pet-goat"));  // it is not hungry any more
    EXPECT_EQ(GameManager::Instance()->GetCurrency(CurrencyType::Crystal), 1);
    // Sets the cooldown by hand instead of waiting it out; two seconds later the next meal has to
    // count and lift the pet to tier 2.
    CooldownManager::Instance()->LoadCooldowns({{"pet-goat", 599}});
    Play(2);
    Manager().FeedPet(Manager().premiumFood, Data("pet-goat"));
    EXPECT_EQ(Data("pet-goat").GetSaveData().petCurrentTier, 2);

    // out for a walk
    for (const char* scene : {"School", "Street"})
    {
        SCOPED_TRACE(scene);
        LoadScene(scene);
        Play(1);
        ASSERT_TRUE(Find());
        EXPECT_EQ(Find()->petData->itemID, "pet-goat");
        // Hiding takes the pet out of the scene at once, without a frame between, yet it stays
        // equipped and can be called back. Then the player walks for two seconds, and the pet has
        // three more to come within 3 of her.
        Manager().ActivateDeactivateEquippedPet(false);
        EXPECT_FALSE(Find());
        Play(0.5f);
        Manager().ActivateDeactivateEquippedPet(true);
        player.Hold("W");
        Play(2);
        player.LetGo("W");
        Play(3);
        EXPECT_LT(GetDistanceToPlayer(), 3);
    }

    // From here on the tier and the refusal of food have to come from what was saved.
    StartAgain();
    LoadScene("Village");
    Play(1);
    ASSERT_TRUE(Find());
    EXPECT_EQ(Data("pet-goat").GetSaveData().petCurrentTier, 2);
    EXPECT_FALSE(Manager().CanFeedPet(Data("pet-goat")));

    // Putting a pet away takes it out of the scene by the next frame, but it still belongs to her.
    Manager().UnequipPet();
    Manager().OnUIClosed();
    PlayFrame();
    EXPECT_FALSE(Find());
    EXPECT_TRUE(PetDataManager::Instance()->isPetOwned("pet-goat"));
}

TEST_F(Pets, AreThereAlsoIfTheyAreSlowerThanThePlayer)
{
    LoadScene("School");
    Play(1);
    Choose("pet-snail");
    // She jumps from one arrival point to the next, and the pet has two seconds to be near her
    // again, however far away it was left.
    for (const auto& exit : ChangeSceneTeleportManager::Instance()->teleporters)
    {
        SCOPED_TRACE(exit->sceneName.name);
        PlayerScript::Instance()->TeleportPlayer(exit->spawnAbisTeleportPos->GetPosition(), {}, /*applyRotation*/ false,
                                                 /*snapToGround*/ true);
        Play(2);
        EXPECT_LT(GetDistanceToPlayer(), 3);
    }
}

TEST_F(Pets, SettleDownInNobodysLegs)
{
    LoadScene("Street");
    Play(1);
    World::FindObject("People")->SetActive(false);
    PlayerScript::Instance()->TeleportPlayer({0, 0, -7}, {}, /*applyRotation*/ false, /*snapToGround*/ true);
    std::vector<SceneObject*> friends;
    // Four friends stand round the player, 0.9 away on each side, with their centres 0.6 above the
    // ground. This leaves the pet narrow gaps to settle in.
    for (const glm::vec3 place : {glm::vec3(0.9f, 0, -7), {-0.9f, 0, -7}, {0, 0, -6.1f}, {0, 0, -7.9f}})
    {
        friends.push_back(World::AddObject("friend"));
        friends.back()->layer = Layer::Character;
        friends.back()->AddComponent<CapsuleCollider>()->SetRadius(0.2f);
        friends.back()->SetPosition(place + glm::vec3(0, 0.6f, 0));
    }
    Choose("pet-rabbit");
    for (int second = 0; second < 150; ++second)
    {
        // A pet that is exactly where it was a second ago has settled, and then no friend may be
        // within 0.4 of it. Walking past closely is allowed, so both conditions have to meet for a
        // failure. The 0.6 added to the pet's height cancels that of the friends.
        const glm::vec3 before = Find()->object->GetPosition();
        Play(1);
        const glm::vec3 pet = Find()->object->GetPosition();
        const auto isNear = [pet](const SceneObject* person)
        { return glm::distance(person->GetPosition(), pet + glm::vec3(0, 0.6f, 0)) < 0.4f; };
        EXPECT_FALSE(pet == before && std::ranges::any_of(friends, isNear)) << second;
    }
}

TEST_F(Pets, ComeOutOfTheKennelAndAreStroked)
{
    LoadScene("Canteen");
    Play(1);
    World::FindObject("People")->SetActive(false);
    // Unlocked but not equipped: the choice is made by hand at the kennel.
    PetDataManager::Instance()->UnlockPet("pet-cat");
    const SceneObject& kennel = *World::FindObject("Pet corner");
    StandAt(kennel.ToWorld({-0.2f, 0, 2}), kennel.ToWorld({0, 0.5f, 0}));
    Play(0.5f);
    ASSERT_TRUE(player.Sees("Look after your pets"));
    for (const char* key : {"E", "Return", "Return", "Return"})  // she reads two pages and chooses
    {
        player.Press(key);
        Play(0.5f);
    }
    player.ClickOn("Take along");
    player.Press("Escape");
    Play(3);
    ASSERT_TRUE(Find());

    const SceneObject& cat = *Find()->object;
    // The place is taken in the cat's own space, 1.2 before its nose, because after three seconds
    // it may stand anywhere and face any way.
    StandAt(cat.ToWorld({0, 0, 1.2f}), cat.ToWorld({0, 0.2f, 0}));
    Play(0.3f);
    EXPECT_TRUE(player.Sees("Stroke Notme"));
    player.Press("E");
    EXPECT_TRUE(player.Hears("pet-cat"));
}
}  // namespace
