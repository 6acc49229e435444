#pragma once
#include <functional>
#include <string>
#include <vector>

class DataNode;

/// What the player can say to a line, and the name of the line that follows.
struct TalkAnswer
{
    std::string textID, next;
};

/// What somebody says, or a silent moment in which only something happens.
struct TalkLine
{
    std::string textID;  // empty: nobody says anything
    std::string who;     // "sari"; her name is the text "name-sari"
    std::string mood;    // "happy", "sad" or "angry"
    std::string cue;     // what happens with it
    float seconds = 0;   // after which it goes on by itself; 0 = when the player wants
    std::vector<TalkAnswer> answers;
    std::string name, next;  // none: the next one in the list
};

/// People talk to the player. It stands beside the texts, in both languages: see data/LanguageLibrary/README.md.
using Talk = std::vector<TalkLine>;

namespace Talks
{
bool IsTalk(const DataNode& sheet);

/// Hands over the words. Their ids are the name of the talk and a number.
Talk Read(const std::string& name, const DataNode& sheet,
          const std::function<void(const std::string& id, const DataNode& words)>& addText);

/// Where it goes on; the size of the talk if that was all.
std::size_t FindNext(const Talk& talk, std::size_t line, const std::string& next);
}  // namespace Talks
