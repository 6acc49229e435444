/*
 * Describes somebody's name and picture, and reports an icon that starts with a letter but names
 * nobody in Looks.
 */
#include "game/npcs/NPCIconData.h"

#include "engine/data/Describe.h"
#include "engine/people/PersonView.h"

#include <cctype>

DESCRIBE(NPCIconData)
{
    FIELDS(nameStringID, iconNPC);
    // The bytes of an emoji can be negative as char, which isalpha does not allow, hence the cast.
    const bool isName = !iconNPC.empty() && std::isalpha(static_cast<unsigned char>(iconNPC[0]));
    if (isName && !Looks::People().Find(iconNPC))
        description.ReportFault("finds nobody called \"" + iconNPC + '"');
}
