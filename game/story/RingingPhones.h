#pragma once
#include "engine/scene/Scene.h"
#include "game/core/audio/AudioID.h"
#include "game/ui/localisation/TextID.h"

class PersonView;
class Routine;

/// Everybody in the school gets their homework: first one phone rings, then a few, then all.
class RingingPhones : public Component
{
public:
    void Describe(Description& description) override;
    void Ring();  // for data

private:
    Routine RingAll();
    void RingAt(PersonView& person) const;

    TextID says;
    AudioID sound;
};
