#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

class ChildRandomizer;
class MaterialRandomizer;
class NPCControllerScript;
class NPCEventCanvas;
class QuestDialogScript;
class VisitEvent;
struct ReputationReward;

/// Somebody who comes by and wants something of the player. They walk in and wait until she has time, then until they
/// have what she has promised, and leave. The VisitEvent above them knows what they want, and what she has done.
class NPCEventBaseClass : public Component
{
public:
    void Describe(Description& description) override;

    void Come(bool isThereAlready);  // or else on foot
    void BackToSpawn();              // when their time is over, but not before they have time
    void Leave();
    bool isBusy = false;  // with a talk, or something else that nobody interrupts

    // For data.
    void Talk();  // or say thank you
    void Accept();
    void Refuse();
    void Please();  // as if she had given them what they want
    void TakeItem();
    void TakeMoney();
    void SendAway();  // without a word

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    // Their visit, from its beginning to its end.
    void ChooseLook();
    void StandBesideFurniture();
    void Wait();
    void AwaitTalk();
    void Ask();
    void AfterTalk();
    void AwaitGift();
    void SayThanks();
    void EndVisit();
    bool IsLeftAlone() const;
    float GetPatience() const;
    bool IsPlayerWithin(float metres) const;
    void WalkOut();
    void GoUnseen();
    void Vanish();
    void DespawnNPC();

    void Speak(const std::string& talk, void (NPCEventBaseClass::*next)());
    void ShowGifts();
    void Change(const ReputationReward& reputation);

    Ref<ChildRandomizer> hairType;  // of whoever is somebody else each time
    Ref<MaterialRandomizer> hairColor, skinColor;
    Event<> onGiven, onContent, onLeave, onTooLate;  // what they do about it
    Ref<SceneObject> gifts;                          // what becomes of them: a child for each
    float secondsToVanish = 0;  // in place of leaving on foot: only what was said can still be read then

    // Until they give up: before she has listened, and once she has promised something.
    float secondsToBeHeard = 120, secondsToBeHelped = 240;
    float secondsAlone = 0;

    VisitEvent* ownerEvent = nullptr;
    bool isTooLate = false;
    NPCControllerScript* controller = nullptr;
    QuestDialogScript* dialogScript = nullptr;
    NPCEventCanvas* canvas = nullptr;
};
