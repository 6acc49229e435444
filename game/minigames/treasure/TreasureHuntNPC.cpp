#include "game/minigames/treasure/TreasureHuntNPC.h"

#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"

DESCRIBE(TreasureHuntNPC)
{
    FIELDS(looks);
    OPERATION(MoveEyepatch);
}

/// For a moment one sees that there is an eye under it.
void TreasureHuntNPC::MoveEyepatch()
{
    constexpr float moment = 0.9f;
    isOnOtherEye = !isOnOtherEye;
    Wear(looks[0]);
    CallLater(this, moment, [this] { Wear(looks[isOnOtherEye ? 2 : 1]); });
}

void TreasureHuntNPC::Wear(const std::string& look) const
{
    if (const PersonLook* const known = Looks::People().Find(look))
        object->GetComponent<PersonView>()->Dress(*known);
}
