/*
 * Translates a quality preset into the single options of the record, and those options back into
 * picture settings. The presets are files, with separate ones for phones.
 */
#include "game/save/settings/GraphicsOptions.h"

#include "engine/data/Describe.h"
#include "engine/platform/Platform.h"
#include "engine/render/PictureSettings.h"
#include "game/save/PlayerData_Storage.h"

#include <algorithm>
#include <array>
#include <string>

static PictureSettings GetPreset(int quality)
{
    // In the order of GraphicQuality. There is no file for CustomQuality, so callers must keep 3
    // away from here.
    constexpr std::array files{"high", "medium", "low"};
    const std::string file = (Platform::isPhone ? "phone-" : "") + std::string(files[quality]);
    const auto* preset = LoadAsset<PictureSettings>("data/look/quality/" + file + ".json");
    return preset ? *preset : PictureSettings();
}

void GraphicsOptions::TakePreset(PlayerData_Storage& record, int quality)
{
    record.graphicQuality = quality;
    if (quality == CustomQuality)
        return;
    const PictureSettings preset = GetPreset(quality);
    record.textureQuality = preset.finestDetail;
    // Turns samples into a place in the row below: 2 gives 1, 4 gives 2, and 8 gives 4, which is
    // cut to 3.
    record.antiAliasing = std::min(preset.samples / 2, 3);
    record.lighting = preset.lamps > 0;
    record.postProcess = preset.hasPostEffects;
    record.shadow = record.viewDistance = quality;
    record.renderscale = preset.scale;
}

PictureSettings GraphicsOptions::GetPictureSettings(const PlayerData_Storage& record)
{
    // The shadow number picks the preset to start from, and the other options then overwrite their
    // parts of it. Without shadows it starts from the low one.
    const bool hasShadows = record.shadow <= LowQuality;
    PictureSettings settings = GetPreset(hasShadows ? record.shadow : LowQuality);
    if (!hasShadows)
        settings.shadowDistance = 0;
    settings.scale = record.renderscale;
    settings.samples = std::array{0, 2, 4, 8}[record.antiAliasing];
    if (!record.lighting)
        settings.lamps = 0;
    settings.hasPostEffects = record.postProcess;
    settings.finestDetail = record.textureQuality;
    return settings;
}
