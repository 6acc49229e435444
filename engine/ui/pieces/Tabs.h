#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

class Button;

/// One of the buttons below it is chosen: a page, a kind, a sorting. They also answer to 1 to 9, and to the keys and
/// buttons that turn pages.
class Tabs : public Component
{
public:
    void Describe(Description& description) override;
    void OnStarted() override { Show(); }

    Event<int> OnChoose;

    int GetChosen() const { return chosen; }
    void Choose(int index);
    int IndexOf(const Button& button) const;
    bool IsAskedFor(const Button& button) const;

private:
    std::vector<Button*> FindButtons() const;
    void Show() const;

    int chosen = 0;
};
