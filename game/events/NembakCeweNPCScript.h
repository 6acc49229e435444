#pragma once
#include "engine/scene/Scene.h"

class Animator;
class NembakCowoNPCScript;
class NpcMovement;

/// The girl whom a shy boy wants to ask something. She looks over to him whenever he doesn't look at her.
class NembakCeweNPCScript : public Component
{
public:
    void Describe(Description& description) override;

    void Spawned(const NembakCowoNPCScript& boy, const SceneObject& from, const SceneObject& to);
    bool IsThere() const;
    void Answer(bool isYes);
    bool HasAnswered() const;
    void JoinHim(const SceneObject& hisWay);
    bool IsWithHim() const { return isWithHim; }
    void Leave();

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    Ref<const NembakCowoNPCScript> cowo;
    Ref<const SceneObject> spawnPoint;
    bool isWithHim = false, isLeaving = false;
    NpcMovement* movement = nullptr;
    Animator* animator = nullptr;
};
