/*
 * Reads a state machine from data and turns the names in it into indices and pointers. While its
 * fields are read, the machine is the home of the description, and the static Describe functions
 * look names up there. Conditions keep an index into a list of values that is ordered as
 * FindParameter counts: first the parameters, then the triggers.
 */
#include "engine/animation/AnimatorMachine.h"

#include "engine/data/Describe.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <iterator>
#include <sstream>

// All that names something of its state machine is read while that is the home of the data.
static AnimatorMachine& MachineOf(const Description& description)
{
    return *static_cast<AnimatorMachine*>(description.home);
}

static ParameterPlace FindParameter(Description& description, const std::string& name)
{
    const int index = MachineOf(description).FindParameter(name);
    if (index < 0)
        description.ReportFault("finds no parameter \"" + name + '"');
    // An unknown name is reported and leaves index -1, which StateCondition::Holds checks for.
    return {index};
}

static void Describe(Description& description, ParameterPlace& parameter)
{
    std::string name;
    description.Visit(name);
    parameter = FindParameter(description, name);
}

static void Describe(Description& description, StateCondition& condition)
{
    std::string text;
    description.Visit(text);
    std::istringstream stream(text);
    // Words are split at blanks, so "MoveState>0.5" is a single word and is looked up as a
    // parameter of that name.
    const std::vector<std::string> words{std::istream_iterator<std::string>(stream), {}};

    const bool isNegated = words.size() == 2 && words[0] == "not";
    const bool isComparison = words.size() == 3 && (words[1] == "<" || words[1] == ">" || words[1] == "=");
    const char* const end = isComparison ? words[2].data() + words[2].size() : nullptr;
    // The number must fill the whole word: "0.5x" stops before the end and is refused.
    const bool isRead = isComparison ? std::from_chars(words[2].data(), end, condition.value).ptr == end
                                     : isNegated || words.size() == 1;
    if (!isRead)
        return description.ReportFault("must be like \"hit\", \"not talking\" or \"MoveState > 0.5\"");
    condition.parameter = FindParameter(description, words[isNegated ? 1 : 0]);
    // Without a comparison the value stays 0, so "hit" means other than 0 and "not talking" means
    // equal to 0.
    condition.sign = isComparison ? words[1][0] : isNegated ? '=' : '!';
}

bool StateCondition::Holds(const std::vector<float>& parameters) const
{
    // A condition on an unknown parameter does not hold, not even a negated one.
    if (parameter.index < 0)
        return false;
    const float now = parameters[parameter.index];
    if (sign == '<' || sign == '>')
        return sign == '<' ? now < value : now > value;
    // Values closer than 0.001 count as equal. For "hit" with 1 against 0, near is false and the
    // sign is not '=', so both sides agree and it holds.
    return (std::abs(now - value) < 0.001f) == (sign == '=');
}

/// A clip by its name.
static void Describe(Description& description, const Clip*& clip)
{
    std::string name;
    description.Visit(name);
    clip = MachineOf(description).FindClip(name);
    // An empty name means no clip and is no fault.
    if (!clip && !name.empty())
        description.ReportFault("finds no clip \"" + name + '"');
}

static void Describe(Description& description, ClipChoice& play)
{
    if (description.IsText())
        return Describe(description, play.clip);
    const auto describe = [](Description& description, void* value)
    {
        auto& play = *static_cast<ClipChoice*>(value);
        description.VisitField("by", &play.by, DescribeAs<ParameterPlace>);
        description.VisitField("of", &play.of, DescribeAs<std::vector<ClipOption>>);
        // In order of `at` whatever the order in the data; options with the same `at` keep theirs.
        std::ranges::stable_sort(play.of, {}, &ClipOption::at);
    };
    description.VisitRecord(&play, describe);
}

/// Another state of the same machine, which may come later in the file.
static void Describe(Description& description, const AnimatorState*& state)
{
    const auto read = [](Description& description, void* value)
    {
        std::string name;
        description.Visit(name);
        // The pointer leads into this vector, so states must not be added, removed or reordered
        // once it is set.
        const std::vector<AnimatorState>& states = MachineOf(description).states;
        const auto found = std::ranges::find(states, name, &AnimatorState::name);
        if (found == states.end())
            return description.ReportFault("finds no state \"" + name + '"');
        *static_cast<const AnimatorState**>(value) = &*found;
    };
    description.VisitReference(&state, {read, nullptr});  // a state machine is never copied
}

DESCRIBE(ClipOption) { FIELDS(at, play); }
DESCRIBE(StateChange) { FIELDS(to, when, atEnd, fade); }
DESCRIBE(AnimatorState) { FIELDS(name, play, speed, speedBy, next); }

DESCRIBE(AnimatorMachine)
{
    // The old home is put back afterwards, for whoever is reading around this machine.
    Entity* const outer = std::exchange(description.home, this);
    // Parameters, triggers and clips come before states and fromAny, because conditions and plays
    // look them up as they are read.
    FIELDS(parameters, triggers, clips, moves, states, fromAny);
    description.home = outer;
    if (states.empty())
        description.ReportFault("needs states");
}

const Clip* AnimatorMachine::FindClip(const std::string& name) const
{
    // A clip of the machine's own hides a body clip of the same name.
    if (const auto own = clips.find(name); own != clips.end())
        return &own->second;
    const auto known = Looks::BodyClips().find(name);
    return known != Looks::BodyClips().end() ? &known->second : nullptr;
}

int AnimatorMachine::FindParameter(const std::string& name) const
{
    // The map is sorted by name: with parameters "MoveState" and "talking" and a trigger "hit",
    // the indices are 0, 1 and 2. Adding a parameter later would shift those already handed out. A
    // name in both lists means the parameter.
    if (const auto number = parameters.find(name); number != parameters.end())
        return static_cast<int>(std::distance(parameters.begin(), number));
    const auto trigger = std::ranges::find(triggers, name);
    return trigger != triggers.end() ? static_cast<int>(parameters.size() + (trigger - triggers.begin())) : -1;
}
