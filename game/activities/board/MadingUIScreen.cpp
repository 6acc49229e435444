/*
 * Lets the player choose a slot and a poster, and hangs or removes posters on the board given to
 * SetUI, which must be called before that. Each choice runs Refresh, which redraws nodes, buttons
 * and words from MadingManager and the two chosen nodes. Hanging goes through the board, which
 * updates the used marks, and then through SetUI again, which clears both choices.
 */
#include "game/activities/board/MadingUIScreen.h"

#include "engine/scene/Describe.h"
#include "engine/ui/Focus.h"
#include "game/activities/board/MadingInteractionScript.h"
#include "game/activities/board/MadingManager.h"
#include "game/activities/board/MadingUIContentNode.h"
#include "game/activities/board/MadingUISlotNode.h"
#include "game/quests/QuestManager.h"
#include "game/ui/localisation/LanguageText.h"

#include <algorithm>

DESCRIBE(MadingUIScreen)
{
    FIELDS(contentNodeTemplate, contentNodeParent, slotNodes, equipBtn, removeBtn, posterName, posterTip);
    OPERATION(OnClickEquip);
    OPERATION(OnClickRemove);
}

void MadingUIScreen::SetUI(MadingInteractionScript& board)
{
    currentBoard = &board;
    const auto& places = board.GetPlaces();
    for (std::size_t i = 0; i < slotNodes.size(); ++i)
    {
        slotNodes[i]->object->SetActive(i < places.size());
        if (i < places.size())
            slotNodes[i]->SetPoster(places[i].madingID);
    }
    selectedContentNode = nullptr;
    selectedSlotNode = nullptr;
    Refresh();
}

void MadingUIScreen::SelectContentNode(MadingUIContentNode& node)
{
    selectedContentNode = selectedContentNode == Ref(&node) ? nullptr : &node;
    Refresh();
}

void MadingUIScreen::SelectSlotNode(MadingUISlotNode& node)
{
    selectedSlotNode = selectedSlotNode == Ref(&node) ? nullptr : &node;
    Refresh();
}

// Needs a chosen poster; RefreshButtons shows the equip button only when there is one.
void MadingUIScreen::OnClickEquip() { Hang(selectedContentNode->madingContentID); }
void MadingUIScreen::OnClickRemove() { Hang(""); }

void MadingUIScreen::Hang(const std::string& poster)
{
    // Slots and places share their index, as SetUI fills them in order. A slot must be chosen, or
    // find gives the slot count; RefreshButtons hides both buttons without one.
    currentBoard->Hang(poster, std::ranges::find(slotNodes, selectedSlotNode) - slotNodes.begin());
    // Comes last, since poster can refer to the chosen node's own id, which the refresh writes
    // again.
    SetUI(*currentBoard);
}

void MadingUIScreen::Refresh()
{
    // Goes first, because it rewrites the ids in the nodes, which the buttons and words then read.
    RefreshContentNodes();
    for (const Ref<MadingUISlotNode>& node : slotNodes)
        node->isChosen = node == selectedSlotNode;
    RefreshButtons();
    RefreshWords();
}

/// Her own ones come first.
void MadingUIScreen::RefreshContentNodes()
{
    const MadingManager& posters = *MadingManager::Instance();
    std::vector<MadingData> shown = posters.GetAll();
    // Reorders a copy and keeps the list's order in both groups: with B and D unlocked, A B C D
    // becomes B D A C.
    std::ranges::stable_partition(shown, [&](const MadingData& poster) { return posters.IsUnlocked(poster.id); });
    const auto show = [&](int index, MadingUIContentNode& node)
    {
        const std::string& id = shown[index].id;
        node.SetVisual(posters.IsUsed(id), !posters.IsUnlocked(id), id);
        node.isChosen = selectedContentNode == Ref(&node);
    };
    contentNodes.Prewarm(static_cast<int>(shown.size()), *contentNodeTemplate, contentNodeParent.Get(), show);
}

void MadingUIScreen::RefreshButtons()
{
    const MadingManager& posters = *MadingManager::Instance();
    const std::string poster = selectedContentNode ? selectedContentNode->madingContentID : "";
    equipBtn->object->SetActive(selectedSlotNode && selectedContentNode);
    // A locked poster, or one that already hangs, leaves the button visible but not usable, so it
    // can't hang a poster twice.
    equipBtn->isInteractive = posters.IsUnlocked(poster) && !posters.IsUsed(poster);
    removeBtn->object->SetActive(selectedSlotNode && !selectedSlotNode->madingContentID.empty());
    if (equipBtn->object->IsActive() && equipBtn->isInteractive)
        Focus::Set(equipBtn.Get());
}

static TextID FindRiddle(const MadingData& poster)
{
    const bool canBeFound =
        poster.sinceQuest.empty() || QuestManager::Instance()->IsCompletedQuestClaimed(poster.sinceQuest);
    return canBeFound ? poster.riddleID : "posters-not-yet";
}

/// What is chosen, and where to look for it if she lacks it.
void MadingUIScreen::RefreshWords()
{
    const MadingManager& posters = *MadingManager::Instance();
    // Without a chosen poster, both texts fall back to the general ones.
    const MadingData* const poster =
        selectedContentNode ? posters.GetMadingData(selectedContentNode->madingContentID) : nullptr;
    const bool isRiddle = poster && !posters.IsUnlocked(poster->id);
    if (isRiddle)
        posterName->SetText("???");
    else
        posterName->SetStringIDText(poster ? poster->nameID : "posters-mine");
    posterTip->SetStringIDText(isRiddle                               ? FindRiddle(*poster)
                               : poster && posters.IsUsed(poster->id) ? "posters-hangs"
                                                                      : "posters-tip");
}
