/*
 * Carries the player's settings between the saved record, the pieces of the screen and the engine.
 * A piece calls a setter, the setter writes to the record, and Apply or ApplyWindow passes the
 * record on to the picture, the player's camera and the window. ShowGraphics and ShowWindow go the
 * other way, from the record to the pieces. As the pieces report those changes too, the graphics
 * setters compare with the record first, which ends the circle. Loading waits in OnFrame until the
 * save file has been read.
 */
#include "game/save/settings/SettingsScript.h"

#include "engine/platform/GameWindow.h"
#include "engine/platform/Platform.h"
#include "engine/platform/Preferences.h"
#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/DropDown.h"
#include "engine/ui/pieces/Label.h"
#include "engine/ui/pieces/Slider.h"
#include "game/core/SwitchObjects.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/player/view/SmoothLook.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/settings/GraphicsOptions.h"
#include "game/ui/popups/UIUtilityManager.h"
#include "game/ui/screens/OpenClosePopUp.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

DESCRIBE(SettingsScript)
{
    FIELDS(screen, selectionPanels, bgmSlider, sfxSlider, sensSlider, renderScaleSlider, renderScaleText,
           languageDropdown, graphicQualityDropdown, npcComplexityDropdown, resolutionDropdown, windowedDropdown,
           textureQualityDropdown, lightingDropdown, postProcessDropdown, viewDistanceDropdown, shadowDropdown,
           antiliasingDropdown, camFarClips);
    OPERATION(OpenMenu);
    OPERATION(Save);
    OPERATION(SelectSettingPanel);
    OPERATION(SetBGMVol);
    OPERATION(SetSFXVol);
    OPERATION(SetSens);
    OPERATION(SetLanguage);
    OPERATION(SetGraphicQuality);
    OPERATION(SetRenderScale);
    OPERATION(SetNpcComplexity);
    OPERATION(SetResolution);
    OPERATION(SetWindowed);
}

/// The drop-downs of the options that a preset sets.
template <class Visitor> void SettingsScript::VisitGraphicsOptions(const Visitor& visit)
{
    // Each box is paired with a pointer to its field in the record. OnStarted and ShowGraphics
    // both walk this list, so an option added here gets its listener and its display together.
    visit(*textureQualityDropdown, &PlayerData_Storage::textureQuality);
    visit(*lightingDropdown, &PlayerData_Storage::lighting);
    visit(*postProcessDropdown, &PlayerData_Storage::postProcess);
    visit(*viewDistanceDropdown, &PlayerData_Storage::viewDistance);
    visit(*shadowDropdown, &PlayerData_Storage::shadow);
    visit(*antiliasingDropdown, &PlayerData_Storage::antiAliasing);
}

void SettingsScript::OnCreated()
{
    SceneInstance::OnCreated();
    // FollowWindow is hooked up only off the phone, so there the shape of the window never
    // overwrites fullScreen and resolution.
    if (!Platform::isPhone)
        GameWindow::reshaped.Add(this, &SettingsScript::FollowWindow);
}

void SettingsScript::OnStarted()
{
    // The listener outlives this visit, so it copies the member pointer; a reference to the
    // parameter would dangle.
    VisitGraphicsOptions([this](DropDown& box, int PlayerData_Storage::*option)
                         { box.OnChange.Add(this, [=, this](int value) { ChangeByHand(option, value); }); });
}

void SettingsScript::OnFrame()
{
    const OfflineDataManager& save = *OfflineDataManager::Instance();
    // Asked each frame, because the save may finish loading after this scene has started.
    // LoadSetting notes this script as loaded, which keeps it from running again on the next
    // frame.
    if (save.hasFinishedLoadSaveFile && !save.HasLoaded(*this))
        LoadSetting();
}

void SettingsScript::LoadSetting()
{
    OfflineDataManager::Instance()->NoteLoaded(*this);
    // The mark lies in the preferences of the device and not in the record. The reset comes before
    // Apply, so the fresh values take effect in the same call.
    if (!Preferences::Has("SettingData"))
    {
        ResetData();
        Preferences::SetNumber("SettingData", 1);
    }
    Apply();
    ApplyWindow();
}

