#include "game/activities/paint/PaintCanScript.h"

#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"

DESCRIBE(PaintCanScript)
{
    FIELDS(paintID);
    if (!paintID.empty() && !Looks::Paints().Knows(paintID, {}))
        description.ReportFault("finds no paint \"" + paintID + '"');
}

void PaintCanScript::SetItemProperties(const std::string& properties)
{
    if (properties.empty())
        return;  // it has come out of a shop or a box, and holds what its template says
    paintID = properties;
    Show();
}

void PaintCanScript::Show() const
{
    if (Looks::Paints().Knows(paintID, {}))
        object->GetComponent<ModelView>()->SetSlot("main", paintID);
}
