/*
 * Adds its pieces to the look of the person above it when enabled and takes them out when
 * disabled.
 */
#include "game/world/Hairstyle.h"

#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"

#include <algorithm>

DESCRIBE(Hairstyle)
{
    // The fields come first, as the check below needs wear to be filled.
    FIELDS(wear);
    for (const std::string& piece : wear)
        if (!Looks::Clothes().HasPiece(piece))
            description.ReportFault("finds no piece \"" + piece + '"');
}

void Hairstyle::OnEnabled()
{
    auto& person = *object->GetComponentInParents<PersonView>();
    PersonLook look = person.GetLook();
    look.wear.insert(look.wear.end(), wear.begin(), wear.end());
    person.Dress(look);
}

void Hairstyle::OnDisabled()
{
    auto& person = *object->GetComponentInParents<PersonView>();
    PersonLook look = person.GetLook();
    // The pieces are found by name, since others may have changed the list in the meantime.
    std::erase_if(look.wear, [&](const std::string& piece) { return std::ranges::count(wear, piece) > 0; });
    person.Dress(look);
}
