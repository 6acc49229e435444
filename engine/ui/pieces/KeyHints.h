#pragma once
#include "engine/ui/Element.h"

/// What keys do, at the bottom of the screen that has the focus: first what the focused piece does, then what data
/// says. The hints follow the device that was used last; fingers need none.
class KeyHints : public Element
{
public:
    struct Hint
    {
        std::string action;           // its key is shown; if the device has none for it, these
        std::string key, gamepadKey;  // such as "1–3" and "LB RB"
        std::string meaning;

        void Describe(Description& description);
        std::string GetKey() const;  // on the device that was used last
    };

    KeyHints();
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

    std::vector<Hint> hints;
    std::string notNow;     // an action that would be refused: its hint is left out
    bool hasPlate = false;  // behind them, where the world goes on
};
