#include "engine/data/Json.h"

#include "engine/data/Faults.h"

#include <charconv>

Json ParseJson(const std::string& text, const std::string& file)
{
    if (text.empty())
        return {};  // a file that cannot be read has been reported
    try
    {
        return Json::parse(text, nullptr, /*exceptions*/ true, /*comments*/ true);
    }
    catch (const Json::exception& error)
    {
        ReportDataFault(file + ": " + error.what());
        return {};
    }
}

/// For 1e999 the library refuses the whole text. What it gets instead is still too big for any field.
static std::string WithoutInfinity(std::string text)
{
    bool isInText = false;
    for (std::size_t i = 0; i < text.size(); ++i)
        if (text[i] == '"')
            isInText = !isInText;
        else if (isInText)
            i += text[i] == '\\';
        else
        {
            double number = 0;
            const char* const start = text.data() + i;
            const auto [end, error] = std::from_chars(start, text.data() + text.size(), number);
            if (error == std::errc::result_out_of_range)
                text.replace(i, end - start, "1e300");
        }
    return text;
}

Json ParseStoredJson(const std::string& text)
{
    constexpr int deepest = 100;  // what lies far deeper would overflow the stack
    bool isTooDeep = false;
    const auto isInReach = [&isTooDeep](int depth, Json::parse_event_t, const Json&)
    {
        isTooDeep = isTooDeep || depth > deepest;
        return !isTooDeep;
    };
    const auto parse = [&isInReach](const std::string& text)
    { return Json::parse(text, isInReach, /*exceptions*/ false, /*comments*/ true); };
    Json json = parse(text);
    if (json.is_discarded())
        json = parse(WithoutInfinity(text));
    return isTooDeep ? Json(Json::value_t::discarded) : json;
}

std::string PlaceIn(const std::string& place, const std::string& step)
{
    if (place.empty())
        return step;
    return place + (place.back() == ':' ? ' ' : '/') + step;
}
