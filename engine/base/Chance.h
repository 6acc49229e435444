#pragma once
#include <cstdint>

/// All chance of the game comes from here. The same seed brings the same game.
namespace Chance
{
void Seed(std::uint32_t seed);

int Whole(int from, int below);      // never `below` itself; `from` if there is nothing between
float Number(float from, float to);  // both ends may come
bool Happens(float chance);          // 0 never, 1 always

/// One of the list, which must not be empty.
template <class List> auto& OneOf(List& list) { return list[Whole(0, static_cast<int>(list.size()))]; }
}  // namespace Chance
