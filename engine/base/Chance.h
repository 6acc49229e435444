#pragma once
#include <cstdint>
#include <functional>

/// All chance of the game comes from here. The same seed brings the same game.
namespace Chance
{
void Seed(std::uint32_t seed);

int Whole(int from, int below);      // never `below` itself; `from` if there is nothing between
float Number(float from, float to);  // both ends may come
bool Happens(float chance);          // 0 never, 1 always

/// One of the list, which must not be empty.
template <class List> auto& OneOf(List& list) { return list[Whole(0, static_cast<int>(list.size()))]; }

/// The sum of what each of them has.
template <class List, class Share> float SumOf(const List& list, Share share)
{
    float sum = 0;
    for (const auto& each : list)
        sum += std::invoke(share, each);
    return sum;
}

/// One of the list, which must not be empty, as often as its share says against those of the others. The roll lies
/// between 0 and their sum.
template <class List, class Share> auto& OneByShare(List& list, Share share, float roll)
{
    for (auto& each : list)
    {
        if (roll <= std::invoke(share, each))
            return each;
        roll -= std::invoke(share, each);
    }
    return list.back();  // sums are not exact
}
template <class List, class Share> auto& OneByShare(List& list, Share share)
{
    return OneByShare(list, share, Number(0, SumOf(list, share)));
}
}  // namespace Chance
