#pragma once
#include "game/core/items/RewardData.h"
#include "game/quests/ObjectsActivateDeactivateAfterQuest.h"
#include "game/ui/localisation/TextID.h"

class BuildItem;
class Image;
class Label;
class NPCControllerScript;
class QuestDialogScript;

struct WitchItemRequest
{
    const BuildItem* requiredItem = nullptr;
    int requiredAmount = 1;
    std::vector<RewardData> presents;
    TextID presentTextID;       // what she says of them
    Ref<SceneObject> visitors;  // who comes then, until her next wish has come true

    void Describe(Description& description);
};

/// Si Lambat wishes for one thing after the other. How far she is stands in the player's record, and all that one sees
/// of it follows from there.
class WitchGiveItemManager : public Component
{
public:
    void Describe(Description& description) override;

    void InteractDialogueNPC();
    void GiveItem();  // the player holds one that she wants
    void GetOnBus();

protected:
    void OnStarted() override;

private:
    const WitchItemRequest* FindRequest() const;  // null: she has not begun, or has all she wants
    int CountFulfilled() const;

    void LoadWitchState();
    void HideInteractions();
    void Refresh();
    void RefreshRequestCanvas() const;
    void UpdateScale(float seconds) const;

    void BeginRequests();
    void SayRequest();
    void FulfilRequest();
    void GoOn();
    void EndThanks();
    void EndLastTalk();
    void FinishRequests();

    Ref<NPCControllerScript> npcController;
    Ref<QuestDialogScript> dialogScript;
    Ref<SceneObject> requestCanvas;
    Ref<Image> requestCanvasImage;
    Ref<Label> requestCanvasProgressText;
    std::vector<WitchItemRequest> itemRequests;
    std::vector<RewardData> lastPresents;  // with her last words
    ObjectsActivateDeactivateAfterQuest objectsAfterAllItemsGiven;

    Ref<SceneObject> objectToScale;  // it grows with each wish
    glm::vec3 startingScale{1}, finishedScale{1};
    Ref<SceneObject> startingPlace, finishedPlace;  // she gets on with each wish, too
    Ref<SceneObject> placeBeforeBus, placeOnBus;    // for the player
};
