#include "engine/audio/basics/Sound.h"

#include <algorithm>
#include <cmath>

SoundRef MakeSound(const std::vector<float>& samples, int channels)
{
    auto sound = std::make_shared<Sound>();
    sound->channels = channels;
    sound->samples.reserve(samples.size());
    for (float sample : samples)
        sound->samples.push_back(static_cast<int16_t>(std::lround(std::clamp(sample, -1.0f, 1.0f) * 32767)));
    return sound;
}
