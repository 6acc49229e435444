#pragma once
#include "engine/base/Callback.h"
#include "engine/tween/Tween.h"
#include "game/quests/dialogue/MultiNPCCutsceneStuff.h"
#include "game/ui/localisation/LanguageText.h"

#include <map>

/// Plays the talks of its owner, which stand in data/LanguageLibrary, while the player listens. What belongs to their
/// lines beside the words is in `cues`.
class QuestDialogScript : public Component
{
public:
    struct Calls
    {
        Callback<> onNotFound;  // and nothing else happens
        Callback<> onEnd;       // everybody is back
        std::vector<SubstituteText> substitutions;
        bool isOffer = false;  // whoever skips it has not said yes
    };

    void Describe(Description& description) override;

    /// As soon as the player has time, which is mostly at once.
    void PlayTalk(const std::string& name, const Calls& calls);

    // That of a quest: "gorengan-2-start" and "gorengan-2-finish". One with places of its own has a cutscene in the
    // lists.
    void StartStartingCutscene(const std::string& questID, const Calls& calls);
    void StartEndingCutscene(const std::string& questID, const Calls& calls);

    void SkipDialogue();  // that line
    void ChooseDialogueOption(int option);
    void SkipCutscene();  // all of it
    bool IsSpeaking() const { return isSpeaking; }

    const std::map<std::string, MultiNPCCutsceneDialogue>& GetCues() const { return cues; }

    std::string storyID;
    std::vector<MultiNPCCutsceneStuff> startingQuestMultiNPCCutscenes, finishQuestMultiNPCCutscenes;

protected:
    void OnDisabled() override;

private:
    void Start(const std::string& talk, MultiNPCCutsceneStuff* staged, const Calls& calls);
    Routine PlayWhenPossible(std::string talk, MultiNPCCutsceneStuff* staged, Calls calls);
    MultiNPCCutsceneStuff MakePlainCutscene(const std::string& talk);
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
    Calls currCalls;
    int currDialogueIndex = 0;
    bool isSpeaking = false;           // from its first line to its last one
    bool isDialogueSkippable = false;  // the line
    TweenId lineTimer = 0;
    Ref<SceneObject> currTalkingNPC;
    Ref<CutsceneCamera> currStaticCam;
};
