/*
 * Plays an effect: Play throws out the bursts, then each late frame moves the particles, adds what
 * the streams owe and notices the end. Play sets isPlaying only when there is an effect, and the
 * later steps rely on that. Particles point at their sort inside the effect, which must stay where
 * it is while they live.
 */
#include "engine/render/Particles.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <glm/gtc/constants.hpp>

DESCRIBE(Particles)
{
    FIELDS(effect, playsAtOnce, isInWorld, isRealTime, switchesObjectOff);
    OPERATION(Play);
    OPERATION(Stop);
    OPERATION(SetEmitting);
}

static float Between(glm::vec2 range) { return Chance::Number(range.x, range.y); }

static glm::vec3 AnyDirection()
{
    // An even chance of height spreads the directions evenly over the sphere. At height 0.6 the
    // reach is 0.8.
    const float height = Chance::Number(-1, 1), turn = Chance::Number(0, glm::two_pi<float>());
    const float reach = std::sqrt(1 - height * height);
    return {reach * std::cos(turn), height, reach * std::sin(turn)};
}

/// At most that many degrees away from it.
static glm::vec3 DirectionNear(glm::vec3 direction, float degrees)
{
    // The direction must not be zero. The cross product gives a random axis at right angles to it,
    // but vanishes if both are parallel, and could not be divided by its length then.
    const glm::vec3 ahead = glm::normalize(direction), aside = glm::cross(ahead, AnyDirection());
    const float length = glm::length(aside);
    if (length < 0.001f)
        return ahead;
    // The root keeps things from crowding in the middle: of 30 degrees, a chance of 0.25 gives 15.
    return glm::angleAxis(glm::radians(degrees * std::sqrt(Chance::Number(0, 1))), aside / length) * ahead;
}

void Particles::OnEnabled()
{
    Listed::OnEnabled();
    if (playsAtOnce)
        Play();
}

void Particles::OnDisabled()
{
    Listed::OnDisabled();
    particles.clear();
    isPlaying = false;
}

void Particles::Play()
{
    if (!effect)
        return;
    // Particles from an earlier play fly on. A burst that falls while isEmitting is off is dropped
    // and not made up for.
    time = 0;
    isPlaying = true;
    isStopped = false;
    owed.assign(effect->sorts.size(), 0);
    for (const ParticleSort& sort : effect->sorts)
        if (isEmitting)
            Emit(sort, sort.burst);
}

void Particles::Stop() { isStopped = true; }

bool Particles::IsEmissionOver() const
{
    const auto isStream = [](const ParticleSort& sort) { return sort.perSecond > 0; };
    const bool isTimeUp = effect->seconds > 0 && time >= effect->seconds;
    // An effect of bursts alone is over at once and then waits for its particles to run out.
    return isStopped || isTimeUp || std::ranges::none_of(effect->sorts, isStream);
}

void Particles::OnLateFrame()
{
    if (!isPlaying)
        return;
    const float seconds = isRealTime ? Time::RealDelta() : Time::Delta();
    time += seconds;
    // Before emitting, so that new particles are first shown where they appear.
    Move(seconds);

    if (!IsEmissionOver())
    {
        for (std::size_t i = 0; i < owed.size() && isEmitting; ++i)
        {
            // At 20 a second and frames of 0.02 seconds, 0.4 is added each time: the third frame
            // emits one and keeps 0.2.
            owed[i] += effect->sorts[i].perSecond * seconds;
            const int count = static_cast<int>(owed[i]);
            owed[i] -= count;
            Emit(effect->sorts[i], count);
        }
    }
    else if (particles.empty())
    {
        isPlaying = false;
        if (switchesObjectOff)
            object->SetActive(false);
    }
}

void Particles::Emit(const ParticleSort& sort, int count)
{
    for (int i = 0; i < count; ++i)
    {
        Particle particle{&sort};
        particle.paint = Chance::Whole(0, static_cast<int>(sort.paints.size()));
        for (int axis = 0; axis < 3; ++axis)
            particle.position[axis] = Chance::Number(-0.5f, 0.5f) * sort.area[axis];
        particle.velocity = DirectionNear(sort.direction, sort.spread) * Between(sort.speed);
        if (isInWorld)
        {
            particle.position = object->ToWorld(particle.position);
            // Turned but not scaled, so the size of the object does not change the speed.
            particle.velocity = object->GetRotation() * particle.velocity;
        }
        particle.axis = AnyDirection();
        particle.spin = glm::radians(Between(sort.spin));
        particle.size = Between(sort.size);
        particle.life = Between(sort.life);
        particles.push_back(particle);
    }
}

void Particles::Move(float seconds)
{
    for (Particle& particle : particles)
    {
        particle.age += seconds;
        particle.velocity.y -= particle.sort->gravity * seconds;
        // Dividing cannot turn the motion round, however long the frame: a drag of 2 over 0.1
        // seconds divides by 1.2.
        particle.velocity /= 1 + particle.sort->drag * seconds;
        particle.position += particle.velocity * seconds;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });
}
