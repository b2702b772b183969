/*
 * Turns layout files into trees of tags and keeps them by path. A request compares the file's
 * write time with that of the kept tree and parses again only when they differ. The tree owns
 * copies of all its strings, so the XML document is dropped after parsing, and whoever still holds
 * an older tree keeps it alive.
 */
#include "platform/ui/layout_file.h"

#include "platform/log.h"
#include "platform/sys/files.h"

#include <pugixml.hpp>

#include <algorithm>
#include <filesystem>
#include <map>

namespace kx {
namespace {

Tag convert(const pugi::xml_node& node, std::string_view text) {
    // The line is one more than the line breaks before the element, so `text` must be the very
    // text that was parsed.
    Tag tag{
        node.name(), 1 + static_cast<int>(std::count(text.begin(), text.begin() + node.offset_debug(), '\n')), {}, {}};
    for (auto& attribute : node.attributes()) tag.attributes.push_back({attribute.name(), attribute.value()});
    for (auto& child : node.children())
        if (child.type() == pugi::node_element) tag.children.push_back(convert(child, text));
    return tag;
}

std::shared_ptr<const LayoutFile> read(const std::string& path, long long changed) {
    std::optional<std::string> text = readFile(path + ".xml");
    if (!text) {
        echoWarning("no layout at ", path);
        return nullptr;
    }
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_buffer(text->data(), text->size());
    if (!result || !document.document_element()) {
        auto line = 1 + std::count(text->begin(), text->begin() + result.offset, '\n');
        echoWarning(path, ".xml:", line, ": ", result ? "no element" : result.description());
        return nullptr;
    }
    return std::make_shared<LayoutFile>(LayoutFile{path, changed, convert(document.document_element(), *text)});
}

}  // namespace

const Tag::Attribute* Tag::find(std::string_view attribute) const {
    auto found = std::ranges::find(attributes, attribute, &Attribute::name);
    return found == attributes.end() ? nullptr : &*found;
}

std::shared_ptr<const LayoutFile> layoutFile(std::string_view path) {
    static std::map<std::string, std::shared_ptr<const LayoutFile>, std::less<>> files;
    std::error_code error;
    auto time = std::filesystem::last_write_time(filePath(str(path, ".xml")), error);
    long long changed = error ? 0 : time.time_since_epoch().count();
    auto found = files.find(path);
    // A failed read leaves null in the map, which does not count as a hit, so the next request
    // tries again. Without a readable write time both sides are 0 and a parsed file stays.
    if (found != files.end() && found->second && found->second->changed == changed) return found->second;
    return files[std::string(path)] = read(std::string(path), changed);
}

}  // namespace kx
