/*
 * Plays short talks made up here in a real scene, with keys, gamepad, mouse and touch, and checks
 * what the player sees, which cues have run and whether she is free again afterwards. The fixture
 * adds the texts to the library and puts the story object, with its dialogue script and two
 * speakers, into the Playground. Begin then starts the talk of Story0-2 as a plain talk or as a
 * film, and the tests take turns between input and Play. The seconds given to Play belong to the
 * "seconds" and the camera tween in the data below, so one cannot be changed without the other.
 */
#include "engine/data/DataNode.h"
#include "engine/models/ModelView.h"
#include "engine/physics/BallCollider.h"
#include "engine/physics/Body.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"
#include "game/core/Layer.h"
#include "game/interaction/PlayerScript.h"
#include "game/quests/StoryReferenceManager.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "tests/PlayerHands.h"

#include <fmt/format.h>

namespace
{
// A line goes on with the one after it unless "next" names another by its "line". In
// Story0-2-start, "You" leads to "Thank you!", which jumps over the drum to "together", whereas
// "Me" leads to "Hey!" with the drum and then runs on into the gong. The drum therefore tells
// which answer was taken. No line is called "end"; that word finishes the talk.
const char* const texts = R"({
    "Story0-2-start": [
        { "who": "rabas", "cue": "a bell", "English": "Who first, {playerName}?", "Indonesia": "Siapa dulu, {playerName}?",
          "answers": [{ "English": "You", "Indonesia": "Kamu" }, { "English": "Me", "Indonesia": "Aku", "next": "me" }] },
        { "who": "rabas", "English": "Thank you!", "Indonesia": "Makasih!", "next": "together" },
        { "line": "me", "who": "talik", "cue": "a drum", "English": "Hey!", "Indonesia": "Hei!" },
        { "line": "together", "cue": "a gong", "seconds": 2 },
        { "who": "talik", "English": "Off we go!", "Indonesia": "Ayo!" }
    ],
    "Story0-2-finish": [{ "cue": "from above", "seconds": 3 }, { "who": "talik", "English": "The end", "Indonesia": "Tamat" }],
    "Story0-3-start": [
        { "who": "rabas", "English": "Do you like marbles?", "Indonesia": "Suka kelereng?" },
        { "who": "rabas", "English": "Mine costs 500", "Indonesia": "Punyaku 500",
          "answers": [{ "English": "Deal", "Indonesia": "Setuju" }, { "English": "No, thanks", "Indonesia": "Tidak", "next": "end" }] },
        { "who": "rabas", "cue": "a drum", "English": "Sold!", "Indonesia": "Laku!" }
    ],
    "a-quick-question": [
        { "who": "rabas", "seconds": 2, "English": "Quick! Left or right?", "Indonesia": "Cepat! Kiri atau kanan?",
          "answers": [{ "English": "Left", "Indonesia": "Kiri" }, { "English": "Right", "Indonesia": "Kanan" }] },
        { "who": "rabas", "English": "Too late!", "Indonesia": "Telat!" }
    ]
})";

// Bell, Drum and Gong are inactive at first and each is switched on by the cue of its name, so
// that a test can tell later which cues have run. The cue "from above" moves the camera instead,
// and Film is the timeline for the end of Story0-2.
const char* const story = R"({
    "name": "Story",
    "components": [{
        "class": "QuestDialogScript",
        "cues": {
            "a bell": { "onDialogueStart": [{ "object": "Bell", "call": "SetActive", "with": true }] },
            "a drum": { "onDialogueStart": [{ "object": "Drum", "call": "SetActive", "with": true }] },
            "a gong": { "onDialogueStart": [{ "object": "Gong", "call": "SetActive", "with": true }] },
            "from above": { "staticCam": "From above", "prevCamToThisSwitchType": "Tween2s" }
        },
        "finishQuestMultiNPCCutscenes": [{ "questID": "Story0-2", "timeline": "Film" }]
    }],
    "children": [
        { "name": "rabas", "template": "Person", "position": [0, 0, 2], "components": [{ "class": "TalkingNPCScript" }] },
        { "name": "talik", "template": "Person", "position": [1, 0, 2], "components": [{ "class": "TalkingNPCScript" }] },
        { "name": "Bell", "isActive": false },
        { "name": "Drum", "isActive": false },
        { "name": "Gong", "isActive": false },
        { "name": "Film", "isActive": false, "children": [
            { "name": "Camera", "components": [{ "class": "Camera" }] },
            { "name": "From above", "template": "CutsceneView", "position": [0, 9, 0] }] }
    ]
})";

/// Rabas and Talik talk to the player.
class Talks : public PlayedGame
{
protected:
    Talks()
    {
        LanguageLibraryManager::Instance()->Add(DataNode::FromText(texts, "texts"));
        ComeIn();
    }

