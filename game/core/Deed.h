#pragma once
#include "engine/data/CheckedName.h"
#include "engine/scene/Event.h"

/// What the player does, as quests ask for it.
enum class Deed
{
    Talk,     // with the one who gives the quest, unless something in the scene is left to do
    Serve,    // a customer: at which stand
    Employ,   // somebody who serves a customer: at which stand
    Unlock,   // a stand
    Upgrade,  // a stand
    Restock,  // a stand
    Buy,      // an item
    Sell,     // an item
    Throw,    // an item: into a bin
    Place,    // an item: anywhere
    Arrange,  // a chair in the canteen: which item it is
    Give,     // an item, to somebody who wants it
    Punch,    // somebody or something
    Catch,    // a thief
    Sweep,    // litter
    Open,     // the canteen
    Sleep,
    Walk,        // a metre
    Photograph,  // whatever she likes
    Wash,        // her hands
    Visit,       // a scene
    Deliver,     // what an errand sends her with: to whom
    Fight,       // until all who fight her are down; whoever leaves in the middle meets them again
    Help,        // somebody, with an errand: as maps call them
    Other        // something that only the story itself knows: it adds the progress
};

/// The id of the stand, the item or the scene that it is about.
struct DeedTarget : CheckedName
{
    using CheckedName::CheckedName;
};

void Describe(Description& description, DeedTarget& id);

namespace Deeds
{
/// Told by whoever lets her do it, with the id of what she did it to.
inline Event<Deed, std::string> done;
}  // namespace Deeds
