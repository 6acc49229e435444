/*
 * Steers a boat round a circle of water by one angle, which is measured from the player's own. The
 * offset starts at half a circle and shrinks with each wave. Things that fall into the trigger
 * make the waves: the pebble is destroyed, others are put back on the rim. After the last wave the
 * boat's collider works while it lies close to her.
 */
#include "game/story/ShyBoat.h"

#include "engine/audio/Audio.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PlayerScript.h"

#include <algorithm>
#include <cmath>

using glm::vec3;

DESCRIBE(ShyBoat) { FIELDS(boat, splash, pebble, wavesToLand, onLanded); }

// Angle 0 lies along z and grows towards x, which fits the atan2(x, z) of AngleOfPlayer. The two
// must change together.
static vec3 PlaceAt(float angle, float radius) { return vec3(std::sin(angle), 0, std::cos(angle)) * radius; }

static float AngleOfPlayer(const SceneObject& water)
{
    const vec3 player = water.ToLocal(PlayerScript::Instance()->object->GetPosition());
    return std::atan2(player.x, player.z);
}

void ShyBoat::OnFrame()
{
    // With two waves to land, the offset is pi, then half of pi, then 0. wavesToLand divides here,
    // so it must not be 0.
    const float shyness = glm::pi<float>() * static_cast<float>(wavesToLand - waves) / static_cast<float>(wavesToLand);
    const float way = std::remainder(AngleOfPlayer(*object) + shyness - angle, 2 * glm::pi<float>());
    Float(way);
    const bool isAtHerFeet = waves == wavesToLand && std::abs(way) < 0.3f;
    boat->GetComponent<Collider>()->SetEnabled(isAtHerFeet);
}

/// Nobody runs round the water as fast.
void ShyBoat::Float(float way)
{
    constexpr float haste = 3, fastest = 2.4f;  // radians a second
    constexpr float courseRadius = 1.75f, swaying = 4;
    // Full speed while more than 0.8 radians are left, then slower the nearer it is, so that it
    // settles without overshooting at usual frame rates.
    angle += std::clamp(way * haste, -fastest, fastest) * Time::Delta();
    const float sway = std::sin(static_cast<float>(Time::Now()) * 2);
    boat->SetLocalPosition(PlaceAt(angle, courseRadius));
    boat->SetLocalAngles({0, glm::degrees(angle), sway * swaying});
}

void ShyBoat::OnTriggerEnter(Collider& other)
{
    const auto* const thing = other.object->GetComponent<PickablesScript>();
    // What is already about to be destroyed makes no second wave.
    if (!thing || thing->AwaitsDestruction())
        return;
    MakeWave(thing->object->GetPosition());
    if (thing->itemToPlace == pebble)
        World::Destroy(thing->object);
    else
        PutOnRim(*thing);
}

void ShyBoat::MakeWave(vec3 place)
{
    splash->object->SetPosition(place);
    splash->Play();
    Audio::Play("Fall into water");
    // The count stops at wavesToLand, so onLanded is raised once, while later things still splash.
    if (waves < wavesToLand && ++waves == wavesToLand)
        onLanded.Raise();
}

void ShyBoat::PutOnRim(const PickablesScript& thing) const
{
    constexpr float rimRadius = 2.56f, rimHeight = 0.13f;
    // Otherwise physics could move it off the rim again.
    if (auto* const body = thing.object->GetComponent<Body>())
        body->SetKinematic(true);
    thing.object->SetPosition(object->ToWorld(PlaceAt(AngleOfPlayer(*object), rimRadius) + vec3(0, rimHeight, 0)));
}
