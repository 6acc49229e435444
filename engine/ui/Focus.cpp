#include "engine/ui/Focus.h"

#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Screens.h"
#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <limits>
#include <set>

using namespace glm;
using Rect = ScreenPainter::Rect;

namespace
{
Ref<Control> focus;
Ref<Control> pressed;               // by a key that is still down
std::vector<Ref<Control>> earlier;  // had it before, the last one last
Rect lastPlace{};                   // where the focus was seen, and in what
Ref<SceneObject> lastParent;

bool isTyping = false;
ivec2 heldWay{0};
double nextStep = 0;  // in real time, while a direction is held

struct Choice
{
    Control* control;
    Rect place;
};

/// Is nothing in front of it? For what a list has scrolled away the list counts.
bool IsUncovered(const Canvas& canvas, const ShownElement& shown)
{
    const vec2 middle = canvas.GetVisibleMiddle(shown);
    const SceneObject* below = shown.element->object;
    if (middle != canvas.GetPlace(shown).Middle())
        if (const auto* list = below->GetComponentInParents<ScrollView>())
            below = list->object;
    const SceneObject* const front = Screens::FindOnCanvases(middle);
    return front && front->IsPartOf(*below);
}

/// The pieces that can be used now, in the order of painting.
template <class Condition> std::vector<Choice> FindChoices(const Condition& isWanted)
{
    std::vector<Choice> choices;
    for (const Canvas* canvas : Screens::GetCanvases())
        for (const ShownElement& shown : canvas->GetShown())
        {
            Control* const control = shown.element ? shown.element->AsControl() : nullptr;
            const bool isPossible = control && control->IsRunning() && control->IsUsable();
            if (isPossible && isWanted(*canvas, *control) && IsUncovered(*canvas, shown))
                choices.push_back({control, canvas->GetPlace(shown)});
        }
    return choices;
}

bool CanHaveFocus(const Canvas& canvas, const Control& control) { return canvas.takesFocus && control.takesFocus; }

/// The one to which the way is shortest. A way below 0 leads nowhere.
template <class Way> Control* FindNearest(const std::vector<Choice>& choices, const Way& getWay)
{
    Control* nearest = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (const Choice& choice : choices)
        if (const float way = getWay(choice); way >= 0 && way < shortest)
        {
            nearest = choice.control;
            shortest = way;
        }
    return nearest;
}

/// Of the topmost screen.
Control* FindFirst(std::vector<Choice> choices)
{
    const Canvas* const topmost = choices.back().control->GetCanvas();
    std::erase_if(choices, [&](const Choice& choice) { return choice.control->GetCanvas() != topmost; });
    const auto first = std::ranges::find_if(choices, [](const Choice& choice) { return choice.control->isFirstFocus; });
    return (first != choices.end() ? first : choices.begin())->control;
}

/// When the focus has lost its piece: the neighbour of one that is gone, else the last one that can be reached again,
/// else where the topmost screen begins.
Control* FindNew()
{
    const std::vector<Choice> choices = FindChoices(CanHaveFocus);
    if (choices.empty())
        return nullptr;
    const auto wayToNeighbour = [](const Choice& choice)
    {
        const bool isNeighbour = choice.control->object->IsPartOf(*lastParent);
        return isNeighbour ? distance(choice.place.Middle(), lastPlace.Middle()) : -1;
    };
    const bool isGone = !focus || !focus->IsRunning();
    if (Control* neighbour = isGone && lastParent ? FindNearest(choices, wayToNeighbour) : nullptr)
        return neighbour;
    for (auto last = earlier.rbegin(); last != earlier.rend(); ++last)
        if (std::ranges::count(choices, last->Get(), &Choice::control) > 0)
            return last->Get();
    return FindFirst(choices);
}

/// The way from one piece to another in that direction; below 0 if it lies elsewhere.
float WayTo(const Rect& from, const Rect& to, ivec2 direction)
{
    const int along = direction.x != 0 ? 0 : 1, aside = 1 - along;
    const vec2 fromLow(from.x, from.y), fromHigh = fromLow + vec2(from.width, from.height);
    const vec2 toLow(to.x, to.y), toHigh = toLow + vec2(to.width, to.height);
    const vec2 between = to.Middle() - from.Middle();
    if (between[along] * direction[along] < 1)
        return -1;

    // A card and the buttons on it reach each other; others must lie next to each other.
    const bool isInside = (all(greaterThanEqual(toLow, fromLow)) && all(lessThanEqual(toHigh, fromHigh)))
                          || (all(greaterThanEqual(fromLow, toLow)) && all(lessThanEqual(fromHigh, toHigh)));
    const float gap = direction[along] > 0 ? toLow[along] - fromHigh[along] : fromLow[along] - toHigh[along];
    const float narrower = std::min(toHigh[along] - toLow[along], fromHigh[along] - fromLow[along]);
    if (!isInside && gap < -narrower / 2)
        return -1;
    const float detour = std::max({toLow[aside] - fromHigh[aside], fromLow[aside] - toHigh[aside], 0.0f});
    return std::max(gap, 0.0f) + 3 * detour + 0.1f * abs(between[aside]);
}

/// The direction in which to go now. One that is held repeats.
ivec2 ReadStep()
{
    constexpr float farEnough = 0.5f, beforeRepeating = 0.4f, betweenSteps = 0.12f;
    const vec2 direction = Input::GetDirection("Navigate");
    const int axis = abs(direction.x) > abs(direction.y) ? 0 : 1;
    ivec2 way(0);
    if (abs(direction[axis]) > farEnough)
        way[axis] = (direction[axis] > 0) == (axis == 0) ? 1 : -1;  // y points down on canvases

    const bool isNew = way != heldWay;
    heldWay = way;
    if (way == ivec2(0) || (!isNew && Time::RealNow() < nextStep))
        return ivec2(0);
    nextStep = Time::RealNow() + (isNew ? beforeRepeating : betweenSteps);
    return way;
}

/// The topmost piece of each action acts on it.
void UseActions()
{
    const std::vector<Choice> asked =
        FindChoices([](const Canvas&, const Control& control) { return control.IsAskedFor(); });
    std::set<std::string> done;
    for (auto choice = asked.rbegin(); choice != asked.rend(); ++choice)
    {
        Control& control = *choice->control;
        const bool isStillAsked = control.IsRunning() && control.IsUsable() && control.IsAskedFor();
        if (!isStillAsked || !done.insert(control.action).second)
            continue;
        if (!control.action.empty())
            Input::UseUp(control.action);
        control.Press();
        control.Use();
    }
}
}  // namespace

