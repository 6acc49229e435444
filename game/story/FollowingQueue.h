#pragma once
#include "engine/scene/Scene.h"
#include "game/story/PlayersWay.h"

class NpcMovement;

/// Its children queue before a thing. Once the player has taken it, they queue behind her, wherever she goes: they take
/// the way that she has taken, and whenever she stops, they hold out their money.
class FollowingQueue : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;

private:
    void Follow(NpcMovement& customer, glm::vec3 place) const;

    Ref<SceneObject> thing;
    float gap = 0.95f;  // metres from one to the next

    PlayersWay way;
    float secondsStill = 0;
    bool holdOutMoney = false;
};
