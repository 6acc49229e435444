#pragma once
struct PictureSettings;
struct PlayerData_Storage;

/// How the record counts presets. The same numbers stand for its shadows, where the last one means none.
enum GraphicQuality
{
    HighQuality,
    MediumQuality,
    LowQuality,
    CustomQuality  // the player has changed an option by hand
};

/// What the graphics options of the player's record mean.
namespace GraphicsOptions
{
/// Sets them all as the preset has them; a custom one leaves them as they are.
void TakePreset(PlayerData_Storage& record, int quality);

PictureSettings GetPictureSettings(const PlayerData_Storage& record);
}  // namespace GraphicsOptions
