/*
 * Runs the layers of an animated object. GoOn advances each running animator once; Advance moves
 * the layers on by the time passed, gathers in one ClipNews what they came upon, and only then
 * raises the moments and makes the calls. The layers are built from the machines on first use, so
 * methods reach them through GetLayers before they touch the vector.
 */
#include "engine/animation/Animator.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"

#include <algorithm>

DESCRIBE(Animator)
{
    const auto describeClips = [](Description& description, void* animator) {
        description.VisitReference(animator, {ReadClips, CopyClips});
    };

    FIELDS(machines, speed, isRealTime, momentReached);
    description.VisitField("clips", this, describeClips);
    OPERATION(SetTrigger);
    OPERATION(ResetTrigger);
}

void Animator::ReadClips(Description& description, void* value)
{
    auto& animator = *static_cast<Animator*>(value);
    ::Describe(description, animator.clips);
    // Both names of a pair must be known to at least one machine. Without machines none_of is
    // true, so each name is reported.
    for (const auto& [clip, other] : animator.clips)
        for (const std::string& name : {clip, other})
        {
            const auto hasIt = [&](const AnimatorMachine* machine) { return machine && machine->FindClip(name); };
            if (std::ranges::none_of(animator.machines, hasIt))
                description.ReportFault("finds no clip \"" + name + '"');
        }
}

void Animator::CopyClips(void* to, const void* from, const Twins&)
{
    static_cast<Animator*>(to)->clips = static_cast<const Animator*>(from)->clips;
}

std::vector<StatePlayer>& Animator::GetLayers()
{
    // ReplaceClip below calls GetLayers again; by then the layers are no longer empty, so it does
    // not build them twice.
    if (layers.empty() && !machines.empty())
    {
        for (const AnimatorMachine* machine : machines)
            layers.emplace_back(machine);
        for (const auto& [clip, other] : clips)
            ReplaceClip(clip, other);
    }
    return layers;
}

void Animator::Set(const std::string& parameter, float value)
{
    for (StatePlayer& layer : GetLayers())
        layer.SetParameter(parameter, value);
}

float Animator::Get(const std::string& parameter)
{
    // The first layer whose machine knows the parameter answers, though Set writes to all layers.
    for (const StatePlayer& layer : GetLayers())
        if (layer.GetMachine().FindParameter(parameter) >= 0)
            return layer.GetParameter(parameter);
    return 0;
}

void Animator::SetMachine(const AnimatorMachine* machine, std::size_t layer)
{
    // GetLayers comes first, or a padded vector would keep the listed machines from being built.
    // With one layer and `layer` 2, two empty ones are added.
    while (GetLayers().size() <= layer)
        layers.emplace_back(nullptr);
    layers[layer].SetMachine(machine);
}

const std::string& Animator::GetState(std::size_t layer)
{
    static const std::string none;
    const AnimatorState* const state = layer < GetLayers().size() ? layers[layer].GetState() : nullptr;
    return state ? state->name : none;
}

float Animator::GetStateTime(std::size_t layer) { return layer < GetLayers().size() ? layers[layer].GetRounds() : 0; }

void Animator::ReplaceClip(const std::string& clip, const std::string& other)
{
    bool isKnown = false;
    // No early exit, for each layer that knows the clip must replace it.
    for (StatePlayer& layer : GetLayers())
        isKnown |= layer.ReplaceClip(clip, other);
    if (!isKnown)
        LogWarning("{}: no clip {} to play in place of {}", object->name, other, clip);
}

float Animator::GetClipLength(const std::string& clip)
{
    for (const StatePlayer& layer : GetLayers())
        if (const Clip* const found = layer.FindClip(clip))
            return found->length;
    return 0;
}

void Animator::MoveBody(Pose& pose, std::string& face)
{
    for (const StatePlayer& layer : GetLayers())
        layer.MoveBody(pose, face);
}

void Animator::OnEnabled()
{
    Listed::OnEnabled();
    // Without this, a move made while disabled would count as walking in the next frame.
    position = object->GetPosition();
}

float Animator::GetWalkingSpeed(float seconds)
{
    constexpr float fastest = 15;  // metres a second; beyond that somebody was put elsewhere
    // The exchange stores the new place as it reads the old one. Height is left out: 0.03 m along
    // x in 0.02 s gives 1.5.
    const glm::vec3 here = object->GetPosition(), way = here - std::exchange(position, here);
    const float measured = seconds > 0 ? glm::length(glm::vec2(way.x, way.z)) / seconds : 0;
    return walkingSpeed.value_or(measured < fastest ? measured : 0) / legLength;
}

void Animator::Advance()
{
    const float seconds = (isRealTime ? Time::RealDelta() : Time::Delta()) * std::max(speed, 0.0f);
    // Measured before the return below, so that a move during a standstill is not taken for speed
    // afterwards.
    const float steps = GetWalkingSpeed(seconds);
    // The first call goes on even with no time passed, so that the layers are advanced once.
    if (seconds == 0 && moves > 0)
        return;
    ++moves;
    ClipNews news;
    for (StatePlayer& layer : GetLayers())
        layer.Advance(seconds, steps, *object, news);
    for (const std::string& moment : news.moments)
        momentReached.Raise(moment);
    for (const ClipCall* const call : news.calls)  // last, for they may change what is played
        call->Call(*object);
}

void Animator::GoOn()
{
    // The count is taken once, so animators appended meanwhile wait for the next pass.
    for (std::size_t i = 0, count = GetRunning().size(); i < count; ++i)
        if (Animator* animator = GetRunning()[i]; animator && !animator->AwaitsDestruction())
            animator->Advance();
}
