#include "engine/audio/SoundName.h"

#include "engine/audio/Audio.h"
#include "engine/data/Describe.h"

void Describe(Description& description, SoundName& name)
{
    description.Visit(static_cast<std::string&>(name));
    if (description.IsText() && !name.empty() && !Audio::HasSound(name))
        description.ReportFault("finds no sound \"" + name + '"');
}
