#pragma once
#include "engine/scene/Managers.h"
#include "game/core/PlatformNumber.h"
#include "game/ui/screens/OpenableMenu.h"

#include <glm/vec2.hpp>

class DropDown;
class Label;
class OpenClosePopUp;
class Slider;
struct PlayerData_Storage;

/// Where the player sets how the game looks, sounds and feels. The record holds all of it; each change acts at once.
class SettingsScript : public SceneInstance<SettingsScript>, public OpenableMenu
{
public:
    void Describe(Description& description) override;
    void OpenMenu() override;
    void CloseMenu() override;
    void Save();  // when the player has closed it

    /// Puts into effect what the record says. It comes by itself when a scene starts, and when the record has been
    /// replaced: after a reset nobody has to call it.
    void LoadSetting();

    float GetViewDistance() const;  // in metres

    // For the pieces of the screen.
    void SelectSettingPanel(int index);
    void SetBGMVol(float volume);
    void SetSFXVol(float volume);
    void SetSens(float sensitivity);
    void SetLanguage(int language);
    void SetGraphicQuality(int quality);
    void SetRenderScale(float scale);
    void SetNpcComplexity(int complexity);
    void SetResolution(int index);  // of those that the display offers
    void SetWindowed(int isFullScreen);

protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

private:
    template <class Visitor> void VisitGraphicsOptions(const Visitor& visit);
    template <class T> void ChangeByHand(T PlayerData_Storage::*option, T value);
    void ResetData();
    void Apply();
    void ApplyWindow();
    void FollowWindow();
    void SetSettingsDisplay();
    void ShowGraphics();
    void ShowWindow();

    Ref<OpenClosePopUp> screen;
    std::vector<Ref<SceneObject>> selectionPanels;
    Ref<Slider> bgmSlider, sfxSlider, sensSlider, renderScaleSlider;
    Ref<Label> renderScaleText;
    Ref<DropDown> languageDropdown, graphicQualityDropdown, npcComplexityDropdown, resolutionDropdown, windowedDropdown;
    Ref<DropDown> textureQualityDropdown, lightingDropdown, postProcessDropdown, viewDistanceDropdown, shadowDropdown,
        antiliasingDropdown;

    std::vector<PlatformNumber> camFarClips;  // metres, by the view distance of the record
    std::vector<glm::ivec2> windowSizes;      // as they are offered
    bool npcComplexityPopupShown = false;     // since it was opened
};
