#pragma once
#include "engine/scene/Scene.h"
#include "game/ui/localisation/TextID.h"

class Button;
class CaseConfig;
class CaseOpeningVisualController;
class ClaimPanel;
class Element;
class LanguageText;
struct ItemPrice;
struct LootboxPrize;

/// Sells surprise boxes of one kind, and lets the player hold her breath until she sees what is in them. By then it is
/// hers already.
class LootboxController : public Component
{
public:
    void Describe(Description& description) override;

    void SetUpCase(const CaseConfig& config);
    void TryBuy(int count);  // if she can and wants to

    // For whoever gives one away.
    static bool HaveRoom(const CaseConfig& config, int count);  // if not, she is told
    void TrySpin();                                             // a free one

protected:
    void OnEnabled() override;

private:
    ItemPrice GetPrice(int count) const;
    void PerformSpins(int count, const ItemPrice& price);
    Routine ShowPrizes(std::vector<LootboxPrize> prizes);
    void SetSpinning(bool isSpinning);
    void ShowOffer();

    const CaseConfig* caseConfig = nullptr;
    Ref<CaseOpeningVisualController> visualController;
    Ref<ClaimPanel> claimPanel;
    Ref<Element> screen;
    std::vector<Ref<SceneObject>> shownWhileIdle, shownWhileSpinning;
    Ref<Button> buyOne, buyTen;
    Ref<LanguageText> caseName, tipsText;
    float delayShowWinDuration = 0;  // seconds between the end of the reel and the box
    std::vector<TextID> achievements;
};
