/*
 * Checks that a file is written whole over an older, longer one, can be read and written by its
 * owner alone, and leaves nothing beside it in a folder made on the way.
 */
#include "platform/sys/files.h"

#include <gtest/gtest.h>

#include <filesystem>

#include <sys/stat.h>

namespace kx {
namespace {

TEST(Files, AreWrittenWholeAndLeaveNoTemporaryFile) {
    std::string folder = testing::TempDir() + "files_test/new";
    std::string path = folder + "/record";
    EXPECT_FALSE(readFile(path));
    // The length 16 keeps the zero byte in the string: 5 + 1 + 10 characters.
    std::string content("line\n\0after zero", 16);
    ASSERT_TRUE(writeFile(path, "an older and longer content than the new one"));
    ASSERT_TRUE(writeFile(path, content));
    EXPECT_EQ(readFile(path), content);
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
    struct stat info{};
    ::stat(path.c_str(), &info);
    EXPECT_EQ(info.st_mode & 0777, 0600u);

    EXPECT_FALSE(writeFile(path + "/below a file", "x"));
    EXPECT_FALSE(readFile(folder)) << "a folder is no file";
    std::filesystem::remove_all(testing::TempDir() + "files_test");
}

}  // namespace
}  // namespace kx
