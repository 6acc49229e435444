#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/QuestID.h"

class NPCControllerScript;

/// Somebody whom the player can call, and where they go then.
struct FriendToFetch
{
    Ref<NPCControllerScript> person;
    Ref<SceneObject> prompt, place;

    void Describe(Description& description);
};

/// Friends all over town. Each whom the player calls runs to their place, which is progress. When she comes back, as
/// many have arrived, beginning with the first of the list.
class FriendsToFetch : public Component
{
public:
    void Describe(Description& description) override;
    void Call(Ref<SceneObject> person);  // for data

protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    void Send(const FriendToFetch& who);

    QuestID questID;
    std::vector<FriendToFetch> friends;
};
