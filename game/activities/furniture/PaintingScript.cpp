/*
 * Steps through a set of pictures and restores the shown one from its index, saved as a number.
 */
#include "game/activities/furniture/PaintingScript.h"

#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "game/ui/notify/PopupTextManager.h"

#include <charconv>

DESCRIBE(PaintingScript)
{
    FIELDS(paintings, paintingIdx);
    for (const TextID& painting : paintings)
        if (const std::string fault = Looks::Models().FindFault(painting, {}); !fault.empty())
            description.ReportFault(fault);
    OPERATION(InteractGetNextPainting);
}

void PaintingScript::SetItemProperties(const std::string& properties)
{
    // Set beforehand, because from_chars leaves the index untouched when the text is empty or no
    // number.
    paintingIdx = 0;
    std::from_chars(properties.data(), properties.data() + properties.size(), paintingIdx);
    Show();
}

void PaintingScript::InteractGetNextPainting()
{
    // With three paintings, 2 goes back to 0. The cast makes an empty set give -1, not a huge
    // unsigned number.
    paintingIdx = paintingIdx < static_cast<int>(paintings.size()) - 1 ? paintingIdx + 1 : 0;
    Show();
    if (HasPicture())
        PopupTextManager::Instance()->Tell(paintings[paintingIdx], {.icon = "🖼️"});
}

void PaintingScript::Show()
{
    if (HasPicture())
        object->GetComponent<ModelView>()->SetModel(paintings[paintingIdx]);
}
