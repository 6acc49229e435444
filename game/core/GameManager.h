#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Managers.h"
#include "game/core/CurrencyType.h"
#include "game/core/EventTypes.h"
#include "game/save/SaveParts.h"

struct AudioID;

/// What is heard in one scene.
struct SceneBGM
{
    SceneName sceneName;
    std::string bgmAudioID;

    void Describe(Description& description);
};

/// Brings a scene to life with what the save holds, and keeps the player's money there.
class GameManager : public SceneInstance<GameManager>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    float GetCurrency(CurrencyType type) const;
    void SetCurrency(CurrencyType type, float amount);
    void AddCurrency(CurrencyType type, float amount, bool notify = false);  // the player of a gain
    void NotifyGain(CurrencyType type, float amount) const;
    FloatEvent OnLpChange, OnCrystalChange, OnTicketChange;  // told the new amount

    std::string GetFormattedCurrency(CurrencyType type, float amount, bool withUnit) const;
    std::string GetPriceTag(CurrencyType type, float amount) const;  // "🪙 12.500"
    const std::string& GetSpriteCurrency(CurrencyType type) const;
    const Color& GetCurrencyColor(CurrencyType type) const;
    bool IsMuch(CurrencyType type, float amount) const;  // so that spending it by a slip would hurt
    bool IsBroke() const { return moneyLp < littleLp; }  // then she cannot even buy food to sell

    bool isFinishLoading = false;  // all managers of the scene have their part of the save
    static bool HasSceneLoaded() { return HasInstance() && Instance()->isFinishLoading; }

    /// Calls the receiver's operation, or a lambda, once the scene has loaded: at once if it has already.
    template <class T, class Operation> static void WaitUntilInitialize(T* receiver, Operation operation)
    {
        if (!Instance()->isFinishLoading)
            Instance()->initialized.Add(receiver, operation);
        else if constexpr (std::is_invocable_v<Operation>)
            operation();
        else
            (receiver->*operation)();
    }

    void PlaySceneBGM();                               // that of the day or of the night
    void PlayInPlaceOfSceneBGM(const AudioID& music);  // until whoever wants it says that it is over
    void ReturnToSceneBGM();
    Event<> OnOtherMusicOver;  // what was played in place of it has to make way

    void ResetAutoSaveTimer() { autoSaveTimer = 0; }

    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    void LoadSavedStateIntoScene();
    void FollowClockWithMusic();

    bool overrideBGM = false;  // somebody plays other music

    float moneyLp = 0, moneyCrsytal = 0, moneyTicket = 0;
    double restLp = 0, restCrystal = 0, restTicket = 0;  // too little to be counted beside a fortune
    std::string moneyLpSprite, moneyCrystalSprite, moneyTicketSprite;
    Color moneyLpColor, moneyCrystalColor, moneyTicketColor;
    float muchLp = 0, muchCrystal = 0, muchTicket = 0;
    float littleLp = 0;

    std::vector<SceneBGM> sceneBGMDayList, sceneBGMNightList;

    float autoSaveDelay = 60;  // seconds of play, after which she sees that the game is saved
    float autoSaveTimer = 0, quietSaveTimer = 0;
    Event<> initialized;
};
