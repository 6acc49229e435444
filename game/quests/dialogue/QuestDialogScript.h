#pragma once
#include "engine/base/Callback.h"
#include "engine/tween/Tween.h"
#include "game/quests/dialogue/MultiNPCCutsceneStuff.h"
#include "game/ui/localisation/LanguageText.h"

#include <map>

/// Plays the talks of its owner: stages them, if they are to be, and lets people speak, while the player listens.
///
/// A talk is found by its quest: "gorengan-2-start" and "gorengan-2-finish" in data/LanguageLibrary. What belongs to
/// its lines beside the words is in `cues`. Only one with places of its own needs a cutscene in the lists.
class QuestDialogScript : public Component
{
public:
    struct Calls
    {
        Callback<> onBegin;
        Callback<> onNotFound;  // and nothing else happens
        Callback<> onEnd;       // everybody is back
        std::vector<SubstituteText> substitutions;
        bool isOffer = false;  // whoever skips it has not said yes
    };

    void Describe(Description& description) override;

    // As soon as the player has time, which is mostly at once.
    void StartStartingCutscene(const std::string& questID, const Calls& calls);
    void StartEndingCutscene(const std::string& questID, const Calls& calls);

    void SkipDialogue();  // that line
    void ChooseDialogueOption(int option);
    void SkipCutscene();  // all of it
    bool IsSpeaking() const { return isSpeaking; }
    void ShowQuestNPCs();  // whom the last cutscene has hidden from the player

    const std::map<std::string, MultiNPCCutsceneDialogue>& GetCues() const { return cues; }

    std::string storyID;
    std::vector<MultiNPCCutsceneStuff> startingQuestMultiNPCCutscenes, finishQuestMultiNPCCutscenes;

protected:
    void OnDisabled() override;

private:
    void Start(const std::string& questID, bool isStart, const Calls& calls);
    Routine PlayWhenPossible(std::string questID, bool isStart, Calls calls);
    MultiNPCCutsceneStuff* FindCutscene(const std::string& questID, bool isStart);
    MultiNPCCutsceneStuff MakePlainCutscene(const std::string& questID, bool isStart);
    void ReadTalk(const std::string& name, MultiNPCCutsceneStuff& cutscene);

    void PlayCutscene();
    void Fade(float toBlack, float toClear, void (QuestDialogScript::*change)());
    void BeginCutscene();
    void ShowCutsceneLine();
    void ShowSpeaker(const MultiNPCCutsceneDialogue& line);
    void SetTalking(bool isTalking);
    void SetTimeline(bool isOn);
    void ShowView(const MultiNPCCutsceneDialogue& line);
    void LookAtSpeaker(const MultiNPCCutsceneDialogue& line, bool isCut);
    void AdvanceCutscene(const std::string& chosen);
    void EndCutscene();
    void RestoreAfterCutscene();
    void GiveBack();

    std::map<std::string, MultiNPCCutsceneDialogue> cues;
    MultiNPCCutsceneStuff plainCutscene;  // of the last talk that has none of its own

    MultiNPCCutsceneStuff* cutscene = nullptr;  // the last one
    bool isRunning = false;                     // from its beginning until everybody is back
    bool isStartingCutscene = false;
    Calls currCalls;
    int currDialogueIndex = 0;
    bool isSpeaking = false;           // from its first line to its last one
    bool isDialogueSkippable = false;  // the line
    TweenId lineTimer = 0;
    Ref<SceneObject> currTalkingNPC;
    Ref<CutsceneCamera> currStaticCam;
};
