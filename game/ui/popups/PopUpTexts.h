#pragma once
#include "engine/scene/Scene.h"
#include "engine/ui/pieces/Label.h"

#include <deque>

/// Shows texts on its plate, one after the other.
class PopUpTexts : public Component
{
public:
    void Describe(Description& description) override;

    void Add(const std::string& text, float seconds, const Color& color);

private:
    struct Waiting
    {
        std::string text;
        float seconds;
        Color color;
    };
    void ShowFirst();

    Ref<Label> label;
    std::deque<Waiting> waiting;  // the first one is shown
};
