#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace kx {

// A relative path names one of the game's own files, "config/shop/shop1Csv"; an absolute one any file.
std::string filePath(std::string_view path);
bool fileExists(std::string_view path);
std::optional<std::string> readFile(std::string_view path);
// Writes atomically: a crash at any moment leaves the old file. Only the user can read it.
// False, and a line in the log, when it could not be written.
bool writeFile(std::string_view path, std::string_view content);

// "assets" beside the program or in a folder above it.
const std::string& assetFolder();
void setAssetFolder(std::string folder);

// The user's own folder for settings and pictures: $KX_HOME, or "kx" where the desktop keeps such data.
const std::string& writableFolder();
void setWritableFolder(std::string folder);

}  // namespace kx
