#pragma once
#include "engine/scene/Scene.h"
#include "game/core/HiddenDisplay.h"
#include "game/core/PlayerHold.h"
#include "game/core/audio/AudioID.h"

class Routine;

/// Covers everything between two parts of a story.
struct StoryCard
{
    Ref<SceneObject> card;
    float seconds = 4;
    AudioID sound;

    void Describe(Description& description);
};

/// Shows its cards one after the other. The player waits meanwhile.
class StoryCards : public Component
{
public:
    void Describe(Description& description) override;
    void Show();  // for data; as soon as she has time

private:
    Routine ShowAll();
    void ShowOnly(int card);

    std::vector<StoryCard> cards;
    AudioID music;  // until they are over
    PlayerHold hold;
    HiddenDisplay hidden;
};
