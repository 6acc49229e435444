#pragma once
#include "engine/scene/Event.h"
#include "game/core/items/RewardData.h"
#include "game/events/EventBaseClass.h"
#include "game/events/Visit.h"
#include "game/ui/localisation/LanguageText.h"

class BuildItem;
class NPCEventBaseClass;

/// A present, with its chance among all others.
struct RewardDropData
{
    RewardData reward;
    float chances = 0;

    void Describe(Description& description);
};

/// Somebody comes by who wants some things, or money, or only to talk.
class VisitEvent : public EventBaseClass
{
public:
    void Describe(Description& description) override;
    bool IsComplete() const override;
    void Initialize() override;
    bool NeedsPlayer() const override { return visit.stage != VisitStage::Over; }
    void FinishEvent() override;
    std::string SaveEventPropertyData() const override;
    bool OwesPresent(const std::string& line) const override;

    virtual void StartEvent();  // she has promised what they want
    virtual void EndEvent();    // she has nothing more to do with it, now or when she comes back

    const VisitTalk& GetTalk() const { return talks[visit.talk]; }
    std::vector<SubstituteText> GetSubstitutes() const;  // for what they say

    const SceneObject& GetSpawnPoint() const { return *spawnPos[visit.spawnPos]; }
    const SceneObject& GetIdlePoint() const { return *idlePos[visit.idlePos]; }

    // What they want.
    bool HasPromise() const { return visit.stage == VisitStage::Waits; }
    bool IsContent() const { return visit.given >= visit.amount; }
    const BuildItem* GetItem() const;
    float GetPrice() const { return prices.empty() ? 0 : prices[visit.wish]; }
    const TextID& GetWishText() const { return GetTalk().wishText.empty() ? wishText : GetTalk().wishText; }
    std::string GetCounter() const;  // "1/3"

    bool HasRoomForReward();
    void GiveReward() const;

    Visit visit;
    Event<> afterTalk;  // what comes of it where they are

protected:
    static bool ReadVisit(const std::string& line, Visit& visit);  // false: it tells of none

    std::vector<Ref<SceneObject>> spawnPos, idlePos;
    Ref<NPCEventBaseClass> spawnedNPC;

private:
    int ChooseTalk() const;
    void Plan();
    bool Recall();

    std::vector<VisitTalk> talks;
    std::vector<const BuildItem*> items;
    std::vector<float> prices;
    TextID wishText;              // over their head
    glm::vec2 amountValue{1, 1};  // of the item, both may come
    bool showsAmount = true;      // what there is only one of needs no counting
    std::vector<RewardDropData> rewardList;
};
