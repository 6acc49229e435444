#pragma once
#include "game/events/EventManager.h"

class EventBocilBerantem;

/// What gets in the way of business in the canteen: whether children fight, and when a guest does not pay.
class EventObstacleManager : public SceneInstance<EventObstacleManager>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    static bool IsBerantemActive();  // all guests have run, and nobody comes until it is over

    /// Whether somebody who has just come to eat is one who does not pay. They come seldom, and one at a time.
    static bool CanExecuteBocilBayarBoong(const Component& guest);

    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;

protected:
    void OnFrame() override;

private:
    Ref<EventBocilBerantem> eventBerantem;
    std::string eventGroupID;           // in the save, as if he were a group of events
    EventData eventBocilBoong;          // how likely each guest is one, when it is time
    float eventBocilBoongInterval = 0;  // seconds of business from one to the next, at least

    float secondsWithoutOne = 0;
    Ref<const Component> nonPayer;
};
