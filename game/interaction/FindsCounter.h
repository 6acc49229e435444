#pragma once
#include "engine/scene/Scene.h"
#include "game/ui/localisation/TextID.h"

/// Belongs to one of several finds: tells the player how many of them she has by now.
class FindsCounter : public Component
{
public:
    void Describe(Description& description) override;

    void Tell();

private:
    std::vector<std::string> easterEggIDs;
    std::string picture;
    TextID thisFoundStringID;                    // about the one that she has just found
    TextID someFoundStringID, allFoundStringID;  // {found} and {all} stand for the numbers
};
