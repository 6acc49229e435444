/*
 * Dresses the PersonView above the object as somebody else when enabled, and by the view's own
 * known name again when disabled. Without a view, or with a name that Looks does not find, nothing
 * changes.
 */
#include "game/npcs/LooksLike.h"

#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"

DESCRIBE(LooksLike)
{
    FIELDS(person);
    if (!person.empty() && !Looks::People().Find(person))
        description.ReportFault("finds nobody called \"" + person + '"');
}

static void Dress(const SceneObject& object, const std::string& person)
{
    auto* const view = object.GetComponentInParents<PersonView>();
    if (const PersonLook* const look = view ? Looks::People().Find(person) : nullptr)
        view->Dress(*look);
}

void LooksLike::OnEnabled() { Dress(*object, person); }

void LooksLike::OnDisabled()
{
    if (const auto* const view = object->GetComponentInParents<PersonView>())
        Dress(*object, view->GetKnownName());
}