/// The first start on this device: the record may come from another one.
void SettingsScript::ResetData()
{
    OfflineDataManager& save = *OfflineDataManager::Instance();
    const PlayerData_Storage fresh = OfflineDataManager::NewPlayer();
    save.SetBGMVol(fresh.bgmVol);
    save.SetSFXVol(fresh.sfxVol);
    save.camSensitivity = fresh.camSensitivity;
    GraphicsOptions::TakePreset(save, fresh.graphicQuality);
}

// The recorded number is used directly as an index: 2 takes the third entry. camFarClips therefore
// needs an entry for every value that the drop-down can give.
float SettingsScript::GetViewDistance() const { return camFarClips[OfflineDataManager::Instance()->viewDistance]; }

void SettingsScript::Apply()
{
    const PlayerData_Storage& save = *OfflineDataManager::Instance();
    // The picture needs no player and is set first. The camera and the mouse belong to the player,
    // so in a scene without one the method ends after this.
    Picture::settings = GraphicsOptions::GetPictureSettings(save);
    if (!PlayerScript::HasInstance())
        return;
    const PlayerScript& player = *PlayerScript::Instance();
    player.playerCamera->farClip = GetViewDistance();
    player.playerMovementScript->smoothLook->sensitivityMouse = save.camSensitivity;
}

// The record keeps the size of a window as one number: 19201080.
static int NumberOf(glm::ivec2 size) { return size.x * 10000 + size.y; }
// Undoes NumberOf: 19201080 / 10000 gives 1920, and the remainder is 1080. This holds as long as
// the height stays below 10000.
static glm::ivec2 SizeOf(int resolution) { return {resolution / 10000, resolution % 10000}; }

void SettingsScript::ApplyWindow()
{
    const PlayerData_Storage& save = *OfflineDataManager::Instance();
    if (Platform::isPhone)
        return GameWindow::SetFrameRate(60);  // more would empty the battery
    // Without a recorded size the window keeps the one it has; SizeOf would make 0 × 0 of a zero.
    if (save.resolution > 0)
        GameWindow::SetSizeOnDesktop(SizeOf(save.resolution));
    GameWindow::SetFullScreen(save.fullScreen);
}

/// The player also changes it with the mouse and with F11.
void SettingsScript::FollowWindow()
{
    OfflineDataManager& save = *OfflineDataManager::Instance();
    save.fullScreen = GameWindow::IsFullScreen();
    // In full screen the recorded size stays as it was, so the way back to a window still knows
    // it.
    if (!save.fullScreen)
        save.resolution = NumberOf(GameWindow::GetSizeOnDesktop());
    ShowWindow();
}

void SettingsScript::OpenMenu()
{
    SetSettingsDisplay();
    // Cleared at each opening, so that SetNpcComplexity can show its notice once more.
    npcComplexityPopupShown = false;
    screen->OpenMenu();
}

void SettingsScript::CloseMenu() { screen->CloseMenu(); }

void SettingsScript::Save() { OfflineDataManager::Instance()->SaveAllData(); }

void SettingsScript::SelectSettingPanel(int index)
{
    // All panels go off before the chosen one goes on, so that no earlier one stays visible. The
    // index must lie within selectionPanels.
    SwitchObjects(selectionPanels, false);
    selectionPanels[index]->SetActive(true);
}

/// The pieces tell of what changes on them, also here. Where the record has the value already, that does nothing.
void SettingsScript::SetSettingsDisplay()
{
    const PlayerData_Storage& save = *OfflineDataManager::Instance();
    bgmSlider->SetValue(save.bgmVol);
    sfxSlider->SetValue(save.sfxVol);
    sensSlider->SetValue(save.camSensitivity);
    languageDropdown->SetValue(static_cast<int>(save.languageUsed));
    npcComplexityDropdown->SetValue(save.npcComplexity);
    ShowGraphics();
    ShowWindow();
}

