/*
 * Keeps the list and the count of the litter in the canteen and turns the count into a factor for
 * popularity. Adding, removing and loading all go through SetCurrentTrash, which limits the count,
 * passes the factor on and tells listeners. In other scenes these three do nothing.
 */
#include "game/extensions/TrashManager.h"

#include "engine/scene/Describe.h"
#include "game/core/PopularityRankManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"

#include <algorithm>

DESCRIBE(TrashManager)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(brellineScene, trashCountLowPenalty, lowPenalty, trashCountMedPenalty, medPenalty, trashCountHighPenalty,
           highPenalty, OnTrashChanged, OnTrashAdded, OnTrashRemoved);
}

void TrashManager::OnSingletonReady() { ReadSaveIfLate(*this); }

bool TrashManager::IsInCanteen() const { return World::GetSceneName() == brellineScene.name; }

void TrashManager::Load()
{
    if (!IsInCanteen())
        return;
    // Starts from nothing because the pieces report themselves again; an old list would make
    // AddTrashGameobject refuse them as known.
    trashGameobjectList.clear();
    SetCurrentTrash(0);
}

void TrashManager::SetCurrentTrash(int count)
{
    currentTrash = std::clamp(count, 0, MAXIMUM_TRASH);
    if (PopularityRankManager::HasInstance())
        PopularityRankManager::Instance()->trashFactor = GetTrashPercentageExp();
    OnTrashChanged.Raise(currentTrash);
}

float TrashManager::GetTrashPercentageExp() const
{
    // The highest threshold is asked first, so the three must rise. With the default values, 4
    // pieces give 1, 12 give 0.6 and 15 give 0.25.
    if (currentTrash >= trashCountHighPenalty)
        return 1 - highPenalty;
    if (currentTrash >= trashCountMedPenalty)
        return 1 - medPenalty;
    return currentTrash >= trashCountLowPenalty ? 1 - lowPenalty : 1;
}

void TrashManager::AddTrashGameobject(SceneObject& trash, int amount, bool showPopups)
{
    // A piece already in the list is ignored, so one that reports itself twice counts once.
    if (!IsInCanteen() || std::ranges::count(trashGameobjectList, Ref(&trash)) > 0)
        return;
    trashGameobjectList.push_back(&trash);
    SetCurrentTrash(currentTrash + amount);
    if (showPopups)
        WarnOf(currentTrash);
    OnTrashAdded.Raise(&trash);
}

void TrashManager::WarnOf(int count) const
{
    PopupTextManager& notices = *PopupTextManager::Instance();
    // Only an exact match warns: at 5 but not at 6, and again when the count has dropped to 4 and
    // returns to 5.
    if (count == trashCountLowPenalty)
    {
        notices.Tell("popup-sampah-low");
        OneTimePopUpManagers::Instance()->ShowPopUp(OneTimePopUpType::Sampah);
    }
    else if (count == trashCountMedPenalty)
        notices.Tell("popup-sampah-med");
    else if (count == trashCountHighPenalty)
        notices.Tell("popup-sampah-high");
}

bool TrashManager::RemoveTrashGameobject(SceneObject& trash)
{
    if (!IsInCanteen() || std::erase(trashGameobjectList, Ref(&trash)) == 0)
        return false;
    SetCurrentTrash(currentTrash - 1);
    OnTrashRemoved.Raise(&trash);
    return true;
}

SceneObject* TrashManager::GetTrashGameobject(const Choice& isWanted) const
{
    // Empty references are passed over before isWanted sees them, and without isWanted any piece
    // will do.
    const auto isMeant = [&](const Ref<SceneObject>& trash) { return trash && (!isWanted || isWanted(*trash)); };
    const auto oldest = std::ranges::find_if(trashGameobjectList, isMeant);
    return oldest != trashGameobjectList.end() ? oldest->Get() : nullptr;
}
