/*
 * Paints walls and floors, then looks for the colours on the models after changes of scene and a
 * restart, and buys paint and a picture in the shops. PaintWith does one whole job, from the can
 * in her hand to the vanished prompt, and Shows compares the finished colour with what the model
 * wears. Rooms are entered through ComeTo, since a colour can be checked only in the scene that
 * holds the model.
 */
#include "engine/models/ModelView.h"
#include "engine/platform/GameWindow.h"
#include "game/core/GameManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>

using glm::vec3;

namespace
{
/// Her house in the village, and the side hall of her canteen.
class Paint : public PlayedGame
{
protected:
    Paint() { ComeTo("Village"); }

    void ComeTo(const std::string& scene)
    {
        LoadScene(scene);
        Play(0.5f);
    }
    void PaintWith(const std::string& can, vec3 from, vec3 place, const std::string& prompt)
    {
        Hold(can);
        StandAt(from, place);
        Play(0.3f);
        EXPECT_TRUE(player.Sees(prompt)) << can;
        player.Press("E");
        Play(0.5f);
        // One can does one surface: it is used up, and without it the prompt goes too.
        EXPECT_FALSE(HoldsSomething());
        EXPECT_FALSE(player.Sees(prompt));
    }
    /// Does any part of the model have exactly that colour?
    static bool Shows(const std::string& thing, const std::string& paint)
    {
        const vec3 color = Looks::Paints().Mix(paint).color;
        // The leading colons are needed, because inside this fixture Paint means the fixture. The
        // comparison is exact, so a colour that is still blending does not count.
        return std::ranges::count(World::FindObject(thing)->GetComponent<ModelView>()->GetProp().paints, color,
                                  &::Paint::color)
               > 0;
    }

    static constexpr vec3 room{-12.7f, 0.16f, -4.4f}, wall{-12, 1.5f, -2.4f}, floor{-12.2f, 0.2f, -3.2f};
};

TEST_F(Paint, StaysOnWallsAndFloorsWhereverSheGoes)
{
    PaintWith("item-paint-sky", room, wall, "Paint the wall");
    PaintWith("item-paint-pink", room, wall, "Paint the wall");  // while the first still spreads
    PaintWith("item-paint-batik", room, floor, "Paint the floor");
    // Gives the colours time to spread to the end before they are compared.
    Play(2);
    EXPECT_TRUE(Shows("Back wall", "paint-pink"));

    ComeTo("Canteen");
    PaintWith("item-paint-mint", {-12.6f, 0, 4.6f}, {-14, 1.6f, 4.6f}, "Paint the wall");

    GameWindow::closeRequested.Raise();  // while it still spreads
    // The game closes with the mint half spread, yet the restarted one must show the full colour.
    StartAgain();
    ComeTo("Canteen");
    EXPECT_TRUE(Shows("Side hall", "paint-mint"));
    ComeTo("Village");
    EXPECT_TRUE(Shows("Back wall", "paint-pink"));
    EXPECT_TRUE(Shows("Home/Boards", "paint-batik"));
    // Paint belongs to the one wall she looked at, not to the whole room.
    EXPECT_FALSE(Shows("West wall", "paint-pink"));
}

TEST_F(Paint, IsSoldInTheStreetAndInTheCityWherePaintingsAreToo)
{
    struct Case
    {
        std::string scene;
        vec3 from, thing;
        std::string itemID;
    };
    const Case cases[] = {{"Street", {-14.7f, 0, -3.2f}, {-16.08f, 0.72f, -3.215f}, "item-paint-green"},
                          {"City", {14.2f, 0.06f, -28}, {14.215f, 1.14f, -29.44f}, "item-paint-green"},
                          {"City", {21.3f, 0, -9}, {21.28f, 1.72f, -7.56f}, "item-painting-mountains"}};
    // Together with what she already owns this must be exactly the price of all three purchases,
    // for nothing may be left at the end.
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, 3100);
    for (const auto& [scene, from, thing, itemID] : cases)
    {
        // The green paint is bought in two places, so the count is compared with the one before
        // and not with 1.
        const int before = InventoryManager::Instance()->globalBag.GetItemStock(itemID);
        ComeTo(scene);
        StandAt(from, thing);
        Play(0.3f);
        player.Press("E");
        Play(0.3f);
        EXPECT_EQ(InventoryManager::Instance()->globalBag.GetItemStock(itemID), before + 1) << scene << ' ' << itemID;
    }
    EXPECT_EQ(OfflineDataManager::Instance()->money, 0);
}
}  // namespace
