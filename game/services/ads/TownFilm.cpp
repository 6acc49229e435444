/*
 * Finds the line that a film has reached.
 */
#include "game/services/ads/TownFilm.h"

#include "engine/scene/Describe.h"

DESCRIBE(FilmLine) { FIELDS(at, textID, voice, part); }
DESCRIBE(TownFilm) { FIELDS(tune, parts, lines); }

const FilmLine* TownFilm::FindLine(float time, int part) const
{
    const FilmLine* found = nullptr;
    for (const FilmLine& line : lines)
        if (line.at <= time && (line.part < 0 || line.part == part))
            found = &line;
    // The last match wins: with lines at 0, 2 and 5, time 3 gives the one at 2.
    return found;
}
