#pragma once
#include <functional>
#include <string_view>

/// A number for what has these bytes. Whatever has others has, as good as surely, another number.
inline std::size_t HashOf(const void* bytes, std::size_t size)
{
    return std::hash<std::string_view>{}({static_cast<const char*>(bytes), size});
}
