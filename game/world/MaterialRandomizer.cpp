/*
 * Paints a model or a person with one set of slots and paints drawn from a list, then gives the
 * followers the same set. RandomizeMaterial and PaintAgain both end in ApplyMaterialIdx, which
 * keeps the number it used in randomMatIdx so that the choice can be repeated. An empty list
 * changes nothing.
 */
#include "game/world/MaterialRandomizer.h"

#include "engine/base/Chance.h"
#include "engine/models/ModelView.h"
#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"

DESCRIBE(MaterialRandomizer)
{
    FIELDS(randomMaterials, followers);
    for (const Slots& choice : randomMaterials)
        for (const auto& [slot, paint] : choice)
            if (!Looks::Paints().Knows(paint, {}))
                description.ReportFault("finds no paint \"" + paint + '"');
    OPERATION(RandomizeMaterial);
    OPERATION(PaintAgain);
}

void MaterialRandomizer::RandomizeMaterial()
{
    ApplyMaterialIdx(Chance::Whole(0, static_cast<int>(randomMaterials.size())));
}

void MaterialRandomizer::ApplyMaterialIdx(int index)
{
    const int count = static_cast<int>(randomMaterials.size());
    if (count == 0)
        return;
    // Of three sets, 2 is taken as it is, while 3 or -1 draws anew from 0 to 2.
    randomMatIdx = index >= 0 && index < count ? index : Chance::Whole(0, count);
    const Slots& chosen = randomMaterials[randomMatIdx];

    if (auto* const thing = object->GetComponentInParents<ModelView>())
        for (const auto& [slot, paint] : chosen)
            thing->SetSlot(slot, paint);
    else if (auto* const person = object->GetComponentInParents<PersonView>())
    {
        // Works on a copy, so slots that the set does not name keep their colours.
        PersonLook look = person->GetLook();
        for (const auto& [slot, paint] : chosen)
            look.colors[slot] = paint;
        person->Dress(look);
    }
    for (const Ref<ModelView>& follower : followers)
        for (const auto& [slot, paint] : chosen)
            follower->SetSlot(slot, paint);
}
