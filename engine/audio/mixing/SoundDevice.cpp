/*
 * Connects a Mixer to the default sound card through SDL, which calls Render() on a thread of its
 * own whenever it needs frames. The mixer must therefore outlive the device. Open() gives null if
 * a step fails.
 */
#include "engine/audio/mixing/SoundDevice.h"

#include "engine/audio/mixing/Mixer.h"

#include <SDL.h>

std::unique_ptr<SoundDevice> SoundDevice::Open(Mixer& mixer)
{
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        return nullptr;

    SDL_AudioSpec wanted = {};
    wanted.freq = SampleRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 512;  // 12 ms: a punch is heard when it is seen
    wanted.userdata = &mixer;
    wanted.callback = [](void* mixer, Uint8* bytes, int size) {
        // SDL counts bytes: 4096 of them are 512 frames of two 4-byte floats.
        static_cast<Mixer*>(mixer)->Render(reinterpret_cast<float*>(bytes), size / static_cast<int>(2 * sizeof(float)));
    };
    const uint32_t device = SDL_OpenAudioDevice(nullptr, /*iscapture*/ 0, &wanted, nullptr, /*allowed_changes*/ 0);
    if (!device)
    {
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return nullptr;
    }
    // SDL opens a device paused; no sound comes before this.
    SDL_PauseAudioDevice(device, 0);
    return std::unique_ptr<SoundDevice>(new SoundDevice(device));
}

SoundDevice::~SoundDevice()
{
    SDL_CloseAudioDevice(device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}
