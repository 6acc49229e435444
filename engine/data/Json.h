#pragma once
#include <nlohmann/json.hpp>
#include <string>

// Only the sources of this folder know the JSON library.

using Json = nlohmann::ordered_json;

/// JSON with comments. What cannot be read is reported, and gives nothing.
Json ParseJson(const std::string& text, const std::string& file);

/// The same without a report: discarded if it is faulty, but not for a number that is too big.
Json ParseStoredJson(const std::string& text);

/// "data/items/ball.json:" and "price" make "data/items/ball.json: price"; further steps are parted by "/".
std::string PlaceIn(const std::string& place, const std::string& step);
