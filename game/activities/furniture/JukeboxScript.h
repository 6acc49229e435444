#pragma once
#include "engine/audio/AudioSource.h"
#include "game/inventory/ItemPropertiesHolder.h"

/// A jukebox of one's own. It plays beside the music of the place until it is switched off, wherever it goes.
class JukeboxScript : public Component, public ItemPropertiesHolder
{
public:
    void Describe(Description& description) override;
    std::string GetItemProperties() const override { return isOn ? "ON" : "OFF"; }
    void SetItemProperties(const std::string& properties) override { Switch(properties == "ON"); }

    void ToggleOnOff() { Switch(!isOn); }
    void TurnOff() { Switch(false); }

private:
    void Switch(bool isOnNow);

    bool isOn = false;

    /// Its object has all that belongs to the music, and is active with it. Null: the source beside this, if there is
    /// one.
    Ref<AudioSource> audio;
};
