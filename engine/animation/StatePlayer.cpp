/*
 * Plays the clips of a state machine and fades between them. Advance drives a frame: ChangeState
 * follows an open change, ChooseClips sets how much of each clip is wanted, UpdateSpeeds sets the
 * pace, MoveOn moves times and weights, and MoveFields writes to the object. A clip that is no
 * longer wanted stays in the list until its weight is 0, so old and new ones overlap. SetParameter
 * and ReplaceClip mark the choice as old for the next Advance. MoveBody mixes the pose from the
 * times and weights that Advance left.
 */
#include "engine/animation/StatePlayer.h"

#include "engine/base/Chance.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace
{
constexpr float ChoiceFade = 0.2f;    // seconds in which a parameter changes the clips of a state
constexpr float SlowestSteps = 0.3f;  // cycles a second: whoever is held up marches on the spot
constexpr double Rounding = 1e-4;     // seconds

float Eased(float weight) { return weight * weight * (3 - 2 * weight); }
}  // namespace

void StatePlayer::SetMachine(const AnimatorMachine* newMachine)
{
    static const AnimatorMachine nothing;
    const AnimatorMachine* const old = std::exchange(machine, newMachine ? newMachine : &nothing);
    std::vector<float> values;
    for (const auto& [name, value] : machine->parameters)
    {
        const int index = old ? old->FindParameter(name) : -1;
        values.push_back(index >= 0 ? parameters[index] : value);
    }
    // Triggers lie behind the parameters in the same list and begin at 0. With two parameters and
    // three triggers, indices 2 to 4 are triggers.
    values.resize(values.size() + machine->triggers.size());
    parameters = std::move(values);
    replaced.clear();
    // The clips of the old machine stay in the list and fade out, so they must live until then.
    state = machine->states.empty() ? nullptr : &machine->states.front();
    fade = ChoiceFade;
    ++stateNumber;
    isChoiceOld = true;
}

void StatePlayer::SetParameter(const std::string& name, float value)
{
    const int index = machine->FindParameter(name);
    if (index < 0 || parameters[index] == value)
        return;
    const auto triggers = static_cast<int>(machine->parameters.size());
    // A trigger that is already set gets its change of state before the second one is stored, or
    // both would be judged together and one could win out of turn.
    if (index >= triggers && value != 0 && std::ranges::count(parameters.begin() + triggers, parameters.end(), 1) > 0)
        ChangeState(false);  // those of one moment count in their order
    parameters[index] = value;
    fade = std::max(fade, ChoiceFade);
    isChoiceOld = true;
}

float StatePlayer::GetParameter(const std::string& name) const
{
    const int index = machine->FindParameter(name);
    return index >= 0 ? parameters[index] : 0;
}

bool StatePlayer::ReplaceClip(const std::string& clip, const std::string& other)
{
    const Clip* const own = machine->FindClip(clip);
    const Clip* const newClip = machine->FindClip(other);
    // The key is the clip that the machine names, and GetReplaced looks up once. With A replaced
    // by B and B by C, A plays B, not C.
    if (own && newClip)
        replaced[own] = newClip;
    fade = std::max(fade, ChoiceFade);
    isChoiceOld = true;
    return newClip;
}

const Clip* StatePlayer::GetReplaced(const Clip* clip) const
{
    const auto other = replaced.find(clip);
    return other != replaced.end() ? other->second : clip;
}

const Clip* StatePlayer::FindClip(const std::string& name) const { return GetReplaced(machine->FindClip(name)); }

void StatePlayer::ChangeState(bool isAtEnd)
{
    if (!state)
        return;
    const auto isOpen = [&](const StateChange& change)
    {
        const auto holds = [&](const StateCondition& condition) { return condition.Holds(parameters); };
        return change.to && (isAtEnd || !change.atEnd) && std::ranges::all_of(change.when, holds);
    };
    const auto isOpenFromHere = [&](const StateChange& change) { return change.to != state && isOpen(change); };
    const auto useUpTriggers = [&](const StateChange& change)
    {
        for (const StateCondition& condition : change.when)
            if (condition.parameter.index >= static_cast<int>(machine->parameters.size()))
                parameters[condition.parameter.index] = 0;
    };
    const auto find = [](const std::vector<StateChange>& changes, const auto& fits)
    {
        const auto found = std::ranges::find_if(changes, fits);
        return found == changes.end() ? nullptr : &*found;
    };
    // Changes from any state go before those of the state itself and cannot restart it; its own
    // may lead back to it. Within a list the first open one wins.
    const StateChange* change = find(machine->fromAny, isOpenFromHere);
    if (!change)
        change = find(state->next, isOpen);
    for (const StateChange& here : machine->fromAny)
        if (here.to == state && isOpen(here))
            useUpTriggers(here);  // or they would lead back here later, out of place
    if (!change)
        return;
    useUpTriggers(*change);
    state = change->to;
    fade = change->fade;
    // Counted up even if the state leads to itself, so Want finds no clip of this number and
    // begins them anew.
    ++stateNumber;
    isChoiceOld = true;
}

