/*
 * Turns the posters on a board into one text and back, and keeps the used marks in MadingManager
 * in step when a poster is hung or the board is destroyed. Interact opens the screen, which reads
 * the places and calls Hang. Loading a text only shows the posters; their marks come from
 * MadingManager::ReadSave.
 */
#include "game/activities/board/MadingInteractionScript.h"

#include "engine/scene/Describe.h"
#include "game/activities/board/MadingManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/ui/screens/GameUIScreensManager.h"

#include <sstream>

DESCRIBE(MadingWallSprite) { FIELDS(madingID, image); }
DESCRIBE(MadingInteractionScript)
{
    FIELDS(madingWallList);
    OPERATION(Interact);
}

/// One that nobody knows any more leaves the place empty, but keeps it.
void MadingWallSprite::Show(const std::string& poster)
{
    madingID = poster;
    const bool isKnown = !poster.empty() && MadingManager::Instance()->GetMadingData(poster);
    image->object->SetActive(isKnown);
    if (isKnown)
        image->SetModel(poster);
}

std::string MadingInteractionScript::GetItemProperties() const
{
    std::string posters;
    for (const MadingWallSprite& place : madingWallList)
        posters += (&place == &madingWallList.front() ? "" : "|") + place.madingID;
    return posters;
}

void MadingInteractionScript::SetItemProperties(const std::string& properties)
{
    std::istringstream posters(properties);
    std::string poster;
    for (MadingWallSprite& place : madingWallList)
    {
        // Once the text has run out, getline leaves the last poster in the string, so the stream
        // is checked: with three places, "poster-sea" fills the first and empties the others.
        std::getline(posters, poster, '|');
        place.Show(posters ? poster : "");
    }
}

void MadingInteractionScript::Hang(const std::string& poster, std::size_t place)
{
    // The old poster is freed first, so hanging the same one again leaves it marked as used.
    MadingManager::Instance()->UseMading(madingWallList[place].madingID, false);
    MadingManager::Instance()->UseMading(poster, true);
    madingWallList[place].Show(poster);
}

void MadingInteractionScript::Destroyed()
{
    for (const MadingWallSprite& place : madingWallList)
        MadingManager::Instance()->UseMading(place.madingID, false);
}

void MadingInteractionScript::Interact()
{
    AudioManager::Instance()->PlaySFX("Papan");
    GameUIScreensManager::Instance()->OpenMadingScreen(*this);
}
