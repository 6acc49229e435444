/*
 * Lets the player swap the controls of actions, names them for prompts and stores the changes as
 * JSON. Each binding is looked up by the control that data gave it, however often it has changed
 * since. Load puts everything back first and then sends each stored change through Change, which
 * checks it.
 */
#include "engine/input/Bindings.h"

#include "engine/base/Log.h"
#include "engine/data/Describe.h"
#include "engine/input/Action.h"
#include "engine/input/Controls.h"
#include "engine/input/Input.h"

#include <algorithm>

namespace
{
/// As players have it stored. The last two have always been empty.
struct SavedBinding
{
    std::string action;
    // The control that data gives; path is the one the player has instead.
    std::string id;
    std::string path;
    std::string interactions;
    std::string processors;

    void Describe(Description& description);
};

struct SavedBindings
{
    std::vector<SavedBinding> bindings;

    void Describe(Description& description);
};

DESCRIBE(SavedBinding) { FIELDS(action, id, path, interactions, processors); }
DESCRIBE(SavedBindings) { FIELDS(bindings); }
}  // namespace

std::vector<InputBinding> Bindings::GetAll(const std::string& action)
{
    std::vector<InputBinding> all;
    for (const Action::Binding& binding : GetAction(action).bindings)
        all.push_back({binding.given.control, binding.control});
    return all;
}

void Bindings::Change(const std::string& action, const std::string& original, const std::string& control)
{
    // GetAction would add an unknown action to the map, so this only looks.
    const auto found = GetActions().find(action);
    const bool isKnown = found != GetActions().end() && Controls::Exists(control);
    if (!isKnown || !found->second.Rebind(original, control))
        LogWarning("{} cannot have {} in place of {}, so it stays as it is", action, control, original);
}

void Bindings::RestoreAll()
{
    // Rebind changes bindings in place, so the loop over them stays valid. It also zeroes what is
    // held, even where no control was changed.
    for (auto& [name, action] : GetActions())
        for (const Action::Binding& binding : action.bindings)
            action.Rebind(binding.given.control, binding.given.control);
}

std::string Bindings::GetPrompt(const std::string& action)
{
    std::string prompt;
    std::vector<glm::vec2> ways;
    for (const Action::Binding& binding : GetAction(action).bindings)
    {
        if (Controls::GetDevice(binding.control) != Input::GetLastDevice())
            continue;
        // If W, A, S and D are followed by an arrow key with the way of W, the prompt ends as
        // "WASD".
        if (std::ranges::count(ways, binding.given.way))
            break;  // from here on they say the same again
        ways.push_back(binding.given.way);
        const std::string name = GetShortName(binding.control);
        // Single letters are joined, longer names get a space before them.
        prompt += prompt.empty() || name.size() == 1 ? name : ' ' + name;
    }
    return prompt;
}

std::string Bindings::GetShortName(const std::string& control) { return Controls::GetShortName(control); }

std::string Bindings::Save()
{
    SavedBindings saved;
    // Only differences are stored, so a new default in data still reaches players who left that
    // key alone.
    for (const auto& [name, action] : GetActions())
        for (const Action::Binding& binding : action.bindings)
            if (binding.control != binding.given.control)
                saved.bindings.push_back({name, binding.given.control, binding.control});
    return ToJson(saved);
}

void Bindings::Load(const std::string& json)
{
    RestoreAll();
    SavedBindings saved;
    // A misfit does not stop the loading; the log names just the first.
    if (const std::vector<std::string> misfits = FromStoredJson(saved, json); !misfits.empty())
        LogWarning("The changed keys are read without {}, which does not fit", misfits.front());
    for (const SavedBinding& binding : saved.bindings)
        Change(binding.action, binding.id, binding.path);
}
