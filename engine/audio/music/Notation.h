#pragma once
#include "engine/data/DataNode.h"

#include <map>
#include <string>
#include <vector>

/// A note as it is written: which sign, when, how long. What the sign means depends on who plays it.
struct WrittenNote
{
    char sign = '1';               // a digit, or a letter for drums
    int octave = 0;                // from ' and ,
    int sharp = 0;                 // from # and b
    float strength = 0;            // 1 for !, -1 for ?
    bool hasGrace = false;         // from ~: a quick note from above comes first
    double start = 0, length = 1;  // beats
};

struct WrittenLine
{
    std::vector<WrittenNote> notes;
    int bars = 0;
};

/// Bars that have a name, so that lines can repeat them.
using Patterns = std::map<std::string, std::string>;

/// Reads a line of number notation; see the README of the data.
WrittenLine ReadLine(const DataNode& node, const Patterns& patterns, int beatsPerBar);
