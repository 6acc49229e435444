/*
 * Hangs a painting, leafs through its pictures and checks that the chosen one outlasts a restart
 * and a trip through her hand. ComeIn puts her before the same spot on the wall each time, so the
 * right mouse button hangs the painting and takes it down again.
 */
#include "engine/models/ModelView.h"
#include "game/activities/furniture/PaintingScript.h"
#include "game/inventory/InventoryManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
constexpr vec3 wall(5.96f, 2.02f, 0.9f);

/// She stands before a wall of her canteen.
class Paintings : public PlayedGame
{
protected:
    Paintings() { ComeIn(); }

    void ComeIn()
    {
        LoadScene("Canteen");
        Play(0.5f);
        StandAt({4.3f, 0, 0.9f}, wall);
    }
    static const SceneObject& GetPainting() { return *World::Find<PaintingScript>()->object; }
};

TEST_F(Paintings, KeepTheirPictureOnTheWallInTheHandAndInTheSave)
{
    Hold("item-painting");
    player.Press("Mouse/Right");
    Play(0.5f);
    for (const char* title : {"Four Oranges", "Still Life, After Lunch"})
    {
        EXPECT_TRUE(player.Sees("Next picture"));
        player.Press("E");
        Play(0.5f);
        EXPECT_TRUE(player.Sees(title)) << title;
        Play(4);
    }

    QuitAndStartAgain();
    ComeIn();
    EXPECT_EQ(GetPainting().GetComponent<ModelView>()->GetModel(), "painting-still-life");
    player.Press("Mouse/Right");
    Play(1);
    // The picture travels with the item as text: she has pressed E twice, so it reads "2".
    EXPECT_EQ(InventoryManager::Instance()->hand.GetItemRuntime(0)->ItemProperties, "2");
    player.Press("Mouse/Right");
    Play(1);
    // Leafing goes on from the picture that was kept; had it been lost on the way, other models
    // would come up.
    for (const char* next : {"painting-night", "painting-mountains"})
    {
        player.Press("E");
        Play(0.5f);
        EXPECT_EQ(GetPainting().GetComponent<ModelView>()->GetModel(), next);
    }
}
}  // namespace