Control* Focus::Get() { return focus.Get(); }

void Focus::Set(Control* control)
{
    const Canvas* const canvas = control->GetCanvas();
    if (control == focus.Get() || (focus && focus->HoldsFocus()) || !canvas || !CanHaveFocus(*canvas, *control))
        return;
    std::erase(earlier, Ref(control));
    if (focus)
        earlier.push_back(focus);
    focus = control;
    lastParent = nullptr;  // it has not been seen yet
}

void Focus::Keep()
{
    std::erase_if(earlier, [](const Ref<Control>& control) { return !control || !control->IsRunning(); });
    const auto isFocus = [](const Canvas& canvas, const Control& control)
    { return &control == focus.Get() && CanHaveFocus(canvas, control); };
    std::vector<Choice> now = FindChoices(isFocus);
    if (now.empty())
    {
        Control* const found = FindNew();
        if (focus && focus->IsRunning())
            earlier.push_back(focus);
        focus = found;
        nextStep = std::numeric_limits<double>::max();  // a key that is still held was meant for something else
        now = FindChoices(isFocus);
    }
    if (!now.empty())
    {
        lastPlace = now.front().place;
        lastParent = focus->object->GetParent();
    }
}

void Focus::Go(ivec2 direction)
{
    const auto getWay = [&](const Choice& choice) { return WayTo(lastPlace, choice.place, direction); };
    if (Control* nearest = FindNearest(FindChoices(CanHaveFocus), getWay))
    {
        Set(nearest);
        ScrollView::Reveal(*nearest);
    }
}

bool Focus::IsPressing(const Control& control) { return pressed.Get() == &control; }

void Focus::TakeKeys()
{
    const bool takesText = focus && focus->TakesText();
    if (std::exchange(isTyping, takesText) != takesText)
        Input::SetTyping(takesText);
    if (takesText)
        for (const std::string& letterOrKey : Input::GetTyped())
            focus->Type(letterOrKey);

    const ivec2 way = ReadStep();
    if (const std::string press = Input::GetPressedControl(); !press.empty() && focus && focus->TakePress(press))
    {
        nextStep = std::numeric_limits<double>::max();  // of a direction that is still held
        return;
    }
    if (way != ivec2(0) && focus && !focus->TakeStep(way))
        Go(way);
    if (Input::WasPressedThisFrame("Submit") && focus)
    {
        Input::UseUp("Submit");
        pressed = focus;
        focus->Press();
    }
    if (Input::WasReleasedThisFrame("Submit") && pressed)
        if (const Ref<Control> released = std::exchange(pressed, nullptr); released == focus && released->IsUsable())
            released->Use();

    const bool isStep = focus && Input::WasPressedThisFrame("Navigate");  // and nothing else that its button can do
    const bool isHeld = focus && focus->HoldsFocus();
    if (!isHeld && !isStep)
        UseActions();
    if (isHeld && Input::WasPressedThisFrame("Cancel"))
    {
        Input::UseUp("Cancel");
        focus->Cancel();
    }
}

void Focus::Reset()
{
    focus = pressed = nullptr;
    earlier.clear();
    lastParent = nullptr;
    heldWay = ivec2(0);
    isTyping = false;
}