// Called after a preset and after a change by hand as well, since a preset can move many boxes and
// a single option turns the quality to custom.
void SettingsScript::ShowGraphics()
{
    const PlayerData_Storage& save = *OfflineDataManager::Instance();
    graphicQualityDropdown->SetValue(save.graphicQuality);
    VisitGraphicsOptions([&](DropDown& box, int PlayerData_Storage::*option) { box.SetValue(save.*option); });
    renderScaleSlider->SetValue(save.renderscale);
    // The record holds a share: 0.75 is shown as 75%.
    renderScaleText->text = fmt::format("{:.0f}%", save.renderscale * 100);
}

void SettingsScript::ShowWindow()
{
    const bool isFullScreen = OfflineDataManager::Instance()->fullScreen;
    // False and true become 0 and 1, so the second entry of this box stands for full screen, as
    // SetWindowed reads it.
    windowedDropdown->SetValue(isFullScreen);
    resolutionDropdown->isInteractive = !isFullScreen;
    // The options are rebuilt from windowSizes in the same order, because SetResolution uses the
    // index of the option to look up the size there.
    resolutionDropdown->ClearOptions();
    windowSizes = GameWindow::GetSizesOnDesktop();
    for (const glm::ivec2 size : windowSizes)
        resolutionDropdown->AddOptions({fmt::format("{} × {}", size.x, size.y)});
    const auto current = std::ranges::find(windowSizes, GameWindow::GetSizeOnDesktop());
    resolutionDropdown->SetValue(static_cast<int>(current - windowSizes.begin()));
}

void SettingsScript::SetBGMVol(float volume) { OfflineDataManager::Instance()->SetBGMVol(volume); }

void SettingsScript::SetSFXVol(float volume) { OfflineDataManager::Instance()->SetSFXVol(volume); }

void SettingsScript::SetSens(float sensitivity)
{
    OfflineDataManager::Instance()->camSensitivity = sensitivity;
    Apply();
}

void SettingsScript::SetLanguage(int language)
{
    OfflineDataManager::Instance()->SetLanguageUsed(static_cast<Language>(language));
}

void SettingsScript::SetGraphicQuality(int quality)
{
    OfflineDataManager& save = *OfflineDataManager::Instance();
    // Keeps a report from the box itself from loading a preset. When ChangeByHand has stored
    // CustomQuality and ShowGraphics moves the box to it, the call ends here and the player's own
    // choices survive.
    if (save.graphicQuality == quality)
        return;
    GraphicsOptions::TakePreset(save, quality);
    Apply();
    ShowGraphics();
}

template <class T> void SettingsScript::ChangeByHand(T PlayerData_Storage::*option, T value)
{
    OfflineDataManager& save = *OfflineDataManager::Instance();
    // The exchange stores the new value and returns the old one. Going from 2 to 1 returns 2 and
    // continues; a second report of 1 returns 1 and stops. Without this, merely showing a preset
    // would turn it into a custom quality.
    if (std::exchange(save.*option, value) == value)
        return;
    save.graphicQuality = CustomQuality;
    Apply();
    ShowGraphics();
}

// The scale counts as one of the graphics options: moving the slider also sets the quality to
// custom.
void SettingsScript::SetRenderScale(float scale) { ChangeByHand(&PlayerData_Storage::renderscale, scale); }

void SettingsScript::SetNpcComplexity(int complexity)
{
    const bool isChange = std::exchange(OfflineDataManager::Instance()->npcComplexity, complexity) != complexity;
    const bool isInPlay = PlayerScript::HasInstance();
    // The flag is exchanged last, only if the value has changed and a player is in the scene. A
    // change made elsewhere thus does not use up the notice.
    if (isChange && isInPlay && !std::exchange(npcComplexityPopupShown, true))
        UIUtilityManager::Instance()->ShowPopUpWindow({.contents = {{.contentStringID = "settings-crowd-later"}}});
}

void SettingsScript::SetResolution(int index)
{
    GameWindow::SetSizeOnDesktop(windowSizes[index]);  // which the record follows
}

void SettingsScript::SetWindowed(int isFullScreen)
{
    // The record is written first, because ApplyWindow and ShowWindow both read it; the latter
    // then locks or frees the list of sizes.
    OfflineDataManager::Instance()->fullScreen = isFullScreen;
    ApplyWindow();
    ShowWindow();
}
