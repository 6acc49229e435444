/*
 * Reads a sheet into a talk and checks its paths. Read first collects the lines and hands their
 * words to addText, then checks that what each line and answer leads to exists, and at last
 * follows the talk from its first line to report those that cannot be reached. FindNext holds the
 * rule for where a line leads, and Follow walks by it.
 */
#include "game/ui/localisation/Talk.h"

#include "engine/data/DataNode.h"

#include <algorithm>
#include <set>

static const std::string end = "end";

static bool IsLine(const DataNode& row) { return row.Has("who") || row.Has("cue"); }

// One row with "who" or "cue" makes the whole sheet a talk; an empty sheet is none.
bool Talks::IsTalk(const DataNode& sheet) { return std::ranges::any_of(sheet.Items(), IsLine); }

static TalkLine ReadLine(const DataNode& row)
{
    row.AllowOnly({"who", "mood", "cue", "seconds", "answers", "line", "next", "English", "Indonesia"});
    TalkLine line{.who = row["who"].Text(),
                  .mood = row["mood"].Text(),
                  .cue = row["cue"].Text(),
                  .seconds = row["seconds"].Number(),
                  .name = row["line"].Text(),
                  .next = row["next"].Text()};
    const bool isSilent = !row.Has("English") && !row.Has("Indonesia");
    if (isSilent && line.seconds <= 0)
        row.Report("has neither words nor seconds");
    if (!isSilent && line.who.empty())
        row.Report("does not say who says it");
    return line;
}

/// Collects all lines that can come from that one on.
static void Follow(const Talk& talk, std::size_t line, std::set<std::size_t>& said)
{
    // Stops behind the last line and at a line already collected, so a talk that leads back to
    // itself does not go round forever.
    if (line >= talk.size() || !said.insert(line).second)
        return;
    const std::string& next = talk[line].next;
    if (talk[line].answers.empty())
        Follow(talk, Talks::FindNext(talk, line, next), said);
    // Where there are answers, the line's own next counts only for those that name none.
    for (const TalkAnswer& answer : talk[line].answers)
        Follow(talk, Talks::FindNext(talk, line, answer.next.empty() ? next : answer.next), said);
}

Talk Talks::Read(const std::string& name, const DataNode& sheet,
                 const std::function<void(const std::string& id, const DataNode& words)>& addText)
{
    Talk talk;
    for (const DataNode& row : sheet.Items())
    {
        talk.push_back(ReadLine(row));
        // The line is already in the list, so numbers begin at 1: the third row of
        // "gorengan-1-start" is "gorengan-1-start-3", and its second answer
        // "gorengan-1-start-3-answer-2". A row put in between shifts the ids of those after it.
        const std::string id = name + '-' + std::to_string(talk.size());
        if (row.Has("English") || row.Has("Indonesia"))
            addText(talk.back().textID = id, row);
        for (const DataNode& answer : row["answers"].Items())
        {
            answer.AllowOnly({"English", "Indonesia", "next"});
            std::vector<TalkAnswer>& answers = talk.back().answers;
            answers.push_back({id + "-answer-" + std::to_string(answers.size() + 1), answer["next"].Text()});
            addText(answers.back().textID, answer);
        }
    }

    // Runs after all rows are read, since a line may lead to a later one. A name that two lines
    // share is reported as well, because FindNext would take the first of them.
    const auto check = [&](std::size_t line, const std::string& next)
    {
        const bool isThere = next.empty() || next == end || std::ranges::count(talk, next, &TalkLine::name) == 1;
        if (!isThere)
            sheet[line].Report("leads to \"" + next + "\", which is not the name of one line");
    };
    for (std::size_t i = 0; i < talk.size(); ++i)
    {
        check(i, talk[i].next);
        for (const TalkAnswer& answer : talk[i].answers)
            check(i, answer.next);
    }
    std::set<std::size_t> said;
    Follow(talk, 0, said);
    for (std::size_t i = 0; i < talk.size(); ++i)
        if (!said.contains(i))
            sheet[i].Report("is never said: no line leads there");
    return talk;
}

std::size_t Talks::FindNext(const Talk& talk, std::size_t line, const std::string& next)
{
    if (next.empty())
        return line + 1;
    // A name that is not found gives the size of the talk, which is how "end" finishes it. The
    // last line without a next comes to the same number above.
    return std::ranges::find(talk, next, &TalkLine::name) - talk.begin();  // nobody is called "end"
}
