#pragma once
#include "engine/data/DataNode.h"
#include "engine/audio/music/Tune.h"

/// `instruments` must outlive the tune.
Tune ReadTune(const DataNode& file, const InstrumentBook& instruments);
