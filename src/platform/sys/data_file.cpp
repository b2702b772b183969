/*
 * Loads JSON and CSV through readFile() and turns a missing or malformed file into a logged
 * warning and an empty result.
 */
#include "platform/sys/data_file.h"

#include "platform/log.h"
#include "platform/sys/files.h"

#include <exception>

namespace kx {

JsonDoc readJsonFile(std::string_view path) {
    // This stays the reason when there is no text, since parse() is then not called.
    std::string error = "not there";
    auto text = readFile(path);
    if (auto doc = text ? JsonDoc::parse(*text, &error) : std::nullopt) return *doc;
    echoWarning("cannot read ", path, ": ", error);
    return {};
}

Csv readCsvFile(std::string_view path) {
    auto text = readFile(path);
    if (!text) echoWarning("cannot read ", path, ": not there");
    try {
        return Csv(text.value_or(""));
    } catch (const std::exception& error) {
        echoWarning("cannot read ", path, ": ", error.what());
        return Csv("");
    }
}

}  // namespace kx
