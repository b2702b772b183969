#include "gamecore/tables/design_file.h"

#include "gamecore/tables/get_way_items.h"
#include "platform/log.h"
#include "platform/sys/files.h"
#include "platform/text.h"

#include <algorithm>
#include <vector>

namespace kx {
namespace {

// A table that is declared before this file's own globals are made still finds the list.
std::vector<DesignFile*>& files() {
    static std::vector<DesignFile*> list;
    return list;
}

// The order of loading. It is also the order in which the where-to-get windows name the sources of an item,
// and a table that reads another one comes after it. What is not listed follows in the order of the names.
constexpr std::string_view kOrder[] = {
    "config/resource/equipCsv", "config/resource/heroCsv", "config/resource/itemCsv",
};

}  // namespace

DesignFile::DesignFile(std::string_view file) : m_file(file) { files().push_back(this); }
DesignFile::~DesignFile() { std::erase(files(), this); }

std::string DesignFile::read(std::string_view ending) const {
    auto text = readFile(m_file + std::string(ending));
    if (!text) throw TableError(str(m_file, ending, ": the file is missing"));
    return std::move(*text);
}

void loadTables() {
    kxGetWayItemTable.clear();
    std::vector<DesignFile*> sorted = files();
    std::ranges::sort(sorted, {}, [](const DesignFile* file) {
        return std::pair(std::ranges::find(kOrder, file->file()), file->file());
    });
    for (DesignFile* file : sorted) {
        try {
            file->load();
        } catch (const TableError& error) {
            echoError(error.what());
        }
    }
}

}  // namespace kx
