/*
 * Hands a sound's name to DescribeName, with Audio::HasSound as its check.
 */
#include "engine/audio/SoundName.h"

#include "engine/audio/Audio.h"

void Describe(Description& description, SoundName& name) { DescribeName(description, name, "sound", Audio::HasSound); }
