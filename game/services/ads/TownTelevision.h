#pragma once
#include "engine/audio/AudioSource.h"
#include "game/services/ads/AdvertisingService.h"
#include "game/ui/popups/PopUpWindow.h"

class Image;
class LanguageText;
class TownFilm;
struct FilmLine;

/// Shows the commercials that the town has made itself, with one camera and no money. The game stands still meanwhile.
class TownTelevision : public PopUpWindow, public AdvertisingService
{
public:
    void Describe(Description& description) override;

    bool IsRewardedReady() const override;
    void ShowRewarded(const Callback<bool>& onClosed) override;
    void Leave();  // which pays nothing

    // The town interrupts nobody.
    bool IsInterstitialReady() const override { return false; }
    void ShowInterstitial(const Callback<>& onClosed) override { onClosed(); }
    bool IsAppOpenReady() const override { return false; }
    void ShowAppOpen() override {}

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    const TownFilm& GetFilm() const;
    int GetPart() const;
    void Begin();
    void ShowLine(const FilmLine& line);
    void Babble(const FilmLine& line);
    void End(bool isSeen);
    void ClearStage();

    std::vector<const SceneObject*> films;  // shown one after the other
    Ref<SceneObject> stage;
    Ref<Image> picture, soup;
    Ref<LanguageText> words;
    Ref<AudioSource> music;

    bool isOn = false;
    Callback<bool> onClosed;  // of who waits for the end
    int number = 0;           // of this film, counting all that were ever shown
    Ref<SceneObject> set;     // of the film that runs
    float time = 0;           // since it began
    const FilmLine* line = nullptr;
    int syllables = 0;  // of the line, that have been said
    double readyAt = 0;
};
