#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/quests/QuestID.h"

/// Is there while its quest goes on. Things right below it that the player takes, wipes away or sets free stay away
/// when she comes back, and are progress: as many steps as the quest has, the last one with the last thing.
class QuestThings : public Component
{
public:
    void Describe(Description& description) override;

    QuestID questID;

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    void FollowQuest(const std::string& changed);
    void Refresh();
    void CountWhatIsGone();
    bool IsGone(const Ref<SceneObject>& thing) const;
    std::string GetSavedName(std::size_t index) const;

    Event<> onOneLeft;  // also when she comes back
    Event<> onAllGone;  // in place of progress, and again when she comes back: what it leads to has to bring that

    std::vector<Ref<SceneObject>> things;
    std::size_t goneThings = 0;
};
