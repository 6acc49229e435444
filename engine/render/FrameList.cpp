/*
 * Places models in the world with a sphere round each, and breaks a person down into such things.
 * Each body part's matrix from the skeleton is relative to the person, so the person's place is
 * applied last. All parts share one paint row. Shadows below the shoes and hips go to the
 * contacts.
 */
#include "engine/render/FrameList.h"

#include <algorithm>

using namespace glm;

FrameList::Thing::Thing(const Model& model, const mat4& place, int paintRow)
    : model(&model), place(place), paintRow(paintRow), middle(place * vec4(model.middle, 1)),
      radius(model.radius
             * std::sqrt(std::max({dot(place[0], place[0]), dot(place[1], place[1]), dot(place[2], place[2])})))
{
}

void FrameList::Add(const Person& person, const Wardrobe& wardrobe, const Skeleton& skeleton, const mat4& place,
                    int row, const std::string& face)
{
    const auto& parts = skeleton.isSeated ? person.seated : person.standing;
    const auto add = [&](BodyPart part, const mat4& where)
    {
        // A part may be null in this pose; then nothing is drawn for it.
        if (const Model* model = parts[static_cast<size_t>(part)])
            things.emplace_back(*model, place * where, row);
    };

    add(BodyPart::Hips, skeleton.hips);
    add(BodyPart::Body, skeleton.body);
    add(BodyPart::Head, skeleton.head);
    add(BodyPart::RightFoot, skeleton.foot[0]);
    things.emplace_back(*wardrobe.Face(face), place * skeleton.head, row).castsShadow = false;
    for (int side = 0; side < 2; ++side)
    {
        add(BodyPart::Arm, skeleton.arm[side]);
        add(BodyPart::Fore, skeleton.fore[side]);
        add(BodyPart::Leg, skeleton.leg[side]);
        add(BodyPart::Shin, skeleton.shin[side]);
        add(BodyPart::Foot, skeleton.foot[side]);

        // A shadow under each shoe, weaker as it leaves the ground.
        const vec3 shoe = vec3(skeleton.foot[side] * vec4(0, -0.045f, 0.02f, 1));
        // Full at or below height 0; at 0.1 it is 0.62 - 0.3 = 0.32, and from about 0.21 on there
        // is none.
        const float strength = clamp(0.62f - 3 * shoe.y, 0.0f, 0.62f);
        if (strength > 0)
            contacts.push_back({{{shoe.x, shoe.z}, {0.055f, 0.085f}, 0.05f, 0.06f, strength}, place});
    }
    const vec3 hips = vec3(skeleton.hips[3]);
    contacts.push_back({{{hips.x, hips.z}, {0.12f, skeleton.isSeated ? 0.2f : 0.1f}, 0.1f, 0.22f, 0.42f}, place});
}
