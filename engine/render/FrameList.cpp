#include "engine/render/FrameList.h"

using namespace glm;

void FrameList::Add(const Prop& prop, const mat4& place, const PaintRow& row, bool isOnFloor)
{
    if (!prop.model)
        return;
    things.push_back({prop.model, place, *row, true});
    if (isOnFloor)
        for (const ContactShadow& shadow : prop.model->contacts)
            contacts.push_back({shadow, place});

    for (SignText text : prop.texts)
    {
        text.place = place * text.place;
        texts.push_back(text);
    }
    for (LampSpot lamp : prop.model->lamps)
    {
        lamp.position = vec3(place * vec4(lamp.position, 1));
        lamps.push_back(lamp);
    }
    for (SteamSpot steam : prop.model->steams)
    {
        steam.position = vec3(place * vec4(steam.position, 1));
        steams.push_back(steam);
    }
}

void FrameList::Add(const Person& person, const Wardrobe& wardrobe, const Skeleton& skeleton, const mat4& place,
                    const PaintRow& row, const std::string& face)
{
    const auto& parts = skeleton.isSeated ? person.seated : person.standing;
    const auto add = [&](BodyPart part, const mat4& where)
    {
        if (const Model* model = parts[static_cast<size_t>(part)])
            things.push_back({model, place * where, *row, true});
    };

    add(BodyPart::Hips, skeleton.hips);
    add(BodyPart::Body, skeleton.body);
    add(BodyPart::Head, skeleton.head);
    things.push_back({wardrobe.Face(face), place * skeleton.head, *row, false});
    for (int side = 0; side < 2; ++side)
    {
        add(BodyPart::Arm, skeleton.arm[side]);
        add(BodyPart::Fore, skeleton.fore[side]);
        add(BodyPart::Leg, skeleton.leg[side]);
        add(BodyPart::Shin, skeleton.shin[side]);
        add(BodyPart::Foot, skeleton.foot[side]);

        // A shadow under each shoe, weaker as it leaves the ground.
        const vec3 shoe = vec3(skeleton.foot[side] * vec4(0, -0.045f, 0.02f, 1));
        const float strength = clamp(0.62f - 3 * shoe.y, 0.0f, 0.62f);
        if (strength > 0)
            contacts.push_back({{{shoe.x, shoe.z}, {0.055f, 0.085f}, 0.05f, 0.06f, strength}, place});
    }
    const vec3 hips = vec3(skeleton.hips[3]);
    contacts.push_back({{{hips.x, hips.z}, {0.12f, skeleton.isSeated ? 0.2f : 0.1f}, 0.1f, 0.22f, 0.42f}, place});
}
