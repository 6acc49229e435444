/*
 * Fills one card with a prize's picture, name and rarity colour, and remembers the prize so that
 * the owned mark can be brought up to date whenever the card is enabled again.
 */
#include "game/shop/CaseSkinItem.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Box.h"
#include "engine/ui/pieces/Image.h"
#include "game/core/items/RewardData.h"
#include "game/ui/localisation/LanguageText.h"

DESCRIBE(CaseSkinItem) { FIELDS(itemIcon, itemRarity, itemNameText, ownedMark, cardRarity); }

void CaseSkinItem::Setup(const RewardData& newReward)
{
    reward = &newReward;
    itemIcon->SetPicture(reward->GetSpriteImg());
    // cardRarity is indexed by the rarity's value and needs a colour for each one in use.
    itemRarity->color = cardRarity[static_cast<int>(reward->itemRarity)];
    itemNameText->SetText(reward->GetNameFinal());
    OnEnabled();
}

void CaseSkinItem::OnEnabled()
{
    // A card can be enabled before Setup has given it a reward.
    if (reward)
        ownedMark->SetActive(reward->IsOwned());
}
