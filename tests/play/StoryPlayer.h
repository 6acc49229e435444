/*
 * Drives a story at full speed without walking through it: it talks to whoever shows a marker,
 * skips through dialogue, pop-ups and rewards, and wins fights by punching every boss. Look turns
 * the tree of a story into texts by path, so that two moments can be compared even after the
 * objects of the first are gone. Derived tests set the scene first, then alternate Talk, Settle
 * and ExpectSame.
 */
#pragma once
#include "game/core/GameInputManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/NPCQuestScript.h"
#include "game/quests/dialogue/DialogueSceneInstance.h"
#include "game/story/ComesAlong.h"
#include "game/story/fights/StoryBoss.h"
#include "game/ui/popups/PopUpWindow.h"
#include "game/ui/screens/ClaimRewardScript.h"
#include "tests/PlayerHands.h"

#include <fmt/format.h>
#include <map>

/// A new player, who does all that stories ask for as fast as it goes.
class StoryPlayer : public PlayedGame
{
protected:
    StoryPlayer() : PlayedGame(/*isNew*/ true) {}

    using View = std::map<std::string, std::string>;  // how each object is, by its path

    static void Describe(const SceneObject& object, const std::string& path, View& view)
    {
        // Children with the same name share a path, and their states are appended to one text, so
        // none of them is lost.
        std::string& state = view[path];
        state += object.IsActiveSelf() ? "is there" : "is not there";
        // People have a place, rounded to whole units so that small shifts do not count as a
        // change. Those who come along with her are left out.
        const bool hasPlace = object.GetComponent<NPCControllerScript>() && !object.GetComponent<ComesAlong>();
        if (object.IsActive() && hasPlace)
            state += fmt::format(" at {:.0f}, {:.0f}", object.GetPosition().x, object.GetPosition().z);
        const bool isAnimal = object.FindChild("Body/Head/Awake");  // it blinks
        // What lies below a hidden object is not described, and neither are the parts of an
        // animal, whose blinking would look like a change.
        for (const auto& child : object.GetChildren())
            if (object.IsActiveSelf() && !isAnimal)
                Describe(*child, path + '/' + child->name, view);
    }
    static View Look(const SceneObject& story)
    {
        View view;
        Describe(story, story.name, view);
        return view;
    }

    /// Until nobody speaks, walks or explains anything.
    void Settle()
    {
        const auto isBusy = []
        {
            for (const auto* person : World::FindAll<NPCControllerScript>())
                if (person->GetState() == NPCMoveState::Walk)
                    return true;
            return DialogueSceneInstance::Instance()->currDialogueRunning || !GameInputManager::IsPlaying()
                   || PopUpWindow::IsAnyLocking() || SceneLoadManager::IsInLoading();
        };
        Play(0.2f);
        constexpr int calmSteps = 15;  // somebody may only stop on the way
        // Calm must last 15 steps of 0.2 seconds, 3 seconds in a row; anything busy sets the count
        // back to 0. After 600 steps, 2 minutes, it goes on regardless.
        for (int step = 0, calm = 0; step < 600 && calm < calmSteps; ++step)
        {
            calm = isBusy() ? 0 : calm + 1;
            PopUpWindow::CloseAll();
            if (GameInputManager::Instance()->IsInClaimRewardPanel)
                World::FindAll<ClaimRewardScript>().front()->Claim();
            DialogueSceneInstance::Instance()->NextDialogueOrChooseOption();
            // The first answer is taken at each choice, so other branches are not played.
            DialogueSceneInstance::Instance()->ChooseDialogueOption(0);
            Play(0.2f);
        }
        Play(0.6f);
        if (World::GetSceneName() == scene)
            return;
        // Loading may set off new talk, so everything has to settle once more.
        LoadScene(scene);  // the story has taken her elsewhere
        Settle();
    }

    static bool IsInFight() { return !World::FindAll<StoryBoss>().empty(); }

    void WinFight()
    {
        // Lasts until no boss exists any more, not merely until all are down.
        for (int step = 0; step < 600 && IsInFight(); ++step)
        {
            for (StoryBoss* boss : World::FindAll<StoryBoss>())
                boss->Punched(/*isOneHit*/ false);
            Play(0.2f);
        }
        Settle();
    }

    static void ExpectSame(const View& before, const SceneObject& story, const std::string& moment)
    {
        // A path that has vanished counts as not there, so a hidden object equals one whose parent
        // is now hidden. Things that are new since before are not reported.
        const View after = Look(story);
        for (const auto& [path, state] : before)
            EXPECT_EQ(after.contains(path) ? after.at(path) : "is not there", state) << path << ", " << moment;
    }

    /// To whoever has something for her.
    void Talk(const SceneObject& story)
    {
        // Only the first with a marker is spoken to. If there is none, time just passes.
        for (auto* person : story.GetComponentsInChildren<NPCControllerScript>())
            if (person->IsInteractionShown())
            {
                person->questScript->InteractQuestNPC();
                break;
            }
        Settle();
    }

    // Where the story plays. It must be set before Settle, which loads this scene whenever she is
    // elsewhere.
    std::string scene;
};
