/*
 * Keeps a bar in step with the respect of pupils or teachers, as type says. It is set once at the
 * start and then follows the manager's event: a fall shows at once, while a rise waits until the
 * player has time for it.
 */
#include "game/canteen/UIRespect.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Bar.h"
#include "game/core/GameManager.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(UIRespect) { FIELDS(type, ratingBar, heart); }

void UIRespect::OnStarted()
{
    if (!RespectManager::HasInstance())
        return;
    RespectManager& respect = *RespectManager::Instance();
    // Respect is counted up to 100 and the bar up to 1, so 45 becomes 0.45.
    ratingBar->SetShare(respect.GetRespect(type) / 100);
    const bool isStudents = type == RespectType::Student;
    (isStudents ? respect.OnStudentRespectChanged : respect.OnTeacherRespectChanged).Add(this, &UIRespect::RefreshBar);
}

/// Visitors say thank you in a talk, which hides it all.
void UIRespect::RefreshBar(float respect)
{
    // Until the scene has loaded, a rise is set at once, too.
    if (GameManager::HasSceneLoaded() && respect / 100 > ratingBar->share)
        PopupTextManager::Instance()->WhenPlayerHasTime({this, [this] { Rise(); }});
    else
        ratingBar->SetShare(respect / 100);
}

void UIRespect::Rise()
{
    // The start is fixed, but the goal is read at each step, so a change on the way is still met.
    // From 0.4 towards a respect of 60, half the way gives 0.5.
    const auto riseTo = [this, before = ratingBar->share](float way)
    { ratingBar->SetShare(before + (RespectManager::Instance()->GetRespect(type) / 100 - before) * way); };
    Tweens::Run(this, {.seconds = 1, .ease = EaseType::easeOutSine}, riseTo);
    Tweens::Run(this, {.seconds = 0.25f, .ease = EaseType::easeOutSine, .times = 6, .isPingPong = true},
                [this](float way) { heart->SetLocalScale(glm::vec3(1 + way)); });
}
