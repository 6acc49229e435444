#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Scene.h"
#include "game/core/audio/AudioID.h"

class AnimationOpenClose;
class Image;
class Label;
class LanguageText;
class ModelView;
struct LootboxPrize;

/// Opens a surprise box before the player's eyes.
class ClaimPanel : public Component
{
public:
    void Describe(Description& description) override;

    /// She lets the last one go herself; it takes its time.
    void Setup(const LootboxPrize& prize, const std::string& boxModel, bool isLast);

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    Routine OpenBox(std::string openModel, AudioID sound, bool isLast);

    Ref<SceneObject> stage;  // where the box stands before its camera
    Ref<ModelView> box;
    Ref<AnimationOpenClose> prizeAnime;
    Ref<Image> iconImage;
    Ref<Label> itemNameText;
    Ref<LanguageText> whereText;       // she finds it now
    Ref<Label> duplicateText;          // what she gets in its place
    Ref<SceneObject> duplicateBadge;   // holds it
    Ref<SceneObject> animationEffect;  // turns behind what is very rare
    std::vector<Color> colors;         // of the name, for each rarity
    std::vector<AudioID> sounds;       // likewise
    Ref<AnimationOpenClose> claimButton;
};
