#pragma once
#include "engine/scene/Scene.h"

class NPCControllerScript;

/// A child who hides under a rug, and walks off with it when the player comes closer, until there is nowhere to go.
class TiptoeingRug : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    bool IsPlayerComing() const;
    void TiptoeAway();

    std::vector<Ref<SceneObject>> hidingPlaces;  // one after the other; nobody notices, of course

    std::size_t nextPlace = 0;
    NPCControllerScript* body = nullptr;
};
