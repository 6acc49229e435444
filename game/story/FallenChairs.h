#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/QuestID.h"

class GuideArrow;

/// Chairs that the player has to set up again. As soon as the last one stands, the cat sleeps on it.
class FallenChairs : public Component
{
public:
    void Describe(Description& description) override;

    void TipOver();                        // those that stand closest
    void AwaitHelp(const QuestID& quest);  // which is done when none lies on the floor any more

private:
    Routine LeadToEach(QuestID quest);
    Routine LetCatSleepOn(Ref<SceneObject> chair);

    int amount = 3;
    Ref<SceneObject> cat;
    Ref<GuideArrow> arrow;
};
