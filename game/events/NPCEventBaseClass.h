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
/// have what she has promised, and leave.
class NPCEventBaseClass : public Component
{
public:
    void Describe(Description& description) override;

    void Spawned(VisitEvent& event, const SceneObject& from, const SceneObject& to);
    void Return(VisitEvent& event, const SceneObject& from,
                const SceneObject& to);  // as if they had been there all along
    void BackToSpawn();                  // when their time is over, but not before they have time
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

    Ref<ChildRandomizer> hairType;
    Ref<MaterialRandomizer> hairColor, skinColor;

protected:
    void OnCreated() override;

private:
    void StandBesideFurniture();
    void AwaitTalk();
    void Ask();
    void AfterTalk();
    void AwaitGift();
    void ShowGifts();
    void SayThanks();
    void EndVisit();
    void Change(const ReputationReward& reputation);
    void WalkOut();
    void GoUnseen();
    void DespawnNPC();

    Event<> onAccepted, onGiven, onContent, onLeave, onTooLate;  // what they do about it
    Ref<SceneObject> gifts;                                      // what becomes of them: a child for each
    float secondsToVanish = 0;  // in place of leaving on foot: only what was said can still be read then

    VisitEvent* ownerEvent = nullptr;
    Ref<const SceneObject> spawnPoint;
    bool isTooLate = false;
    NPCControllerScript* controller = nullptr;
    QuestDialogScript* dialogScript = nullptr;
    NPCEventCanvas* canvas = nullptr;
};
