#pragma once
#include "engine/scene/Scene.h"
#include "game/ui/widgets/ComponentPool.h"

class Button;
class LanguageText;
class MadingInteractionScript;
class MadingUIContentNode;
class MadingUISlotNode;

/// Where the player pins her posters to a wall board. They hang there at once.
class MadingUIScreen : public Component
{
public:
    void Describe(Description& description) override;

    void SetUI(MadingInteractionScript& board);
    void SelectContentNode(MadingUIContentNode& node);  // once more: none
    void SelectSlotNode(MadingUISlotNode& node);

    // For buttons.
    void OnClickEquip();
    void OnClickRemove();

private:
    void Hang(const std::string& poster);  // "" = nothing, at the chosen place
    void Refresh();
    void RefreshContentNodes();
    void RefreshButtons();
    void RefreshWords();

    Ref<MadingInteractionScript> currentBoard;

    const SceneObject* contentNodeTemplate = nullptr;
    Ref<SceneObject> contentNodeParent;
    ComponentPool<MadingUIContentNode> contentNodes;
    std::vector<Ref<MadingUISlotNode>> slotNodes;  // as many as the largest board has places
    Ref<MadingUIContentNode> selectedContentNode;
    Ref<MadingUISlotNode> selectedSlotNode;

    Ref<Button> equipBtn, removeBtn;
    Ref<LanguageText> posterName, posterTip;
};
