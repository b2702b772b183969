#include "platform/sys/files.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <unistd.h>

// Linked into every test program: nothing it stores reaches the user's own folder.
namespace {
struct Home {
    std::string folder = testing::TempDir() + "kx_test_" + std::to_string(getpid());
    Home() { kx::setWritableFolder(folder); }
    ~Home() { std::filesystem::remove_all(folder); }
} g_home;
}  // namespace
