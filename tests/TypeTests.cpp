/*
 * Reads the sources as plain text and fails when a type name turns up twice outside a namespace
 * block. One map from name to file goes through all calls, so clashes between folders are found
 * too.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>

/// Those that other files could see. Two of the same name would be mixed up while the program runs, without a warning.
static void FindTypes(const std::string& file, std::map<std::string, std::string>& fileOf)
{
    // Must match the whole line: an indented type or a declaration such as "class World;" does not
    // count.
    static const std::regex type(R"((struct|class|enum|enum class) (\w+)( final)?( : .*)?)");
    std::ifstream text(file);
    std::string line;
    bool isHidden = false;
    for (int number = 1; std::getline(text, line); ++number)
    {
        if (line.starts_with("namespace"))
            isHidden = true;
        else if (line.starts_with("}  // namespace"))
            isHidden = false;
        std::smatch match;
        if (isHidden || !std::regex_match(line, match, type))
            continue;
        const auto [known, isNew] = fileOf.try_emplace(match[2], file);
        EXPECT_TRUE(isNew) << file << ":" << number << ": there is a " << match[2] << " in " << known->second;
    }
}

TEST(Types, HaveNamesOfTheirOwn)
{
    std::map<std::string, std::string> fileOf;
    // The folders are relative, so the test has to run where all three lie.
    for (const std::string top : {"engine", "game", "tests"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(top))
            if (entry.path().extension() == ".h" || entry.path().extension() == ".cpp")
                FindTypes(entry.path().string(), fileOf);
}
