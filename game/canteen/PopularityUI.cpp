/*
 * Keeps the level, the earned rating and the bar in step with PopularityRankManager by listening
 * to its events, and sets off star and confetti for a new level. Without that manager nothing is
 * set up.
 */
#include "game/canteen/PopularityUI.h"

#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Bar.h"
#include "engine/ui/pieces/Label.h"
#include "game/core/PopularityRankManager.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/notify/PopupTextManager.h"

#include <cmath>
#include <fmt/format.h>

DESCRIBE(PopularityUI) { FIELDS(lvlText, ratingProgressText, ratingBar, maxLvel, star, confetti); }

void PopularityUI::OnStarted()
{
    if (!PopularityRankManager::HasInstance())
        return;
    // Drawn once right away, since the event tells only of later changes.
    RefreshDisplay();
    PopularityRankManager::Instance()->OnRatingChanged.Add(this, &PopularityUI::RefreshDisplay);
    const auto celebrateInTime = [this] {
        PopupTextManager::Instance()->WhenPlayerHasTime({this, &PopularityUI::CelebrateLevel});
    };
    PopularityRankManager::Instance()->OnLevelUp.Add(this, celebrateInTime);
}

void PopularityUI::RefreshDisplay()
{
    const PopularityRankManager& canteen = *PopularityRankManager::Instance();
    lvlText->SetText(fmt::format("Lvl {}", canteen.currPopularityLevel));
    // Rounded down, so 99.7 of 100 reads 99 and does not look complete; the bar uses the exact
    // value.
    const std::string earned = CurrencyFormat::FormatNumber(std::floor(canteen.currRatingThisLevel));
    ratingProgressText->SetText(earned + '/' + CurrencyFormat::FormatNumber(canteen.currRatingRequired));
    ratingBar->SetShare(canteen.currRatingThisLevel / static_cast<float>(canteen.currRatingRequired));
    maxLvel->SetActive(canteen.IsCurrRatingMaxed());
}

void PopularityUI::CelebrateLevel()
{
    star->SetTrigger("celebrate");
    // Placed in the camera's own space, 0.7 below it. Without an active camera the confetti plays
    // where it is.
    if (const Camera* eyes = Camera::GetActive())
        confetti->object->SetPosition(eyes->object->ToWorld({0, -0.7f, 1.8f}));
    confetti->Play();
}
