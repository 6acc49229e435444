/*
 * Plays the cards in a routine that first waits until the player has time, then holds her and
 * hides the display. ShowOnly both changes the card and, past the last one, gives everything back.
 */
#include "game/quests/StoryCards.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/quests/dialogue/DialogueSceneInstance.h"
#include "game/quests/dialogue/StoryFade.h"

DESCRIBE(StoryCard) { FIELDS(card, seconds, sound); }
DESCRIBE(StoryCards)
{
    FIELDS(cards, music);
    OPERATION(Show);
}

void StoryCards::Show() { StartRoutine(ShowAll()); }

Routine StoryCards::ShowAll()
{
    co_await Until([] { return DialogueSceneInstance::HasPlayerTime(); });
    hold.Set(true);
    hidden.Set(true);
    if (!music.empty())
        GameManager::Instance()->PlayInPlaceOfSceneBGM(music);
    ShowOnly(0);
    // Runs one past the last index on purpose: with 3 cards ShowOnly gets 1, 2 and 3, and 3 ends
    // the show. Without cards, the call with 0 above has ended it already.
    for (int next = 1; next <= static_cast<int>(cards.size()); ++next)
    {
        co_await Seconds(cards[next - 1].seconds);
        ChangeInTheDark({this, [this, next] { ShowOnly(next); }});
    }
}

/// None when all are over.
void StoryCards::ShowOnly(int card)
{
    for (int each = 0; each < static_cast<int>(cards.size()); ++each)
        cards[each].card->SetActive(each == card);
    if (card < static_cast<int>(cards.size()))
        return AudioManager::Instance()->PlaySFX(cards[card].sound);
    hold.Set(false);
    hidden.Set(false);
    if (!music.empty())
        GameManager::Instance()->ReturnToSceneBGM();
}
