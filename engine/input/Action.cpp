/*
 * Makes one state per action out of what its controls do. Hold keeps the last value of each
 * matching binding, Move adds to what counts for this frame only, and both end in Update, which
 * sums them up and derives the flags. BeginFrame has to come before the input of a frame, since
 * the flags add up until it clears them. The actions lie in one map, which is read on first use.
 */
#include "engine/input/Action.h"

#include "engine/base/Log.h"
#include "engine/data/Describe.h"
#include "engine/input/Controls.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <optional>

void Describe(Description& description, BindingData& binding)
{
    if (description.IsText())
        description.Visit(binding.control);
    else
        description.VisitRecord(&binding,
                                [](Description& description, void* value)
                                {
                                    auto& binding = *static_cast<BindingData*>(value);
                                    DescribeFields(description, binding, "control, way, isStep", binding.control,
                                                   binding.way, binding.isStep);
                                });
    if (!Controls::Exists(binding.control))
        description.ReportFault("finds no key, button or stick \"" + binding.control + '"');
}

/// A stick keeps both its axes, turned to where the binding points.
static glm::vec2 Turn(glm::vec2 value, glm::vec2 way) { return value.x * way + value.y * glm::vec2(-way.y, way.x); }

Action::Action(const std::vector<BindingData>& given)
{
    // Rebind changes only the second of the two; the given control stays as the name by which the
    // binding is found.
    for (const BindingData& binding : given)
        bindings.push_back({binding, binding.control});
}

bool Action::IsPressedBy(glm::vec2 value) { return glm::length(value) >= 0.5f; }

void Action::BeginFrame()
{
    wasPressed = wasPerformed = wasReleased = false;
    tapped = glm::vec2(0);
    for (Binding& binding : bindings)
        binding.isNew = false;
    // Movement counts for one frame. Taking it away can end a press, so Update may set wasReleased
    // again after it was cleared above.
    if (moved == glm::vec2(0))
        return;
    moved = glm::vec2(0);
    Update();
}

void Action::Hold(const std::string& control, glm::vec2 value)
{
    for (Binding& binding : bindings)
        if (binding.control == control)
        {
            // Needs the old held value, so it stands before the assignment: 0.4 to 0.6 is a new
            // press, 0.6 to 1 is not.
            const bool isPressedAnew = IsPressedBy(value) && !IsPressedBy(binding.held);
            if (binding.isNew && value == glm::vec2(0) && !binding.given.isStep)
                tapped = Turn(binding.held, binding.given.way);
            binding.isNew |= isPressedAnew;
            binding.held = value;
            if (isPressedAnew)
            {
                // A key held since before the reset does not get here. Once another press ends the
                // reset, it counts again.
                isReset = false;
                wasPerformed = true;
                if (binding.given.isStep)
                    moved += binding.given.way;
            }
            Update();
        }
}

void Action::Move(const std::string& control, glm::vec2 way)
{
    for (const Binding& binding : bindings)
        if (binding.control == control)
        {
            moved += Turn(way, binding.given.way);
            isReset = false;
            wasPerformed = true;
            Update();
        }
}

void Action::Reset()
{
    value = moved = tapped = glm::vec2(0);
    isPressed = wasPressed = wasPerformed = wasReleased = false;
    isReset = true;
}

bool Action::Rebind(const std::string& original, const std::string& control)
{
    for (Binding& binding : bindings)
        if (binding.given.control == original)
        {
            binding.control = control;
            // The release of the old control will no longer match this binding, so its value would
            // stay for good.
            binding.held = glm::vec2(0);
            Update();
            return true;
        }
    return false;
}

void Action::Update()
{
    if (isReset)
        return;
    glm::vec2 held(0);
    for (const Binding& binding : bindings)
        if (!binding.given.isStep)
            held += Turn(binding.held, binding.given.way);
    // Keys with the ways (1, 0) and (0, 1) held together give (0.71, 0.71), while a stick pushed
    // half-way keeps its value. Movement is added afterwards, so it may go beyond 1.
    value = held / std::max(glm::length(held), 1.0f) + moved;

    const bool wasPressedBefore = isPressed;
    isPressed = IsPressedBy(value);
    wasPressed |= isPressed && !wasPressedBefore;
    wasReleased |= !isPressed && wasPressedBefore;
}

std::map<std::string, Action> ReadActions(const std::string& file)
{
    std::map<std::string, std::vector<BindingData>> given;
    FromJson(given, TextOfFile(file), file);
    return {given.begin(), given.end()};
}

static std::optional<std::map<std::string, Action>> actions;

std::map<std::string, Action>& GetActions()
{
    if (!actions)
        actions = ReadActions("data/input.json");
    return *actions;
}

void ForgetActions() { actions.reset(); }

Action& GetAction(const std::string& name)
{
    // The unknown action is added without bindings, so the next call finds it and does not warn.
    const auto [found, isNew] = GetActions().try_emplace(name);
    if (isNew)
        LogWarning("data/input.json has no action {}", name);
    return found->second;
}
