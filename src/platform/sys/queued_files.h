#pragma once
#include <optional>
#include <string>

// For files that change too often for a frame to wait for the disk. Another thread writes them with `writeFile`, so a
// crash leaves each one whole, at worst without its last change. Only the main thread calls these.
namespace kx {

void queueFile(const std::string& path, std::string content);        // replaces what still waits for this path
std::optional<std::string> readQueuedFile(const std::string& path);  // the queued content, or else the file's
void finishQueuedFiles();                                            // returns when all are written

}  // namespace kx
