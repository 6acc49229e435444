#pragma once
#include "engine/scene/Listed.h"

class Animator;
class NpcMovement;

/// Turns to whoever else stands or sits close by, and talks to them.
class Sociable : public Listed<Sociable>
{
public:
    void Describe(Description& description) override;

    static constexpr float TalkingDistance = 1.4f;
    bool IsWalking() const;
    Sociable* FindCompany() const;

protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

private:
    NpcMovement* movement = nullptr;
    Animator* animator = nullptr;
};
