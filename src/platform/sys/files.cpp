/*
 * Locates the asset and writable folders and reads and writes whole files. Each folder is searched
 * for on first use and kept in a static string that its setter replaces. Relative paths are taken
 * from the asset folder, absolute ones as they are. Writing goes to a temporary file that is
 * renamed over the target, so a reader finds the old content or the new, not a part.
 */
#include "platform/sys/files.h"

#include "platform/log.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace kx {

namespace fs = std::filesystem;

namespace {

std::string findAssets() {
    char* base = SDL_GetBasePath();
    fs::path folder = base ? fs::path(base) : fs::current_path();
    SDL_free(base);
    // Climbs towards the root: from /opt/kx/bin it tries that folder, /opt/kx and /opt, and stops
    // at / without trying it.
    for (; folder.has_relative_path(); folder = folder.parent_path()) {
        std::error_code none;
        if (fs::is_directory(folder / "assets", none)) return folder / "assets";
    }
    echoWarning("no folder \"assets\" beside or above the program");
    return "assets";
}

std::string findWritable() {
    if (const char* home = std::getenv("KX_HOME")) return home;
    if (const char* data = std::getenv("XDG_DATA_HOME")) return fs::path(data) / "kx";
    if (const char* home = std::getenv("HOME")) return fs::path(home) / ".local/share/kx";
    return fs::temp_directory_path() / "kx";
}

std::string& assets() {
    static std::string folder = findAssets();
    return folder;
}

std::string& writable() {
    static std::string folder = findWritable();
    return folder;
}

// Nothing when there is no regular file.
std::optional<std::size_t> sizeOfFile(const std::string& path) {
    struct stat status;
    if (::stat(path.c_str(), &status) != 0 || !S_ISREG(status.st_mode)) return {};
    return static_cast<std::size_t>(status.st_size);
}

// Reads errno, so it must run before another system call can change it; writeFile() therefore
// calls it ahead of unlink().
bool failed(std::string_view path) {
    echoError("cannot write ", path, ": ", std::strerror(errno));
    return false;
}

// One write() may take only part of the content: if 4 of 10 bytes went out, the next round starts
// at the fifth. An interrupted call is repeated.
bool writeAll(int file, std::string_view content) {
    while (!content.empty()) {
        ssize_t written = ::write(file, content.data(), content.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        content.remove_prefix(written);
    }
    return true;
}

}  // namespace

const std::string& assetFolder() { return assets(); }
void setAssetFolder(std::string folder) { assets() = std::move(folder); }
const std::string& writableFolder() { return writable(); }
void setWritableFolder(std::string folder) { writable() = std::move(folder); }

std::string filePath(std::string_view path) {
    return path.starts_with('/') ? std::string(path) : str(assetFolder(), '/', path);
}

bool fileExists(std::string_view path) { return sizeOfFile(filePath(path)).has_value(); }

std::optional<std::string> readFile(std::string_view path) {
    std::string whole = filePath(path);
    if (!sizeOfFile(whole)) return {};
    std::ifstream file(whole, std::ios::binary | std::ios::ate);
    // The file was opened at its end, so the position is its size, or -1 if opening failed.
    std::streamoff size = file.tellg();  // of the opened file, since another may take its place at any time
    if (size < 0) return {};
    std::string content(static_cast<std::size_t>(size), '\0');
    if (!file.seekg(0).read(content.data(), size)) return {};
    return content;
}

bool writeFile(std::string_view path, std::string_view content) {
    // The temporary file lies in the target's own folder because rename() cannot cross file
    // systems.
    std::string target = filePath(path), beside = target + ".XXXXXX";
    fs::path folder = fs::path(target).parent_path();
    std::error_code none;
    fs::create_directories(folder, none);

    int file = ::mkostemp(beside.data(), O_CLOEXEC);
    if (file < 0) return failed(path);
    // The content must be on disk before the rename, or a power cut could leave the new name on an
    // incomplete file.
    bool whole = writeAll(file, content) && ::fsync(file) == 0;
    // close() stands first so that it also runs after a failed write.
    whole = ::close(file) == 0 && whole;
    if (!whole || ::rename(beside.c_str(), target.c_str()) != 0) {
        failed(path);
        ::unlink(beside.c_str());
        return false;
    }
    // The new name must reach the disk too.
    if (int entries = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC); entries >= 0) {
        ::fsync(entries);
        ::close(entries);
    }
    return true;
}

}  // namespace kx
