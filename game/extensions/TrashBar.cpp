/*
 * Draws the litter count of TrashManager as a share of its maximum, once at the start and then at
 * every change.
 */
#include "game/extensions/TrashBar.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Bar.h"
#include "game/extensions/TrashManager.h"

DESCRIBE(TrashBar) { FIELDS(ratingBar); }

void TrashBar::OnStarted()
{
    TrashManager& trash = *TrashManager::Instance();
    trash.OnTrashChanged.Add(this, &TrashBar::ShowTrash);
    ShowTrash(trash.GetCurrentTrash());
}

// Without the cast, whole-number division would show 0 for 5 of 20 instead of 0.25.
void TrashBar::ShowTrash(int count) { ratingBar->SetShare(static_cast<float>(count) / TrashManager::MAXIMUM_TRASH); }
