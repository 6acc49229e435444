#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"
#include "game/npcs/TalkingAnimatable.h"
#include "game/ui/localisation/TextID.h"

class Animator;
class NavAgent;
class NPCQuestScript;
class NPCQuestUtility;

enum class NPCMoveState
{
    Idle,
    Walk
};

/// The body of somebody who belongs to a story: walks, turns, talks, and is elsewhere. The object has the name that
/// talks call them by: "sari".
class NPCControllerScript : public Component, public TalkingAnimatable
{
public:
    /// What happens when they have arrived.
    struct Arrival
    {
        bool showInteraction = false;  // what the player can do with them is hidden until then
        bool refreshGiveItem = false, refreshPayMoney = false;
        bool appearsThere = true;  // if there is no way; else they stop where it ends
        Callback<> onArrive;
    };

    void Describe(Description& description) override;

    void MoveToTarget(const SceneObject& target, const Arrival& arrival);
    void ArriveNow();  // the player has not seen them go
    void TeleportNPC(const SceneObject& target, bool showInteraction, bool giveItem, bool payMoney);
    NPCMoveState GetState() const { return state; }

    void WalkTo(Ref<SceneObject> target) { MoveToTarget(*target, {}); }
    void AppearAt(Ref<SceneObject> place);
    void Say(const TextID& text);                 // over their head, for a moment
    void SetDialogueText(const TalkID& talk);     // to the player, who listens
    void RotateInPlace(Ref<SceneObject> target);  // as that is turned
    void SetRotInPlaceDur(float seconds) { rotInPlaceDur = seconds; }
    void LookAtPlayer(bool doesLook);  // or as before

    void SetTalkingAnim(bool isTalking) override;
    void SetInteractionTriggerAndCanvas(bool isShown);
    bool IsInteractionShown() const;

    NPCQuestUtility* questUtility = nullptr;
    NPCQuestScript* questScript = nullptr;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void SetState(NPCMoveState newState);
    bool IsAsNearAsPossible(float distance) const;
    bool MayAppearThere() const;
    void Stop();
    void GlideToTarget();
    void StopGliding();
    void PutAt(const SceneObject& target);
    void OnArrived();
    void Turn(glm::quat rotation);

    float tweenToIdlePosDur = 0.4f;  // seconds
    float targetMinDist = 0.3f;      // metres
    float rotInPlaceDur = 0.5f;
    bool turnsToPlayer = true;  // else they go on looking where they do, such as those who sit

    NPCMoveState state = NPCMoveState::Idle;
    Ref<SceneObject> moveTarget;
    float secondsStuck = 0, secondsNear = 0;
    bool isGliding = false;  // the last bit of the way
    Arrival arrival;
    glm::quat rotationBefore{1, 0, 0, 0};
    TweenId glide = 0, turn = 0;
    NavAgent* agent = nullptr;
    Animator* animator = nullptr;
};
