/*
 * Hands the save to the managers of a scene once the file has been read, then holds the player's
 * money, saves at intervals and chooses the music. OnFrame waits for that moment, and
 * isFinishLoading marks it: from then on a change of money also saves, and WaitUntilInitialize
 * calls its operation at once. Each currency has its own amount, remainder, event, sprite, colour
 * and threshold, which Choose picks by type. overrideBGM keeps the changes of day and night from
 * replacing other music until ReturnToSceneBGM.
 */
#include "game/core/GameManager.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/Deed.h"
#include "game/core/Undisturbed.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/SaveOrders.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/notify/PopupTextManager.h"

#include <cmath>

DESCRIBE(GameManager)
{
    FIELDS(OnLpChange, OnCrystalChange, OnTicketChange, moneyLpSprite, moneyCrystalSprite, moneyTicketSprite,
           moneyLpColor, moneyCrystalColor, moneyTicketColor, muchLp, muchCrystal, muchTicket, littleLp,
           sceneBGMDayList, sceneBGMNightList, autoSaveDelay);
    OPERATION(PlayInPlaceOfSceneBGM);
    OPERATION(ReturnToSceneBGM);
}
DESCRIBE(SceneBGM) { FIELDS(sceneName, bgmAudioID); }

/// The one that belongs to the currency.
template <class T> static T& Choose(CurrencyType type, T& lp, T& crystal, T& ticket)
{
    // Whatever is neither Lp nor Crystal gets the ticket's, so a further currency needs a branch
    // here.
    return type == CurrencyType::Lp ? lp : type == CurrencyType::Crystal ? crystal : ticket;
}

void GameManager::OnStarted() { OfflineDataManager::Instance(); }  // which reads the save now, if it is the first scene

/// In the first frame: by then everybody has started, and the player never sees the scene as it was before.
void GameManager::LoadSavedStateIntoScene()
{
    // GetLoadOrder decides who reads first; where find() gives null, the place is passed over.
    for (const auto& place : GetLoadOrder())
        if (ReadsSave* const manager = place.find())
            OfflineDataManager::Instance()->GiveTo(*manager);
    // Set after the managers have read, or SetCurrency in ReadSave would save a scene that is only
    // half loaded. Set before the event, so that a listener who calls WaitUntilInitialize is
    // served at once.
    isFinishLoading = true;
    if (DayNightManager::HasInstance())
        FollowClockWithMusic();
    initialized.Raise();
    Deeds::done.Raise(Deed::Visit, World::GetSceneName());
}

void GameManager::ReadSave(OfflineDataManager& save)
{
    // SetCurrency, not a plain assignment: listeners hear of the loaded amounts, and old
    // remainders are dropped.
    SetCurrency(CurrencyType::Lp, save.money);
    SetCurrency(CurrencyType::Crystal, save.moneyMp);
    SetCurrency(CurrencyType::Ticket, save.moneyTicket);
}

void GameManager::WriteSave(OfflineDataManager& save) const
{
    // Only the visible amounts are saved; the remainders begin at 0 again after loading.
    save.money = moneyLp;
    save.moneyMp = moneyCrsytal;
    save.moneyTicket = moneyTicket;
}

void GameManager::FollowClockWithMusic()
{
    AudioManager::Instance()->ResumeBGM();
    PlaySceneBGM();
    DayNightManager::Instance()->OnDayStartEvent.Add(this, &GameManager::PlaySceneBGM);
    DayNightManager::Instance()->OnNightStartEvent.Add(this, &GameManager::PlaySceneBGM);
}

void GameManager::PlaySceneBGM()
{
    // The events of day and night lead straight here, so this is where other music is protected
    // from them.
    if (overrideBGM || !DayNightManager::HasInstance())
        return;
    // The first entry with the name of the scene wins; if there is none, the music is left as it
    // is.
    for (const SceneBGM& music : DayNightManager::IsDay() ? sceneBGMDayList : sceneBGMNightList)
        if (music.sceneName.name == World::GetSceneName())
            return AudioManager::Instance()->PlayBGM(music.bgmAudioID);
}

void GameManager::PlayInPlaceOfSceneBGM(const AudioID& music)
{
    // Raised before the new music starts, so that whoever played some earlier gives way first.
    OnOtherMusicOver.Raise();
    overrideBGM = true;
    AudioManager::Instance()->PlayBGM(music);
}

