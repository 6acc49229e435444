#pragma once
#include "engine/models/ModelShop.h"
#include "engine/people/Wardrobe.h"

class ScreenPainter;

/// Everything that one frame shows. Fill it anew for each frame, in any order:
/// the renderer leaves out what is not seen, picks near or far meshes and draws equal ones together.
struct FrameList
{
    struct Thing
    {
        Thing(const Model& model, const glm::mat4& place, int paintRow);

        const Model* model;
        glm::mat4 place;
        int paintRow;
        bool castsShadow = true;
        bool isOnFloor = false;                        // what hangs or stands on a table has no floor below it
        bool isSheer = false;                          // seen through
        bool isInHand = false;                         // the player's: it never sinks into walls
        bool isInBreeze = false;                       // what is light sways
        glm::ivec2 levels{0, Model::Levels - 1};       // the finest and the coarsest in which it may be drawn
        const std::vector<SignText>* texts = nullptr;  // must stay until the frame is drawn

        /// Of the range of depths: what is in the hand lies before everything else.
        float GetDepthShare() const { return isInHand ? 0.1f : 1; }

        // In the world.
        glm::vec3 middle;
        float radius;
    };

    /// On the floor, below people, whose feet move.
    struct Contact
    {
        ContactShadow shadow;
        glm::mat4 place;
    };

    /// A soft round spot that faces the eye.
    struct Disc
    {
        glm::vec3 position;
        float radius;
        glm::vec4 color;  // times its alpha; alpha 0 only adds light
    };

    /// A screen in the world, such as what floats above a head.
    struct Board
    {
        const ScreenPainter* screen;  // must stay until the frame is drawn
        glm::mat4 place;              // from its canvas, whose y points down
    };

    std::vector<Thing> things;
    std::vector<Contact> contacts;
    std::vector<LampSpot> lamps;
    std::vector<Disc> discs;
    std::vector<Board> boards;

    /// `row` comes from PaintRows::RowFor(person.paints). `face` may differ from the person's own: blinking, laughing.
    void Add(const Person& person, const Wardrobe& wardrobe, const Skeleton& skeleton, const glm::mat4& place, int row,
             const std::string& face);
};
