/*
 * Checks that looping body clips close without a visible jump, and that tracks have a value at
 * their very end.
 */
#include "engine/animation/BodyClip.h"
#include "engine/data/DataNode.h"

#include <gtest/gtest.h>

TEST(BodyClips, LoopsEndAsTheyBegin)
{
    for (const auto& [name, clip] : ReadBodyClips(DataNode::FromFile("data/look/clips.json")))
        for (std::size_t i = 0; clip.isLoop && i < clip.tracks.size(); ++i)
            EXPECT_LT(glm::distance(clip.PoseAt(0).values[i], clip.PoseAt(clip.length * 0.9999f).values[i]), 0.5f)
                << name << ' ' << i;
}

TEST(BodyClipTracks, HaveAValueWhereARoundEndsAndTheNextBegins)
{
    constexpr float length = 1.9f;
    // The time asked for equals that of the last key, so no later key is there to blend with.
    const Track track{{{0, glm::vec3(1)}, {1, glm::vec3(2)}, {length, glm::vec3(1)}}};
    EXPECT_EQ(track.At(length, length), glm::vec3(1));
}
