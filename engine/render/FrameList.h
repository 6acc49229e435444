#pragma once
#include "engine/render/PaintRows.h"
#include "engine/models/ModelShop.h"
#include "engine/people/Wardrobe.h"

/// Everything that one frame shows. Fill it anew for each frame, in any order:
/// the renderer leaves out what is not seen, picks near or far meshes and draws equal ones together.
struct FrameList
{
    struct Thing
    {
        const Model* model;
        glm::mat4 place;
        int paintRow;
        bool castsShadow;
    };
    struct Contact
    {
        ContactShadow shadow;
        glm::mat4 place;
    };

    std::vector<Thing> things;
    std::vector<Contact> contacts;
    std::vector<SignText> texts;
    std::vector<LampSpot> lamps;
    std::vector<SteamSpot> steams;

    /// `row` comes from PaintRows::RowFor(prop.paints). What hangs or stands on a table has no floor below it.
    void Add(const Prop& prop, const glm::mat4& place, const PaintRow& row, bool isOnFloor = true);

    /// `face` may differ from the person's own: blinking, laughing.
    void Add(const Person& person, const Wardrobe& wardrobe, const Skeleton& skeleton, const glm::mat4& place,
             const PaintRow& row, const std::string& face);
};