void StatePlayer::ChooseClips()
{
    if (clips.empty())
        fade = 0;  // there is nothing that the first clip could fade from
    for (PlayedClip& played : clips)
        played.wanted = 0;
    Want(state ? state->play : ClipChoice{}, 1);
    isChoiceOld = false;
}

// Splits a share among nested options. With options at 0 and 2 and a value of 0.5, the first gets
// 0.75 of the share and the second 0.25. Beyond the ends, or exactly on an option, one gets it
// all. The options must be sorted by at, as upper_bound relies on it.
void StatePlayer::Want(const ClipChoice& play, float share)
{
    if (!play.of.empty())
    {
        const float value = play.by.index < 0 ? 0 : parameters[play.by.index];
        const auto above = std::ranges::upper_bound(play.of, value, {}, &ClipOption::at);
        const auto below = above == play.of.begin() ? above : above - 1;
        const bool isBetween = below != above && above != play.of.end() && value > below->at;
        const float part = isBetween ? (value - below->at) / (above->at - below->at) : 0;
        Want(below->play, share * (1 - part));
        if (isBetween)
            Want(above->play, share * part);
        return;
    }
    const Clip* const clip = GetReplaced(play.clip);
    // The same clip from an earlier state is another entry, which fades out while this one fades
    // in.
    const auto isIt = [&](const PlayedClip& played)
    { return played.clip == clip && played.stateNumber == stateNumber; };
    const auto found = std::ranges::find_if(clips, isIt);
    (found != clips.end() ? *found : Begin(clip)).wanted += share;
}

StatePlayer::PlayedClip& StatePlayer::Begin(const Clip* clip)
{
    PlayedClip begun{clip, stateNumber, 0, 0};
    const auto walk = begun.IsWalk() ? std::ranges::find_if(clips, &PlayedClip::IsWalk) : clips.end();
    if (walk != clips.end())  // who begins to run goes on with the same foot
        begun.time = walk->GetTime() / walk->clip->length * clip->length;
    else if (clip && clip->body && clip->isLoop && std::ranges::count(state->next, true, &StateChange::atEnd) == 0)
        begun.time = Chance::Number(0, clip->length);  // or all who sit at a table would chew together
    begun.called = begun.time;
    return clips.emplace_back(begun);
}

bool StatePlayer::PlayedClip::IsOver() const { return !clip || (!clip->isLoop && time >= clip->length - Rounding); }

float StatePlayer::PlayedClip::GetTime() const
{
    return static_cast<float>(clip->isLoop ? std::fmod(time, clip->length) : time);
}

const StatePlayer::PlayedClip& StatePlayer::GetMain() const
{
    return *std::ranges::max_element(clips, {}, &PlayedClip::wanted);
}

float StatePlayer::GetRounds() const
{
    const PlayedClip* const main = clips.empty() ? nullptr : &GetMain();
    return main && main->clip ? static_cast<float>(main->time / main->clip->length) : 0;
}

/// All that walk take their steps together, or feet would slide while one fades into the other.
void StatePlayer::UpdateSpeeds(float walkingSpeed)
{
    float stride = 0, weights = 0;
    for (const PlayedClip& played : clips)
        if (played.IsWalk())
        {
            // Without the small share, a walk that begins alone with weight 0 would get 0 steps
            // and stand still at first.
            const float share = std::max(Eased(played.weight), 0.001f);
            stride += share * played.clip->body->steps->stride;
            weights += share;
        }
    // Speed divided by the mean stride. Strides of 1 and 2 in equal shares at a walking speed of 3
    // give 2 cycles a second, so a clip of 0.8 s plays at 1.6.
    const float steps = weights > 0 ? std::max(walkingSpeed * weights / stride, SlowestSteps) : 0;
    const float factor = state && state->speedBy.index >= 0 ? parameters[state->speedBy.index] : 1;
    for (PlayedClip& played : clips)
        if (played.IsWalk())
            played.speed = steps * played.clip->length;
        else if (played.stateNumber == stateNumber && state)
            played.speed = std::max(state->speed * factor, 0.0f);
}

double StatePlayer::GetSecondsToEnd() const
{
    const PlayedClip& main = GetMain();
    if (main.IsOver() || main.speed <= 0)
        return std::numeric_limits<double>::infinity();
    const double length = main.clip->length;
    // A loop of 2 s at time 3 and speed 0.5 reaches its next end in 2 s. Rounding puts a time just
    // short of 4 into the next round, or the same end would be found again.
    const double rounds = main.clip->isLoop ? std::floor((main.time + Rounding) / length) : 0;
    return ((rounds + 1) * length - main.time) / main.speed;
}

