/*
 * Collects the exhibits that other files define and hands out the list.
 */
#include "gallery.h"

#include <filesystem>

namespace kx {

// The list is created on the first call, so global exhibits can register whatever order their
// files are initialised in.
static std::vector<Exhibit>& all() {
    static std::vector<Exhibit> all;
    return all;
}

// The feature is the name of the directory that holds the source file: equip for
// tests/gamelogic/equip/exhibits.cpp.
Exhibit::Exhibit(std::string name, std::function<void()> open, double seconds, std::source_location place)
    : feature(std::filesystem::path(place.file_name()).parent_path().filename()), name(std::move(name)),
      open(std::move(open)), seconds(seconds) {
    all().push_back(*this);
}

const std::vector<Exhibit>& exhibits() { return all(); }

}  // namespace kx