/// A fight keeps its music, whatever else ends meanwhile.
void GameManager::ReturnToSceneBGM()
{
    if (Undisturbed::IsAnyOn())
        return;
    OnOtherMusicOver.Raise();
    // Has to be cleared first, for PlaySceneBGM returns at once while it is set.
    overrideBGM = false;
    PlaySceneBGM();
}

void GameManager::OnFrame()
{
    // Happens once for each manager, as LoadSavedStateIntoScene sets isFinishLoading.
    if (!isFinishLoading && OfflineDataManager::Instance()->hasFinishedLoadSaveFile)
        LoadSavedStateIntoScene();

    constexpr float quietSaveDelay = 5;  // money is saved at once, but not what she moves
    autoSaveTimer += Time::Delta();
    quietSaveTimer += Time::Delta();
    // If both are due, the save with the icon goes first; the quiet timer is not reset by it and
    // has its turn in a later frame.
    if (autoSaveTimer > autoSaveDelay)
    {
        ResetAutoSaveTimer();
        OfflineDataManager::Instance()->SaveAllData({.showIcon = true});
    }
    else if (quietSaveTimer > quietSaveDelay)
    {
        quietSaveTimer = 0;
        OfflineDataManager::Instance()->SaveAllData();
    }
}

float GameManager::GetCurrency(CurrencyType type) const { return Choose(type, moneyLp, moneyCrsytal, moneyTicket); }

void GameManager::SetCurrency(CurrencyType type, float amount)
{
    Choose(type, moneyLp, moneyCrsytal, moneyTicket) = amount;
    // An amount that is set outright owes nothing, so AddCurrency has to read the remainder before
    // this and write it afterwards.
    Choose(type, restLp, restCrystal, restTicket) = 0;
    Choose(type, OnLpChange, OnCrystalChange, OnTicketChange).Raise(amount);
    if (isFinishLoading)
        OfflineDataManager::Instance()->SaveAllData();
}

/// Whole money, as the player sees it: who reads 100 can pay 100. From 16,777,216 on it grows in steps; what is less
/// than one waits for the next gain.
void GameManager::AddCurrency(CurrencyType type, float amount, bool notify)
{
    double& rest = Choose(type, restLp, restCrystal, restTicket);
    // The sum is made in double, which still counts single units where float no longer does. At
    // 16,777,216 a gain of 1 gives 16,777,217, which float cannot hold: the amount stays and rest
    // becomes 1. The next gain of 1 gives 16,777,218, which fits, and rest is 0 again.
    const double exact = std::round(GetCurrency(type) + rest + amount);
    SetCurrency(type, static_cast<float>(exact));
    // Measured against what was really stored, and only now, since SetCurrency has just set it to
    // 0.
    rest = exact - GetCurrency(type);
    if (notify && amount > 0)
        NotifyGain(type, amount);
}

void GameManager::NotifyGain(CurrencyType type, float amount) const
{
    PopupTextManager::Instance()->TellGain(
        "popup-obtain-money", {.kind = type == CurrencyType::Lp ? NotifyKind::LP : NotifyKind::Crystal,
                               .icon = GetSpriteCurrency(type),
                               .substituteText = {{"{money}", GetFormattedCurrency(type, amount, /*withUnit*/ true)}}});
}

std::string GameManager::GetPriceTag(CurrencyType type, float amount) const
{
    return GetSpriteCurrency(type) + ' ' + CurrencyFormat::FormatNumber(amount);
}

std::string GameManager::GetFormattedCurrency(CurrencyType type, float amount, bool withUnit) const
{
    const std::string number = CurrencyFormat::FormatNumber(amount);
    if (!withUnit)
        return number;
    if (type == CurrencyType::Ticket)
        return CurrencyFormat::AddUnit(number, "general-ticket");
    return CurrencyFormat::FormatCurrency(amount, type, /*abbreviate*/ false);
}

const std::string& GameManager::GetSpriteCurrency(CurrencyType type) const
{
    return Choose(type, moneyLpSprite, moneyCrystalSprite, moneyTicketSprite);
}

const Color& GameManager::GetCurrencyColor(CurrencyType type) const
{
    return Choose(type, moneyLpColor, moneyCrystalColor, moneyTicketColor);
}

bool GameManager::IsMuch(CurrencyType type, float amount) const
{
    // An amount equal to the threshold is already much.
    return amount >= Choose(type, muchLp, muchCrystal, muchTicket);
}
