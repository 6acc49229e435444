/*
 * Shows a film on a stage as a rewarded commercial. ShowRewarded chooses the film and opens the
 * window, OnFrame waits for the tune and calls Begin, and from then on the clock in time drives
 * the words, the soup and the end. Seen or left, it goes through End, which answers whoever waits;
 * isOn keeps that to one answer.
 */
#include "game/services/ads/TownTelevision.h"

#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "engine/base/Chance.h"
#include "engine/platform/Preferences.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/ui/pieces/Image.h"
#include "game/services/ads/TownFilm.h"
#include "game/ui/localisation/LanguageText.h"

#include <algorithm>
#include <fmt/format.h>

DESCRIBE(TownTelevision)
{
    FIELDS(films, stage, picture, soup, words, music);
    OPERATION(Leave);
}

// A film that is running when its scene goes counts as left, so the caller still gets an answer.
void TownTelevision::OnCreated() { World::sceneUnloaded.Add(this, &TownTelevision::Leave); }

bool TownTelevision::IsRewardedReady() const { return !isOn && Time::RealNow() >= readyAt; }

void TownTelevision::ShowRewarded(const Callback<bool>& whoWaits)
{
    constexpr const char* FilmsShown = "FilmsShown";
    ClearStage();  // the last one may still fade
    isOn = true;
    onClosed = whoWaits;
    // The count lasts beyond a session, and a film that is left early counts too. A negative
    // number would spoil the index in GetFilm, hence the lower bound.
    number = std::max(Preferences::GetNumber(FilmsShown), 0);
    Preferences::SetNumber(FilmsShown, number + 1);
    soup->share = 1;
    words->SetText("");
    Audio::Prepare(GetFilm().tune);
    Open(/*lockInputAndPauseGame*/ true);
}

const TownFilm& TownTelevision::GetFilm() const { return *films[number % films.size()]->GetComponent<TownFilm>(); }

// Full rounds through the list choose the part. With 3 films, number 7 is film 1 in round 2; if
// that film has 2 parts, it shows part 0.
int TownTelevision::GetPart() const { return number / static_cast<int>(films.size()) % GetFilm().parts; }

/// The set moves while the game stands still.
void TownTelevision::Begin()
{
    set = World::Instantiate(*GetFilm().object, {.parent = stage.Get()});
    set->SetLayerOfAll(stage->layer);
    // Inactive ones are included, as they may be switched on later in the film.
    for (Animator* animator : set->GetComponentsInChildren<Animator>(/*alsoInactive*/ true))
        animator->isRealTime = true;
    for (Particles* particles : set->GetComponentsInChildren<Particles>(/*alsoInactive*/ true))
        particles->isRealTime = true;
    set->GetComponent<Animator>()->Set("part", static_cast<float>(GetPart()));
    picture->camera = set->GetComponentInChildren<Camera>();
    music->clip = GetFilm().tune;
    music->Play();
    time = 0;
    // Makes the first line count as new in ShowLine.
    line = nullptr;
}

void TownTelevision::OnFrame()
{
    PopUpWindow::OnFrame();
    if (!isOn)
        return;
    // The set is empty until Begin, so the clock stands still until the tune is ready.
    if (!set)  // an old television needs a moment
    {
        if (Audio::IsReady(GetFilm().tune))
            Begin();
        return;
    }
    time += Time::RealDelta();
    // Runs from 1 down to 0: after 2 of 8 seconds it is 0.75.
    soup->share = std::max(1 - time / TownFilm::Length, 0.0f);
    if (const FilmLine* const current = GetFilm().FindLine(time, GetPart()))
        ShowLine(*current);
    if (time >= TownFilm::Length)
        End(/*isSeen*/ true);
}

void TownTelevision::ShowLine(const FilmLine& current)
{
    // Lines stay in place within their film, so the same address means the same line, and its text
    // is set only once.
    if (std::exchange(line, &current) != &current)
    {
        words->SetStringIDText(current.textID);
        syllables = 0;
    }
    if (!current.voice.empty())
        Babble(current);
}

/// As many syllables as the words may have.
void TownTelevision::Babble(const FilmLine& current)
{
    constexpr float seconds = 0.1f;
    constexpr int lettersForSyllable = 5, kinds = 6;
    // One syllable is due every 0.1 seconds from the start of the line, the fourth at 0.3.
    const bool isDue = time - current.at >= seconds * static_cast<float>(syllables);
    // Five letters make a syllable: a text of 12 letters gets three, at counts 0, 5 and 10.
    if (!isDue || syllables * lettersForSyllable >= words->CountLetters())
        return;
    ++syllables;
    set->GetComponent<AudioSource>()->PlayOneShot(fmt::format("{} {}", current.voice, Chance::Whole(1, kinds + 1)));
}

/// Whoever has seen one has time for the next after a while; whoever has left can try again.
void TownTelevision::End(bool isSeen)
{
    constexpr double rest = 180;
    if (isSeen)
        readyAt = Time::RealNow() + rest;
    // Cleared before Close, because OnDisabled calls Leave, which would otherwise answer a second
    // time. The callback comes last, when the television is already off.
    isOn = false;
    Close();
    onClosed(isSeen);
}

void TownTelevision::Leave()
{
    if (isOn)
        End(/*isSeen*/ false);
}

/// When it has faded, or something else has switched it off in the middle.
void TownTelevision::OnDisabled()
{
    PopUpWindow::OnDisabled();
    ClearStage();
    // Does nothing after a regular end; if the window was switched off in the middle, this answers
    // with false.
    Leave();
}

void TownTelevision::ClearStage()
{
    if (set)
        World::Destroy(set.Get());
    // An empty set lets ClearStage be called twice, and tells OnFrame that the next film has yet
    // to begin.
    set = nullptr;
}
