#include "platform/sys/files.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <set>

namespace kx {
namespace {

// A text that sends the player to a button, a window, a shop or an item writes its name in 「」. The thing itself must
// bear exactly this name: as a whole text of a layout, a table or the code.
TEST(Names, TextsNameWhatExists) {
    constexpr std::string_view kOpen = "「", kClose = "」";
    std::set<std::string, std::less<>> texts;
    std::map<std::string, std::string> named;  // and the file that does it
    for (const std::string& folder :
         {filePath("config"), filePath("layout"), filePath("localserver"), std::string("src")})
        for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            if (!entry.is_regular_file()) continue;
            const std::string path = std::filesystem::absolute(entry.path()), content = readFile(path).value_or("");
            for (std::size_t begin = 0, end; begin < content.size(); begin = end + 1) {
                end = std::min(content.find_first_of("\",\n", begin), content.size());
                texts.insert(content.substr(begin, end - begin));
            }
            for (std::size_t at = 0; (at = content.find(kOpen, at)) != std::string::npos;) {
                at += kOpen.size();
                named.emplace(content.substr(at, content.find(kClose, at) - at), path);
            }
        }
    EXPECT_GT(named.size(), 30u);
    for (const auto& [name, path] : named) {
        constexpr std::size_t kCharacter = 3;  // one alone, as in 「福」字, is no name
        bool isName = name.size() > kCharacter && name.find_first_of("%\"") == std::string::npos;
        EXPECT_TRUE(!isName || texts.contains(name)) << path << " names 「" << name << "」, which nothing is called";
    }
}

}  // namespace
}  // namespace kx
