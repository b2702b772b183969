#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace kx {

// An element of a layout as it stands in its file.
struct Tag {
    struct Attribute {
        std::string name, value;
    };
    std::string name;
    int line = 0;
    std::vector<Attribute> attributes;
    std::vector<Tag> children;

    const Attribute* find(std::string_view attribute) const;
};

struct LayoutFile {
    std::string path;
    long long changed = 0;  // when it was last written
    Tag root;
};

// The parsed file, cached until the file changes. A missing or broken file is logged and gives null.
std::shared_ptr<const LayoutFile> layoutFile(std::string_view path);

}  // namespace kx
