#include "engine/audio/mixing/SoundDevice.h"

#include "engine/audio/mixing/Mixer.h"

#include <SDL.h>

SoundDevice::SoundDevice(Mixer& mixer)
{
    isAudible = Open(mixer);
    if (!isAudible)
    {
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
        Open(mixer);
        SDL_ResetHint(SDL_HINT_AUDIODRIVER);
    }
}

SoundDevice::~SoundDevice()
{
    if (device)
    {
        SDL_CloseAudioDevice(device);
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
}

bool SoundDevice::Open(Mixer& mixer)
{
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        return false;

    SDL_AudioSpec wanted = {};
    wanted.freq = SampleRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 512;  // 12 ms: a punch is heard when it is seen
    wanted.userdata = &mixer;
    wanted.callback = [](void* mixer, Uint8* bytes, int size) {
        static_cast<Mixer*>(mixer)->Render(reinterpret_cast<float*>(bytes), size / static_cast<int>(2 * sizeof(float)));
    };
    device = SDL_OpenAudioDevice(nullptr, /*iscapture*/ 0, &wanted, nullptr, /*allowed_changes*/ 0);
    if (!device)
    {
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    SDL_PauseAudioDevice(device, 0);
    return true;
}
