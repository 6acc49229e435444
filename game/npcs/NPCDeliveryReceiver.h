#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

#include <optional>

class Collider;
struct MiniQuestHolder;
class NPCQuestUtility;
class QuestDialogScript;

/// Whom or what an errand leads to. It is there as long as the player looks for it, and then until she leaves the
/// place.
class NPCDeliveryReceiver : public Component
{
public:
    void Describe(Description& description) override;

    void PlayerDeliverItem();               // with a few words, if data/LanguageLibrary has "mini-torch-delivered"
    void TakeThrownItem(Collider* thrown);  // the same, if it is what she carries for the errand
    void RememberAnswer(const std::string& answer);  // as long as the errand goes on

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    MiniQuestHolder FindDelivery() const;
    void BeginDelivery(const MiniQuestHolder& quest);
    void EndDelivery();
    void FollowDeliveries();

    bool isAlwaysThere = false;           // only its prompt is not
    bool isMarked = true;                 // else the player has to find them by herself
    bool isFoundLast = false;             // its prompt waits until the errand leads to nobody else
    Ref<SceneObject> interactionTrigger;  // the prompt
    Event<> OnDelivered;

    QuestDialogScript* dialogScript = nullptr;  // null: it never says anything
    NPCQuestUtility* questUtility = nullptr;    // null: it has no marks
    bool wasThere = false;
    std::optional<bool> wasExpected;  // when it was last looked up
};
