#pragma once
#include "engine/audio/music/Tune.h"
#include "engine/data/DataNode.h"

/// `instruments` must outlive the tune.
Tune ReadTune(const DataNode& file, const InstrumentBook& instruments);
