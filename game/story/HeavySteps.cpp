/*
 * Makes the player's steps boom and the children of this object hop, stronger with the quest's
 * progress. OnFrame adds up the way she walks and calls Boom after each stride, and a landing
 * calls it as well. Boom sets the height and restarts the clock, from which Hop moves the children
 * in each frame.
 */
#include "game/story/HeavySteps.h"

#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Arc.h"
#include "game/core/GameManager.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/view/CameraBobAnims.h"
#include "game/quests/QuestManager.h"

#include <algorithm>

DESCRIBE(HeavySteps) { FIELDS(questID, stride, firstHop); }

void HeavySteps::OnStarted()
{
    // Hop pairs these places with the children by index, so no child may be removed or change its
    // position in the list later.
    for (const auto& child : object->GetChildren())
        places.push_back(child->GetPosition());
    GameManager::WaitUntilInitialize(this,
                                     [this] { Player::instance->controller->OnLand.Add(this, &HeavySteps::Boom); });
}

void HeavySteps::OnFrame()
{
    const PlayerMovement& legs = *Player::instance->controller;
    // Height does not count, nor does the way through the air, as a landing booms by itself.
    if (legs.grounded)
        way += glm::length(glm::vec2(legs.velocity.x, legs.velocity.z)) * Time::Delta();
    if (way > stride)
        Boom();
    Hop();
}

void HeavySteps::Boom()
{
    // Comes before the early return, so the stride starts over even when there is nothing to hear.
    way = 0;
    const auto plates = static_cast<float>(QuestManager::Instance()->GetQuestData(questID)->CurrentProgress);
    if (!IsRunning() || plates <= 0)
        return;
    constexpr float loudnessOfOne = 0.3f;
    Audio::Play("Ch2BossLand", loudnessOfOne * plates);
    Player::instance->object->GetComponentInChildren<CameraBobAnims>()->object->GetComponent<Animator>()->SetTrigger(
        "Land");
    // With a first hop of 0.09 m, two plates give 0.36 m and three give 0.81 m.
    hopHeight = firstHop * plates * plates;
    secondsSinceStep = 0;
}

void HeavySteps::Hop()
{
    constexpr float secondsInTheAir = 0.3f;
    secondsSinceStep += Time::Delta();
    // Held at 1 after the hop, so the children stay at the end of the arc until the next boom.
    const float share = std::min(1.0f, secondsSinceStep / secondsInTheAir);
    const glm::vec3 up{0, hopHeight * GetArc(share), 0};
    const auto& children = object->GetChildren();
    for (std::size_t i = 0; i < places.size(); ++i)
        children[i]->SetPosition(places[i] + up);
}
