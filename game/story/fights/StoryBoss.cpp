/*
 * Drives a boss by one routine at a time: OnEnabled resets him and begins Fight, and Begin puts
 * another in its place. Punches take health and end in OnHurt or Die. With a partner still
 * standing, Die leads to GetUpAgain and back to Fight, otherwise to OnBossDead. His own blows go
 * through TakeMoney, priced by the balance noted in OnEnabled. While isDown holds, neither punches
 * nor blows count; canTakeDmg stops punches only.
 */
#include "game/story/fights/StoryBoss.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "engine/ui/pieces/Bar.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/Saying.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>
#include <cmath>

DESCRIBE(StoryBoss)
{
    FIELDS(maxHealth, healthBar, shield, battleCry, dmgFromPlayer, hitMoneyCostFixed, hitMoneyAdditionalCostPercent,
           partner, deadTimeToStartRegen, deadRegenDur, onPunched, onPlayerHit, OnBossDead);
}

void StoryBoss::OnCreated()
{
    agent = object->GetComponent<NavAgent>();
    animator = object->GetComponent<Animator>();
    agent->avoidancePriority = Chance::Whole(0, 99);
    animator->momentReached.Add(this, &StoryBoss::Announce);
}

/// Each blow and each throw.
void StoryBoss::Announce(const std::string& moment)
{
    if (moment == "windup")
        Saying::Show(*object, "❗", /*seconds*/ 0.5f);
}

static void ShowDown(Animator& animator, bool isDown)
{
    for (const char* const parameter : {"dead", "isDead"})  // as the one or the other machine has it
        animator.Set(parameter, isDown);
}

void StoryBoss::OnEnabled()
{
    lpSnapshot = GameManager::Instance()->GetCurrency(CurrencyType::Lp);
    isDown = false;
    hitsInPlace = 0;
    // From zero, Heal fills him up and sets the bar in the same step.
    currHealth = 0;
    Heal(maxHealth);
    ShowDown(*animator, false);
    SetUntouchable(false);
    // Comes last, so that the new routine finds everything reset.
    Begin(Fight());
}

void StoryBoss::Begin(Routine next)
{
    // Two routines would both steer the agent and the animator. GetUpAgain calls this from within
    // the routine that is stopped here, so it has to be its last step.
    if (doing)
        doing->Stop();
    doing = StartRoutine(std::move(next));
}

void StoryBoss::SetUntouchable(bool isNow)
{
    canTakeDmg = !isNow;
    if (shield)
        shield->SetActive(isNow);
}

void StoryBoss::Cry()
{
    if (!battleCry.empty())
        Saying::Shout(*object, LanguageLibraryManager::GetText(battleCry), /*seconds*/ 2.5f);
}

void StoryBoss::Heal(float health)
{
    // A negative amount is damage. Only the upper end is capped here; Punched checks for zero.
    currHealth = std::min(currHealth + health, maxHealth);
    if (healthBar)
        healthBar->SetShare(currHealth / maxHealth);
}

bool StoryBoss::Punched(bool)
{
    // Even a punch that the shield stops shows that she is there, so IsPlayerAway starts counting
    // anew.
    hitsInPlace = 0;
    if (!canTakeDmg && !isDown)
        AudioManager::Instance()->PlaySFXAtPoint("Ch1BossDefend", object->GetPosition());
    if (!canTakeDmg || isDown)
        return false;
    onPunched.Raise();
    // With 100 health and 1.25 a punch he falls at the 80th; a weakness of 2.5 makes it 3.125 a
    // punch.
    Heal(-weakness * dmgFromPlayer);
    if (currHealth > 0)
        OnHurt();
    else
        Die();
    return true;
}

void StoryBoss::Die()
{
    isDown = true;
    agent->SetEnabled(false);
    ShowDown(*animator, true);
    OnDown();
    // Of two partners, the one who falls while the other is down raises OnBossDead. The first only
    // waits to get up again.
    if (partner && !partner->IsDown())
    {
        PopupTextManager::Instance()->Tell("boss-both", {.icon = "⏰"});
        return Begin(GetUpAgain());
    }
    if (doing)
        doing->Stop();
    OnBossDead.Raise();
}

Routine StoryBoss::GetUpAgain()
{
    co_await Seconds(deadTimeToStartRegen);
    // From here on his partner counts him as standing, though he still lies there and heals. The
    // shield now keeps punches off, as isDown did before.
    isDown = false;
    SetUntouchable(true);
    while (currHealth < maxHealth)
    {
        // From zero this takes deadRegenDur seconds: 100 health in 3 seconds is about 33 a second.
        Heal(maxHealth / deadRegenDur * Time::Delta());
        co_await NextFrame();
    }
    SetUntouchable(false);
    ShowDown(*animator, false);
    Begin(Fight());
}

glm::vec3 StoryBoss::GetPlayerPosition() { return PlayerScript::Instance()->object->GetPosition(); }

bool StoryBoss::IsPlayerWithin(float distance) const
{
    return PlayerScript::Instance()->GetDistanceTo(object->GetPosition()) <= distance;
}

void StoryBoss::FacePlayer() const { object->SetRotation(FacingAlong(GetPlayerPosition() - object->GetPosition())); }

/// Somebody may have called her to dinner.
bool StoryBoss::IsPlayerAway()
{
    constexpr float step = 0.3f;  // metres
    constexpr int patience = 30;  // hits
    // Measured from one hit to the next. The first hit after a step counts as 0, so if she neither
    // moves nor punches, the 32nd in that place is the first that costs nothing.
    const bool hasMoved = glm::distance(GetPlayerPosition(), lastHitPlace) > step;
    lastHitPlace = GetPlayerPosition();
    hitsInPlace = hasMoved ? 0 : hitsInPlace + 1;
    return hitsInPlace > patience;
}

/// Whoever has less loses nothing, nor does whoever is not there.
void StoryBoss::TakeMoney(float fixed, float additionalPercent, float noticeSeconds)
{
    if (isDown)  // his smoke may still hang about
        return;
    // Raised before the checks below, so listeners also hear of hits that cost her nothing.
    onPlayerHit.Raise();
    if (IsPlayerAway())
        return;
    GameManager& money = *GameManager::Instance();
    PopupTextManager& notices = *PopupTextManager::Instance();
    // The percentage is in hundredths: 20 fixed and 0.1 percent of 5000 make 25. As the balance is
    // the one from the start, the price does not shrink while she pays.
    const float price = std::floor(fixed + lpSnapshot * additionalPercent / 100);
    if (price > money.GetCurrency(CurrencyType::Lp))
        return notices.Tell("boss-hit-nothing", {.icon = "🕳️", .duration = noticeSeconds});
    money.AddCurrency(CurrencyType::Lp, -price);
    onMoneyDropped.Raise();
    const std::string told = money.GetFormattedCurrency(CurrencyType::Lp, price, /*withUnit*/ false);
    notices.Tell("boss-hit", {.icon = "💸", .duration = noticeSeconds, .substituteText = {{"{money}", told}}});
    AudioManager::Instance()->PlaySFX("buy-item");
}
