/*
 * Renders a whole tune into samples with FluidSynth, without playing it aloud. PlayTune() loads
 * the sound font, seats each part on the channel of the same index, then writes sound up to each
 * key move before making it. The ringing after the last bar is folded onto the beginning so that
 * the tune can loop, and at last the loudness is evened out.
 */
#include "engine/audio/music/Orchestra.h"

#include "engine/audio/basics/Decibels.h"
#include "engine/audio/basics/Loudness.h"
#include "engine/audio/music/Performance.h"

#include <algorithm>
#include <filesystem>
#include <fluidsynth.h>
#include <omp.h>

namespace
{
/// FluidSynth without a sound card: it writes into our samples.
class Orchestra
{
public:
    Orchestra()
    {
        fluid_settings_setnum(settings, "synth.sample-rate", SampleRate);
        fluid_settings_setint(settings, "synth.chorus.active", 0);
        fluid_settings_setnum(settings, "synth.reverb.room-size", 0.55);
        fluid_settings_setnum(settings, "synth.reverb.damp", 0.35);
        fluid_settings_setnum(settings, "synth.reverb.level", 0.7);
        fluid_settings_setnum(settings, "synth.gain", 0.4);
        synth = new_fluid_synth(settings);
    }
    ~Orchestra()
    {
        // The synthesiser uses the settings, so it has to go first.
        delete_fluid_synth(synth);
        delete_fluid_settings(settings);
    }
    Orchestra(const Orchestra&) = delete;
    Orchestra& operator=(const Orchestra&) = delete;

    bool Load(const std::string& soundFont)
    {
        return fluid_synth_sfload(synth, soundFont.c_str(), /*reset_presets*/ 1) != FLUID_FAILED;
    }

    void Seat(const Tune& tune)
    {
        fluid_synth_activate_octave_tuning(synth, 0, 0, tune.name.c_str(), tune.tuning.data(), /*apply*/ 0);
        for (int channel = 0; channel < static_cast<int>(tune.parts.size()); ++channel)
        {
            const Part& part = tune.parts[channel];
            const Instrument& instrument = *part.instrument;
            // Set for melodic parts too, because FluidSynth makes channel 9 a drum channel by
            // default.
            fluid_synth_set_channel_type(synth, channel, instrument.IsKit() ? CHANNEL_TYPE_DRUM : CHANNEL_TYPE_MELODIC);
            fluid_synth_bank_select(synth, channel, instrument.IsKit() ? 128 : 0);
            fluid_synth_program_change(synth, channel, instrument.program);
            // On a kit the keys choose drums, not pitches, so the tune's scale is left out there.
            if (!instrument.IsKit())
                fluid_synth_activate_tuning(synth, channel, 0, 0, /*apply*/ 0);

            const auto set = [&](int control, float share)
            { fluid_synth_cc(synth, channel, control, static_cast<int>(std::clamp(share, 0.0f, 1.0f) * 127)); };
            // The square root undoes that squaring. The 0.7 leaves room above: a factor of 2 gives
            // 0.7 * 1.41 = 0.99, and beyond that the limit of 1 in set() cuts it off.
            constexpr int Vibrato = 1, Volume = 7, Pan = 10, Room = 91;
            // the synthesiser squares a channel's volume
            set(Volume, 0.7f * std::sqrt(FactorOfDecibels(instrument.volume + part.volume)));
            set(Pan, 0.5f + 0.5f * instrument.pan);
            set(Room, instrument.room);
            set(Vibrato, instrument.vibrato);
        }
    }

    void Move(const KeyMove& move)
    {
        if (move.force > 0)
            fluid_synth_noteon(synth, move.part, move.key, move.force);
        else
            fluid_synth_noteoff(synth, move.part, move.key);
    }

    void WriteUntil(size_t frame, std::vector<float>& stereo)
    {
        // Moves have to come in order of time: one whose frame is already written gets no earlier
        // sound. Several at the same frame write nothing between them, so they start together.
        const size_t done = stereo.size() / 2;
        if (frame <= done)
            return;
        // Resizing may move the buffer, so its address is taken afterwards. Left and right are
        // written to every second float, one place apart.
        stereo.resize(2 * frame);
        fluid_synth_write_float(synth, static_cast<int>(frame - done), stereo.data(), static_cast<int>(2 * done), 2,
                                stereo.data(), static_cast<int>(2 * done) + 1, 2);
    }

private:
    fluid_settings_t* settings = new_fluid_settings();
    fluid_synth_t* synth = nullptr;
};
}

/// What rings on after the last bar is heard over the first one, as if the players had gone on.
static void FoldTail(std::vector<float>& stereo, size_t frames)
{
    // The divisor is even, so left stays left: with 100 frames, index 205 goes to 5, both on the
    // right. A tail longer than the tune goes round several times.
    for (size_t i = 2 * frames; i < stereo.size(); ++i)
        stereo[i % (2 * frames)] += stereo[i];
    stereo.resize(2 * frames);
}

Samples PlayTune(const Tune& tune, const std::string& soundFont)
{
    // Has to precede the making of the synthesiser. It holds for the calling thread, so each
    // thread that plays a tune sets it anew.
    omp_set_num_threads(1);  // FluidSynth's helpers would take all cores, mostly to wait for each other
    Orchestra orchestra;
    if (!std::filesystem::exists(soundFont) || !orchestra.Load(soundFont))
        return {};
    orchestra.Seat(tune);

    constexpr size_t LongestTail = 6 * SampleRate;
    const size_t frames = tune.Frames();
    std::vector<float> stereo;
    stereo.reserve(2 * (frames + LongestTail));
    for (const KeyMove& move : Perform(tune))
    {
        orchestra.WriteUntil(move.frame, stereo);
        orchestra.Move(move);
    }
    // Six more seconds without moves let the last notes and the reverb ring out.
    orchestra.WriteUntil(frames + LongestTail, stereo);
    FoldTail(stereo, frames);

    constexpr float CommonLoudness = -27;  // well below the effects
    // Measured after folding, so the tail counts as part of the loop. A tune with loud at 3 aims
    // at -24.
    SetLoudness(stereo, 2, tune.Seconds(), CommonLoudness + tune.loud);
    return ToSamples(stereo);
}
