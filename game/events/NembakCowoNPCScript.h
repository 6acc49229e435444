#pragma once
#include "engine/scene/Scene.h"

class Animator;
class EventNembak;
class NembakCeweNPCScript;
class NPCControllerScript;
class NPCEventBaseClass;
class PersonView;
enum class Grip;

/// What a shy boy does for love. As long as he has no present for her, he practises on a tree.
class NembakCowoNPCScript : public Component
{
public:
    void Describe(Description& description) override;

    void Adore(NembakCeweNPCScript& girl, const SceneObject& beforeHer);
    bool IsLookingAtHer() const;

    // For data.
    void TakeItToHer();
    void GoHome();

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

private:
    void Begin(Routine (NembakCowoNPCScript::*newMoment)());
    void Kneel();
    Routine AskHer();
    Routine AwaitAnswer();
    Routine TakeItIn();
    void BeAccepted();
    void HoldPresent(PersonView& who, Grip grip) const;

    float secondsToTakeIn = 6.5f;  // what she has said

    Routine (NembakCowoNPCScript::*moment)() = nullptr;  // with her
    EventNembak* ownerEvent = nullptr;
    Ref<NembakCeweNPCScript> cewe;
    Ref<const SceneObject> confessPoint;
    NPCEventBaseClass* visitor = nullptr;
    NPCControllerScript* controller = nullptr;
    Animator* animator = nullptr;
    PersonView* view = nullptr;
};
