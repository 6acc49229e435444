/*
 * Counts how many of its own finds are in the saved list and shows that in a popup. The new find
 * must be in the list before Tell is called, or it is missing from the number.
 */
#include "game/interaction/FindsCounter.h"

#include "engine/scene/Describe.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>

DESCRIBE(FindsCounter)
{
    FIELDS(easterEggIDs, picture, thisFoundStringID, someFoundStringID, allFoundStringID);
    OPERATION(Tell);
}

void FindsCounter::Tell()
{
    const auto isFound = [&list = OfflineDataManager::Instance()->easterEggList](const std::string& id)
    { return std::ranges::count(list, id) > 0; };
    // Counts over its own IDs, so other finds in the list change nothing. With 2 of 5 the subtext
    // is the one for some, with 5 of 5 the one for all.
    const std::size_t found = std::ranges::count_if(easterEggIDs, isFound), all = easterEggIDs.size();
    PopupTextManager::Instance()->Tell(
        thisFoundStringID, {.SubtextID = found < all ? someFoundStringID : allFoundStringID,
                            .icon = picture,
                            .duration = 6,
                            .substituteText = {{"{found}", std::to_string(found)}, {"{all}", std::to_string(all)}}});
}
