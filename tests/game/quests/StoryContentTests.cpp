/*
 * Checks that the files of a story fit together: templates, scenes, animators, quests, texts and
 * talks. The fixture reads the templates in data/templates/stories and groups them by storyID into
 * chains. FitsTogether then takes one chain at a time, checks its stories and quests, gathers its
 * talks, and compares their lines and cues with what the templates have. The other two tests
 * compare the names of markers and the journal with the stories that exist. Where a fact is not
 * within reach through a type, the JSON is searched as plain text.
 */
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorMachine.h"
#include "engine/base/Log.h"
#include "engine/data/Describe.h"
#include "engine/models/ModelView.h"
#include "engine/people/PersonView.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/QuestMarkableScript.h"
#include "game/npcs/TalkingNPCScript.h"
#include "game/quests/BaseStorySceneInstance.h"
#include "game/quests/QuestNPC.h"
#include "game/quests/QuestThings.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/quests/steps/QuestExecutionSteps.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "tests/GameTest.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>

namespace
{
// A file that can't be opened gives an empty text, which CanEnd relies on for stories without an
// animator file.
std::string TextOf(const std::filesystem::path& file)
{
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

/// data/templates/stories/gorengan.json, and the scenes that have it.
struct Story
{
    explicit Story(const std::filesystem::path& path)
        : file(path.string()), gagsFile("data/animators/" + path.filename().string())
    {
        const std::string name = "stories/" + path.stem().string();
        root = World::GetTemplate(name);
        // The name is searched for with its quotes, so "stories/gorengan" does not match a longer
        // name that begins the same way.
        for (const auto& scene : std::filesystem::directory_iterator("data/scenes"))
            if (TextOf(scene.path()).find('"' + name + '"') != std::string::npos)
                scenes.insert(scene.path().stem().string());
    }
    // Dereferences unchecked, as GetCues does. The fixture therefore looks for both components
    // before it lets a story into a chain.
    const BaseStorySceneInstance& GetDirector() const { return *root->GetComponent<BaseStorySceneInstance>(); }
    const auto& GetCues() const { return root->GetComponent<QuestDialogScript>()->GetCues(); }

    std::string file;
    std::string gagsFile;  // which not every story has
    const SceneObject* root = nullptr;
    std::set<std::string> scenes;
};

/// All that a chain of quests consists of. Some play in two scenes, and have a template for each.
struct Chain
{
    // One story that passes is enough: a speaker, cue or target may be in the template for one
    // scene and not in that for the other.
    template <class Check> bool IsInAny(const Check& check) const { return std::ranges::any_of(stories, check); }

    std::vector<Story> stories;
    // Empty until FitsTogether has gone through the quests; CheckCues needs it complete.
    std::vector<const Talk*> talks;
};

/// What the descriptions of data cannot know: whether files that are right for themselves fit together.
class StoryContent : public GameTest
{
protected:
    StoryContent()
    {
        // Creates the library of texts and gives it a frame before the checks ask it for texts and
        // talks.
        LanguageLibraryManager::Instance();
        PlayFrame();
        for (const auto& file : std::filesystem::directory_iterator("data/templates/stories"))
        {
            const Story story(file.path());
            if (!story.root->GetComponent<BaseStorySceneInstance>() || !story.root->GetComponent<QuestDialogScript>())
            {
                ADD_FAILURE() << story.file << " needs both a BaseStorySceneInstance and a QuestDialogScript";
                continue;
            }
            // The key is the storyID within the template, not the name of its file, so two
            // templates can share a chain.
            chains[story.GetDirector().storyID].stories.push_back(story);
        }
    }

    static void CheckStory(const Story& story, const std::string& chain)
    {
        EXPECT_FALSE(story.scenes.empty()) << story.file << " is in no scene of data/scenes/";
        for (const QuestExecutions& quest : story.GetDirector().GetQuestExecutions())
            EXPECT_TRUE(quest.questID.empty() || quest.questID.GetChain() == chain)
                << story.file << ": " << quest.questID << " belongs to another chain";
        for (const auto* person : story.root->GetComponentsInChildren<NPCControllerScript>(true))
            EXPECT_TRUE(HasLook(*person->object))
                << story.file << ": " << person->object->name << " needs a PersonView with a \"person\" or a \"group\"";
    }
    static bool HasLook(const SceneObject& person)
    {
        // Goes through the fields that PersonView describes and picks them by name. The cast
        // happens only for "person" and "group" and relies on both being std::string. If they were
        // renamed, those who have a PersonView would fail the check.
        struct LookReader : Description
        {
            void VisitField(std::string_view name, void* value, DescribeAt) override
            {
                hasLook |= (name == "person" || name == "group") && !static_cast<std::string*>(value)->empty();
            }
            bool hasLook = false;
        } reader;
        auto* const view = person.GetComponent<PersonView>();
        if (view)
            view->Describe(reader);
        // Somebody without a PersonView passes; only a view that names neither a person nor a
        // group is a fault.
        return !view || reader.hasLook;
    }

    /// What operations only take as a text.
    static void CheckCalls(const Story& story, const std::string& file)
    {
        // Finds only calls with these three keys in this order and with a single space after
        // colons and commas, so the files must keep that layout. The raw string needs its own
        // delimiter because the pattern itself contains a bracket followed by a quote.
        const std::regex call(R"re("object": "([^"]+)", "call": "([\w.]+)", "with": "([^"]+)")re");
        const std::string text = std::filesystem::exists(file) ? TextOf(file) : "";
        for (std::sregex_iterator found(text.begin(), text.end(), call), end; found != end; ++found)
        {
            const std::string called = found->str(1), operation = found->str(2), with = found->str(3);
            // Only these two operations are looked into. For a model, an empty text from FindFault
            // means that there is nothing to object to.
            if (operation == "ModelView.SetModel")
                EXPECT_EQ(Looks::Models().FindFault(with, {}), "") << file;
            else if (operation == "Animator.SetTrigger")
                story.root->VisitAll(
                    [&](const SceneObject& object)
                    {
                        auto* const animator = object.name == called ? object.GetComponent<Animator>() : nullptr;
                        if (animator)
                            animator->SetTrigger(with);
                        // Sets the trigger and reads it back: 1 means that the animator knows it.
                        // Objects with another name or without an Animator pass.
                        EXPECT_TRUE(!animator || animator->Get(with) == 1)
                            << file << ": " << called << " has no trigger " << with;
                    });
        }
    }
    static void CheckGags(const Story& story)
    {
        if (!std::filesystem::exists(story.gagsFile))
            return;
        // Stands before the load, so that what is logged while reading the file counts too. Check
        // reports through the log, and each line caught becomes a failure of its own.
        const LogCatcher log;
        for (const auto& [name, clip] : LoadAsset<AnimatorMachine>(story.gagsFile)->clips)
            clip.Check(const_cast<SceneObject&>(*story.root));
        for (const std::string& fault : log.lines)
            ADD_FAILURE() << story.gagsFile << ": " << fault;
    }

    static void CheckLine(const Chain& chain, const TalkLine& line)
    {
        const std::string& file = chain.stories.front().file;
        // Takes the base class Component, so the same test serves the three kinds of component by
        // which somebody can be known as a speaker.
        const auto isSpeaker = [&](const Component* person) { return person->object->name == line.who; };
        const auto hasSpeaker = [&](const Story& story)
        {
            return std::ranges::any_of(story.root->GetComponentsInChildren<PersonView>(true), isSpeaker)
                   || std::ranges::any_of(story.root->GetComponentsInChildren<TalkingNPCScript>(true), isSpeaker)
                   || std::ranges::any_of(story.root->GetComponentsInChildren<NPCControllerScript>(true), isSpeaker);
        };
        const auto hasCue = [&](const Story& story) { return story.GetCues().contains(line.cue); };
        // A line may leave out the speaker or the cue; only names that are given must be found.
        // Failures name the first file of the chain, even if it has two.
        EXPECT_TRUE(line.who.empty() || chain.IsInAny(hasSpeaker)) << file << " has nobody called " << line.who;
        EXPECT_TRUE(line.cue.empty() || chain.IsInAny(hasCue)) << file << " has no cue \"" << line.cue << '"';
    }
    // Looks the other way round from CheckLine: a cue in a template that no line uses is a fault.
    // Lines of the whole chain count, whichever of its templates has the cue.
    static void CheckCues(const Chain& chain)
    {
        std::set<std::string> used;
        for (const Talk* talk : chain.talks)
            for (const TalkLine& line : *talk)
                used.insert(line.cue);
        for (const Story& story : chain.stories)
            for (const auto& [cue, what] : story.GetCues())
                EXPECT_TRUE(used.contains(cue)) << story.file << ": no line has the cue \"" << cue << '"';
    }

    static void CheckQuest(const Chain& chain, const QuestNPC& quest)
    {
        for (const TextID& text : {quest.questNameStringID, quest.questDescStringID, quest.QuestPopUpTextID})
            EXPECT_TRUE(text.empty() || LanguageLibraryManager::HasText(text))
                << quest.QuestID << " needs a text " << text;
        // Where char is signed, a first byte below 0 lies outside ASCII; such a text is not looked
        // up as a person.
        for (const RewardData& reward : quest.rewards)
            EXPECT_TRUE(reward.otherSprite.empty() || reward.otherSprite[0] < 0
                        || Looks::People().Find(reward.otherSprite))
                << quest.QuestID << " gives a picture of " << reward.otherSprite << ", whom nobody knows";
        // Both conditions must hold for the same story. A template that is in the right scene
        // can't make up for another that has the marker but is used elsewhere.
        const auto hasTarget = [&](const Story& story)
        {
            const auto isTarget = [&](const QuestMarkableScript* markable)
            { return markable->markableIDEnum == quest.markableTargetIDEnum; };
            return story.scenes.contains(quest.sceneLocation.name)
                   && std::ranges::any_of(story.root->GetComponentsInChildren<QuestMarkableScript>(true), isTarget);
        };
        EXPECT_TRUE(!quest.isMarkable || chain.IsInAny(hasTarget))
            << quest.QuestID << " leads to " << quest.sceneLocation.name
            << ", where nobody of the story has the QuestMarkableScript for it";
        const auto canEnd = [&](const Story& story) { return CanEnd(story, quest); };
        // Giving only needs to say which item. Talk and Other need a way to end somewhere in the
        // chain, while the remaining deeds pass without a further look.
        if (quest.deed == Deed::Give)
            EXPECT_FALSE(quest.of.empty()) << quest.QuestID << " does not say \"of\" which item";
        else
            EXPECT_TRUE((quest.deed != Deed::Talk && quest.deed != Deed::Other) || chain.IsInAny(canEnd))
                << quest.QuestID << " never ends: it needs a \"deed\", QuestThings or a call of AddQuestProgress";
    }
    /// Else she does something that is counted anyway.
    static bool CanEnd(const Story& story, const QuestNPC& quest)
    {
        const auto& quests = story.GetDirector().GetQuestExecutions();
        const auto executions = std::ranges::find(quests, quest.QuestID, &QuestExecutions::questID);
        // A talk with no steps for the time it is going on needs nothing else. Once there are such
        // steps, one of the other ways to end has to be found.
        const bool isOnlyTalk =
            quest.deed == Deed::Talk && (executions == quests.end() || executions->onGoingExecution.empty());
        // The cast gives null for other kinds of step, which counts as no. Only the steps directly
        // in onGoingExecution are looked at, not those nested in them.
        const auto isPayment = [](const auto& step)
        { return dynamic_cast<PayMoneyInteractionChangeExecution*>(step.get()); };
        const auto isOfQuest = [&](const QuestThings* things) { return things->questID == quest.QuestID; };
        // The last way is a search in the text of the template and its animators for the id as an
        // argument. The closing quote keeps "gorengan-1" from matching "gorengan-10".
        return isOnlyTalk
               || (executions != quests.end() && std::ranges::any_of(executions->onGoingExecution, isPayment))
               || std::ranges::any_of(story.root->GetComponentsInChildren<QuestThings>(true), isOfQuest)
               || (TextOf(story.file) + TextOf(story.gagsFile)).find("\"with\": \"" + quest.QuestID + '"')
                      != std::string::npos;
    }

    std::map<std::string, Chain> chains;
};

TEST_F(StoryContent, FitsTogether)
{
    for (auto& [name, chain] : chains)
    {
        const std::string file = "data/quests/" + name + ".json";
        if (!std::filesystem::exists(file))
        {
            // Without the file there are no quests to compare with, so the rest of this chain is
            // skipped and the next one goes on.
            ADD_FAILURE() << chain.stories.front().file << ": the storyID must be that of a chain, but there is no "
                          << file;
            continue;
        }
        for (const Story& story : chain.stories)
        {
            CheckStory(story, name);
            CheckCalls(story, story.file);
            CheckCalls(story, story.gagsFile);
            CheckGags(story);
        }
        const QuestChain& quests = *LoadAsset<QuestChain>(file);
        EXPECT_TRUE(quests.front().isMarkable)
            << file << ": the first quest has a \"sceneLocation\", or nobody finds it";
        for (const QuestNPC& quest : quests)
        {
            CheckQuest(chain, quest);
            // Talks are found by the id and the moment, as in "gorengan-1-start". A quest may have
            // none; then nothing is added.
            for (const char* moment : {"-start", "-finish"})
                if (const Talk* const talk = LanguageLibraryManager::FindTalk(quest.QuestID + moment))
                    chain.talks.push_back(talk);
        }
        for (const Talk* talk : chain.talks)
            for (const TalkLine& line : *talk)
                CheckLine(chain, line);
        CheckCues(chain);
    }
}

/// Maps, errands and quests of the day name people and things as their QuestMarkableScript does.
TEST_F(StoryContent, HasEverybodyWhomMapsKnow)
{
    const auto readAll = [](const std::string& folder)
    {
        std::string texts;
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
            if (file.is_regular_file())
                texts += TextOf(file.path());
        return texts;
    };
    // The texts are joined into one and searched as a whole, so it does not matter which scene or
    // template has the name.
    const std::string town = readAll("data/scenes") + readAll("data/templates");
    const std::string wishes =
        readAll("data/quests") + readAll("data/errands") + TextOf("data/templates/Managers/DailyQuestManager.json");
    const std::regex target(R"re("(?:markableTargetIDEnum|objectiveType)": "(\w+)")re");
    std::set<std::string> wanted;
    for (std::sregex_iterator found(wishes.begin(), wishes.end(), target), end; found != end; ++found)
        wanted.insert(found->str(1));
    // Those on stage are read as values and turned back into the names that the JSON uses, so that
    // they can be searched for like the others.
    for (const auto& [name, chain] : chains)
        for (const QuestNPC& quest : *LoadAsset<QuestChain>("data/quests/" + name + ".json"))
            for (const QuestMarkerTarget person : quest.onStage)
                wanted.insert(NameOfValue(person));
    // The quote after the name makes it match in full, not as the beginning of a longer one.
    for (const std::string& name : wanted)
        EXPECT_NE(town.find("\"markableIDEnum\": \"" + name + '"'), std::string::npos) << "nobody is " << name;
}

/// Else the player looks for people who are not there yet, or never hears of those who are.
TEST_F(StoryContent, IsInTheJournalIfItCanBePlayed)
{
    for (const auto& file : std::filesystem::directory_iterator("data/quests"))
    {
        if (file.path().extension() != ".json")
            continue;
        const bool isShown = LoadAsset<QuestChain>(file.path())->front().showQuestOnQuestLog;
        // Fails both ways: for a chain that is shown without a story, and for one that has a story
        // but is not shown. The name of the quest file has to equal the storyID for this.
        EXPECT_EQ(isShown, chains.contains(file.path().stem()))
            << file.path() << ": \"showQuestOnQuestLog\" of the first quest is false until there is a story for it";
    }
}
}  // namespace
