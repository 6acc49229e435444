#pragma once
#include "engine/tween/Ease.h"
#include "game/shop/CaseSkinItem.h"
#include "game/ui/widgets/ComponentPool.h"

class CaseConfig;
class Element;

/// The reel with all that can be in a surprise box. It slows down and stops at what is in it.
class CaseOpeningVisualController : public Component
{
public:
    void Describe(Description& description) override;

    void PopulateTheCaseWithNewItems(const CaseConfig& config);
    void PlayCaseOpening(const RewardData& reward, float seconds);

private:
    float GetCellWidth() const;
    float GetCellStep() const;            // from one to the next
    float GetPositionOf(int cell) const;  // of the strip, when the middle of that cell lies below the pointer
    void MoveTo(float position);

    Ref<Element> outerStrip, innerStrip;  // the window, and what moves behind it
    const SceneObject* cellTemplate = nullptr;
    int startingFillerCount = 0;  // cards that pass before the first prize can come
    float maxLandingPadding = 1;  // how far from the edge of a card the reel stops at least
    EaseType ease = EaseType::easeOutCubic;

    ComponentPool<CaseSkinItem> spawnedCells;
    int padCount = 0;  // cards at each end, so that the window is always full
    int cellBelowPointer = 0;
};