    // Also serves to leave a talk in the middle: the scene is loaded anew and dialog then refers
    // to the script of the new story object.
    void ComeIn()
    {
        LoadScene("Playground");
        SceneObject original;
        FromJson(original, story);
        dialog = World::Instantiate(original)->GetComponent<QuestDialogScript>();
        Play(0.5f);
    }

    // The ends add up over all talks begun in one test, since nothing sets the counter back.
    void Begin(bool isFilm = false)
    {
        const QuestDialogScript::Calls calls{.onEnd = {dialog.Get(), [this] { ++ends; }}};
        if (isFilm)
            dialog->StartEndingCutscene("Story0-2", calls);
        else
            dialog->StartStartingCutscene("Story0-2", calls);
        Play(isFilm ? 1.7f : 0.1f);  // until it is no longer dark
    }

    static bool Happened(const std::string& what)
    {
        return World::FindObject("Story")->FindChild(what)->IsActiveSelf();
    }
    // Input alone is not enough: after a film the view must have returned to the player's own
    // camera too.
    static bool IsFree()
    {
        return GameInputManager::IsPlaying() && PlayerScript::Instance()->playerCamera == Camera::GetActive();
    }

    Ref<QuestDialogScript> dialog;
    int ends = 0;
};

TEST_F(Talks, CallHerByHerNameIfSheHasOne)
{
    const std::pair<const char*, const char*> cases[] = {{"", "Boss"}, {"Ayu", "Ayu"}};
    for (const auto& [name, called] : cases)
    {
        // The name fills {playerName} in the first line, and without one she is called "Boss".
        OfflineDataManager::Instance()->name = name;
        Begin();
        Play(2);
        EXPECT_TRUE(player.Sees(std::string("Who first, ") + called + '?'));
        // The talk is still waiting for an answer here, so the scene is left before the next name
        // is tried.
        ComeIn();
    }
}

TEST_F(Talks, GoOnWithTheAnswerThatSheGivesInWhateverWay)
{
    // Each way picks the second answer, "Me": by its number, by moving down once from the first
    // and confirming, or by pointing at it.
    const std::function<void()> ways[] = {
        [this] { player.Press("2"); },
        [this] { player.Press("Down"), player.Press("Return"); },
        [this] { player.Press("Gamepad/D-pad Down"), player.Press("Gamepad/A"); },
        [this] { player.ClickOn("Me"); },
        [this] { player.TapOn("Me"); },
    };
    for (const auto& answer : ways)
    {
        SCOPED_TRACE(&answer - ways);
        Begin();
        // The talk has only just begun, so the answers are not there yet; the first E brings out
        // the whole line.
        EXPECT_FALSE(player.Sees("Me"));
        player.Press("E");
        EXPECT_TRUE(player.Sees("Who first, Boss?"));
        player.Press("E");  // is no answer
        Play(0.3f);
        answer();
        Play(0.5f);
        EXPECT_TRUE(player.Sees("Hey!"));
        player.Press("E");
        // After "Hey!" comes the gong, a line without text that lasts 2 seconds, so "Off we go!"
        // can be seen after 2.5.
        Play(2.5f);
        EXPECT_TRUE(player.Sees("Off we go!"));
        player.Press("E");
        Play(0.3f);
        EXPECT_TRUE(IsFree());
    }
    // Five ways, and each talk has reported its end once.
    EXPECT_EQ(ends, 5);
}

TEST_F(Talks, NameTheButtonForTheChosenAnswer)
{
    Begin();
    // The same steps as with the keyboard above: X completes the line, the second X is no answer,
    // and Down moves from "You" to "Me". The button shown must then be that of the gamepad.
    for (const char* button : {"Gamepad/X", "Gamepad/X", "Gamepad/D-pad Down"})
        player.Press(button);
    Play(0.3f);
    EXPECT_TRUE(player.Sees("Me"));
    EXPECT_TRUE(player.Sees("A"));
}

TEST_F(Talks, RunThroughWhileSheHoldsTheKeyButWaitForAnswers)
{
    Begin();
    player.Hold("E");
    // Long enough to run past the question if holding the key counted as an answer.
    Play(2);
    EXPECT_TRUE(player.Sees("Me"));
    // The first answer leads over "Thank you!" and the gong to the last line, all with E still
    // held.
    player.Press("1");
    Play(3.5f);
    EXPECT_TRUE(IsFree());
}

TEST_F(Talks, WaitForAnAnswerOnlyAsLongAsTheLineSays)
{
    dialog->PlayTalk("a-quick-question", {});
    // The question lasts 2 seconds: its answers are still there after 1.5, and after 2.5 the talk
    // has gone on by itself with the following line.
    Play(1.5f);
    EXPECT_TRUE(player.Sees("Left"));
    Play(1);
    EXPECT_TRUE(player.Sees("Too late!"));
    EXPECT_FALSE(player.Sees("Left"));
}

