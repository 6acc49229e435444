/*
 * Keeps a local copy of named texts and merges it with a shared JSON file. Reading and storing
 * touch the copy alone; names stored since the last merge wait in a set until a synchronisation or
 * the end of the run takes them to the file.
 */
#include "engine/platform/CloudStore.h"

#include "engine/data/Describe.h"
#include "engine/platform/Platform.h"
#include "engine/platform/StoredFile.h"
#include "engine/tween/Tween.h"

#include <set>

namespace
{
using Texts = std::map<std::string, std::string>;

/// What this device knows of the cloud, and has still to tell it.
struct CloudCopy
{
    StoredFile meetingPlace{Platform::GetUserFolder() + "/cloud/texts.json"};
    Texts texts;
    std::set<std::string> unsent;
    bool hasMetOthers = false;
};
std::unique_ptr<CloudCopy> copy;

CloudCopy& GetCopy()
{
    if (!copy)
        copy = std::make_unique<CloudCopy>();
    return *copy;
}

void MeetOthers()
{
    if (!CloudStore::isReachable)
        return;
    Texts shared;
    FromStoredJson(shared, copy->meetingPlace.Read());
    // At the first meeting a text that the file already has wins over ours; later ours wins. If
    // both have "a", the first merge keeps the file's "a", and a "a" stored afterwards replaces
    // it.
    for (const std::string& name : copy->unsent)
        if (copy->hasMetOthers || !shared.contains(name))
            shared[name] = copy->texts[name];
    if (!copy->unsent.empty())
        copy->meetingPlace.Write(ToJson(shared));
    copy->texts = std::move(shared);
    copy->unsent.clear();
    copy->hasMetOthers = true;
}
}  // namespace

std::string CloudStore::Read(const std::string& name)
{
    const auto found = GetCopy().texts.find(name);
    return found != GetCopy().texts.end() ? found->second : "";
}

void CloudStore::Store(const std::string& name, const std::string& text)
{
    GetCopy().texts[name] = text;
    GetCopy().unsent.insert(name);
}

void CloudStore::Synchronize()
{
    // MeetOthers uses the copy without creating it, so it has to exist before the answer comes.
    GetCopy();
    const auto answer = []
    {
        MeetOthers();
        synchronized.Raise();
    };
    CallLaterInRealTime(nullptr, answerTime, answer);
}

std::string CloudStore::GetDamaged() { return GetCopy().meetingPlace.GetDamaged(); }

void CloudStore::EndRun()
{
    if (copy && !copy->unsent.empty())
        MeetOthers();
    copy.reset();
}
