#pragma once
#include "engine/scene/Scene.h"

class NpcMovement;

/// Nobody walks into the picture of a talk: they wait beside it. Whoever stood there before is not seen meanwhile, and
/// has gone on when it is over.
class StaysOutOfPicture : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    bool IsOutsider() const;
    void Show(bool isShownNow);
    void ComeBack();

    bool canGoOn = false;  // else they are needed just where they were

    NpcMovement* movement = nullptr;  // null: they only stand or sit there
    std::vector<Ref<SceneObject>> hidden;
    bool isShown = true;
};
