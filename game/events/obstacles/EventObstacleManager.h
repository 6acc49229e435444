#pragma once
#include "engine/scene/Managers.h"

class EventBocilBerantem;

/// What gets in the way of business in the canteen: whether children fight, and when a guest does not pay.
class EventObstacleManager : public SceneInstance<EventObstacleManager>
{
public:
    void Describe(Description& description) override;

    static bool IsBerantemActive();  // all guests have run, and nobody comes until it is over

private:
    Ref<EventBocilBerantem> eventBerantem;
};
