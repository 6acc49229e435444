/*
 * Puts a text over a person's head and hides it again after some seconds. Show and Shout both end
 * in ShowOver and differ only in the seenUpTo they hand to the board. The saying is looked up by
 * name among the person's children, made if it is not found, and afterwards only switched on and
 * off.
 */
#include "game/npcs/Saying.h"

#include "engine/people/PersonView.h"
#include "engine/scene/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/pieces/Badge.h"
#include "game/ui/widgets/StaysInSight.h"

static SceneObject* MakeSaying(SceneObject& person)
{
    constexpr float overHead = 0.26f, animal = 0.3f;
    const auto* const view = person.GetComponent<PersonView>();
    SceneObject* const made = World::Instantiate(*World::GetTemplate("story/Saying"), {.parent = &person});
    // Somebody 1.6 tall gets it at 1.86. Without a PersonView the height counts as 0.3, which puts
    // it at 0.56.
    made->SetLocalPosition({0, (view ? view->GetLook().tall : animal) + overHead, 0});
    made->AddComponent<StaysInSight>();
    return made;
}

static void ShowOver(SceneObject& person, const std::string& text, float seconds, float seenUpTo)
{
    SceneObject* saying = person.FindChild("Saying");
    if (!saying)
        saying = MakeSaying(person);
    auto& words = *saying->GetComponentInChildren<Badge>(/*alsoInactive*/ true);
    auto& board = *saying->GetComponent<Canvas>();
    words.text = text;
    // Measures the words, so the new text has to be set before.
    board.size = words.GetContentSize(board.GetPainter(), 0);
    board.seenUpTo = seenUpTo;
    saying->SetActive(true);
    // Has to come before the new CallLater: a hiding still due from an earlier text would cut this
    // one short.
    Tweens::CancelAll(*saying);
    CallLater(saying, seconds, [saying] { saying->SetActive(false); });
}

void Saying::Show(SceneObject& person, const std::string& text, float seconds) { ShowOver(person, text, seconds, 0); }
void Saying::Show(SceneObject& person, const TextID& text)
{
    constexpr float secondsToRead = 2.5f;
    Show(person, "<text=" + text + ">", secondsToRead);
}

void Saying::Shout(SceneObject& person, const std::string& text, float seconds) { ShowOver(person, text, seconds, 40); }

float Saying::GetVisibility(const SceneObject& person)
{
    const SceneObject* const saying = person.FindChild("Saying");
    // A saying that is missing or switched off counts as 0.
    return saying && saying->IsActive() ? saying->GetComponent<Canvas>()->GetVisibility() : 0;
}
