#include "engine/data/Json.h"

#include "engine/data/Faults.h"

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

std::string PlaceIn(const std::string& place, const std::string& step)
{
    return place + (place.back() == ':' ? ' ' : '/') + step;
}
