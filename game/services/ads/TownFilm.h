#pragma once
#include "engine/audio/SoundName.h"
#include "engine/scene/Scene.h"
#include "game/ui/localisation/TextID.h"

/// What is heard in a film and written below it, until the next line.
struct FilmLine
{
    void Describe(Description& description);

    float at = 0;  // seconds
    TextID textID;
    std::string voice;  // "Man": see data/sound/effects/people.json. Without one it is sung with the tune.
    int part = -1;      // of a film that goes on; below 0 in all of them
};

/// The root of a commercial, with its set, its people and its camera. What happens is a clip of its Animator.
class TownFilm : public Component
{
public:
    void Describe(Description& description) override;

    static constexpr float Length = 8;  // seconds

    /// The line of that moment; null before the first one.
    const FilmLine* FindLine(float time, int part) const;

    SoundName tune;
    int parts = 1;  // Each time it is shown it goes on, and begins anew after the last one.

private:
    std::vector<FilmLine> lines;  // in the order of their times
};