void StatePlayer::Advance(float seconds, float walkingSpeed, SceneObject& animated, ClipNews& news)
{
    double left = seconds;
    // A clip that ended in an earlier frame still opens the changes at its end, but only if its
    // state is still the current one.
    bool isAtEnd = !clips.empty() && GetMain().stateNumber == stateNumber && GetMain().IsOver();
    do  // a long frame may see a clip end and the next one begin
    {
        ChangeState(isAtEnd);
        if (isChoiceOld)
            ChooseClips();
        UpdateSpeeds(walkingSpeed);
        const double toEnd = GetSecondsToEnd();
        isAtEnd = toEnd < left + 1e-6;
        const double step = isAtEnd ? toEnd : left;
        for (PlayedClip& played : clips)
            MoveOn(played, step, news);
        MoveFields(animated);  // before the next state, which may not know what the last one has opened
        left = std::max(left - step, 0.0);
    } while (isAtEnd);
    std::erase_if(clips, [](const PlayedClip& played) { return played.weight == 0 && played.wanted == 0; });
}

void StatePlayer::MoveOn(PlayedClip& played, double seconds, ClipNews& news) const
{
    // With a fade of 0.2 s, a step of 0.05 s moves a weight by at most 0.25. Without a fade it
    // gets there at once.
    const float change = fade > 0 ? static_cast<float>(seconds) / fade : 1;
    played.weight += std::clamp(played.wanted - played.weight, -change, change);
    if (!played.clip)
        return;
    const Clip& clip = *played.clip;
    const double before = played.time;
    const float start = played.GetTime();
    played.time = before + seconds * played.speed;
    if (!clip.isLoop)
        played.time = std::min<double>(played.time, clip.length);

    // Moved on before the return below, so a clip that is wanted again later does not catch up on
    // the calls it missed.
    const double from = std::exchange(played.called, played.time + Rounding);
    if (played.wanted == 0)
        return;
    // In a 1 s loop with a call at 0.9, going from 0.8 to 2.0 makes it at 0.9 and at 1.9.
    for (double round = clip.isLoop ? std::floor(from / clip.length) : 0; round * clip.length <= played.called; ++round)
    {
        for (const ClipCall& call : clip.calls)
            if (const double at = call.at + round * clip.length; at > from && at <= played.called)
                news.calls.push_back(&call);
        if (clip.calls.empty() || !clip.isLoop)
            break;
    }
    // Compared by address, so played has to be an element of clips and not a copy.
    if (clip.body && &played == &GetMain())
        for (std::string& moment : clip.body->MomentsBetween(start, start + static_cast<float>(played.time - before)))
            news.moments.push_back(std::move(moment));
}

void StatePlayer::MoveFields(SceneObject& animated)
{
    float total = 0;
    for (PlayedClip& played : clips)
    {
        const float share = Eased(played.weight);
        // The total so far makes this a running mix: shares of 0.25 and 0.75 are applied with 1
        // and then 0.75. Clips that are nothing or at rest count too, so they hold back those
        // after them.
        total += share;
        if (!played.clip || played.isResting || share == 0)
            continue;
        if (std::exchange(played.isNew, false))
            played.clip->Check(animated);
        const float loopLength = played.clip->isLoop ? played.clip->length : 0;
        for (const FieldTrack& track : played.clip->tracks)
            track.Apply(animated, played.GetTime(), loopLength, share / total, played.wanted > 0);
        played.isResting = played.weight == 1 && played.IsOver();
    }
}

static bool DoesMove(BodyShare share, Channel channel)
{
    const bool isUpper = channel >= Channel::Body && channel <= Channel::ForeLeft;
    return share == BodyShare::WholeBody || (share == BodyShare::UpperBody && isUpper);
}

void StatePlayer::MoveBody(Pose& pose, std::string& face) const
{
    Pose own;
    float total = 0, moving = 0;
    for (const PlayedClip& played : clips)
    {
        const float share = Eased(played.weight);
        total += share;
        if (!played.clip || !played.clip->body || share == 0)
            continue;
        moving += share;
        const Pose next = played.clip->body->PoseAt(played.GetTime());
        own = moving == share ? next : Blend(own, next, share / moving);
    }
    // Whatever has no body clip leaves the given pose its part: a body share of 0.25 beside 0.75
    // of nothing moves it by a quarter.
    const float strength = moving > 0 ? moving / total : 0;
    if (strength == 0)
        return;
    for (std::size_t i = 0; i < pose.values.size(); ++i)
        if (DoesMove(machine->moves, static_cast<Channel>(i)))
            pose.values[i] = glm::mix(pose.values[i], own.values[i], strength);

    // There is a clip here, since strength was not 0. The face is not mixed, and an empty one
    // leaves the given face as it is.
    const PlayedClip& main = GetMain();
    const std::string* const made = main.clip && main.clip->body ? &main.clip->body->FaceAt(main.GetTime()) : nullptr;
    if (made && !made->empty())
        face = *made;
}