TEST_F(Talks, HaveDoneAllTheSameWhenTheyAreSkipped)
{
    Begin();
    player.Press("Escape");
    Play(0.3f);
    EXPECT_TRUE(IsFree());
    // A skipped talk still runs its cues, along the path of the first answer: Bell, then "Thank
    // you!", then Gong. Drum lies on the path of "Me" and must stay off.
    EXPECT_TRUE(Happened("Bell") && Happened("Gong"));
    EXPECT_FALSE(Happened("Drum"));
    EXPECT_EQ(ends, 1);
}

TEST_F(Talks, LeaveAnOfferToHerUnlessSheSkipsThatToo)
{
    // For an offer the first Escape only skips as far as the question. The second one leaves the
    // question without a deal, so the drum that goes with "Sold!" must not sound.
    dialog->PlayTalk("Story0-3-start", {.isOffer = true});
    Play(0.1f);
    player.Press("Escape");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Deal"));
    player.Press("Escape");
    Play(0.3f);
    EXPECT_TRUE(IsFree());
    EXPECT_FALSE(Happened("Drum"));
}

TEST_F(Talks, CanBeFilmsWithAPlaceOfTheirOwn)
{
    Begin(/*isFilm*/ true);
    EXPECT_TRUE(Happened("Film"));
    // The view from above stands at a height of 9 and is reached by a tween of 2 seconds. The
    // camera is still on its way now, and has arrived one second later.
    EXPECT_LT(Camera::GetActive()->object->GetPosition().y, 8);
    Play(1);
    EXPECT_NEAR(Camera::GetActive()->object->GetPosition().y, 9, 0.01f);
    // The cue line lasts 3 seconds. When it is over, "The end" is shown by the film's own camera
    // again.
    Play(1);
    EXPECT_TRUE(player.Sees("The end"));
    EXPECT_EQ(Camera::GetActive()->object->name, "Camera");
    player.Press("Escape");
    // Coming back from a film takes a while, unlike the 0.3 seconds that are enough after a plain
    // talk.
    Play(2.5f);
    EXPECT_TRUE(IsFree());
    EXPECT_FALSE(Happened("Film"));
    EXPECT_EQ(ends, 1);
}

TEST_F(Talks, AreNotFilmedByFlyingThroughAHead)
{
    SceneObject& head = *World::AddObject("Head");
    head.layer = Layer::Character;
    // The film's camera starts at the origin and would rise straight to a height of 9, so a head
    // at 5 is in its way. The camera must then jump: it is at 9 already, at a moment when it is
    // still below 8 in the test above.
    head.SetPosition({0, 5, 0});
    head.AddComponent<BallCollider>();
    Begin(/*isFilm*/ true);
    EXPECT_EQ(Camera::GetActive()->object->GetPosition().y, 9);
}

TEST_F(Talks, AreNotCoveredByFurnitureBeforeTheLens)
{
    // Half a unit below the lens, which looks from a height of 9.
    const SceneObject& piano =
        *World::Instantiate(*World::GetTemplate("items/Piano"), {.position = glm::vec3(0, 8.5f, 1)});
    // Otherwise the piano would fall out of the picture before the film looks at it.
    piano.GetComponent<Body>()->SetKinematic(true);
    const ModelView& look = *piano.GetComponentInChildren<ModelView>();
    Begin(/*isFilm*/ true);
    // Only the look is switched off, and it must come back as soon as another view is used.
    EXPECT_FALSE(look.IsEnabled());
    Play(2);
    EXPECT_TRUE(player.Sees("The end"));  // from elsewhere
    EXPECT_TRUE(look.IsEnabled());
}

TEST_F(Talks, ACardBetweenTwoPartsLetsHerWaitAndGoes)
{
    StoryReferenceManager::Instance()->ShowPartCompleteImage();
    Play(1);
    EXPECT_TRUE(player.Sees("To be continued") && !IsFree());
    // Nothing is pressed: the card has to go by itself and give the controls back.
    Play(6);
    EXPECT_TRUE(!player.Sees("To be continued") && IsFree());
}

TEST_F(Talks, LeaveThePlayerFreeWhereverTheyBreakOff)
{
    // The talk is broken off by a change of scene, by the loss of the script that runs it, and by
    // the loss of a speaker. The last way does not load the scene again, so the first film begins
    // without rabas. That works because only talik speaks in Story0-2-finish.
    const std::function<void()> breaks[] = {
        [this] { ComeIn(); },
        [this] { World::Destroy(dialog->object), PlayFrame(), ComeIn(); },
        [this] { World::Destroy(World::FindObject("rabas")), player.Press("Escape"), Play(2.5f); },
    };
    for (const bool isFilm : {false, true})
        for (const auto& breakOff : breaks)
        {
            SCOPED_TRACE(fmt::format("{} {}", isFilm ? "film" : "talk", &breakOff - breaks));
            Begin(isFilm);
            // Makes sure that the talk had taken the controls at all, without which the checks
            // below would prove nothing.
            EXPECT_FALSE(IsFree());
            breakOff();
            EXPECT_TRUE(IsFree());
            EXPECT_FALSE(player.Sees("Skip"));
        }
}
}  // namespace
