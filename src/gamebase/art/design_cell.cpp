/*
 * Looks up single cells of the design tables. The first request for a name reads the file and
 * keeps its two columns as a map for the rest of the run, so later requests do not read it again.
 */
#include "gamebase/art/design_cell.h"

#include "platform/sys/data_file.h"
#include "platform/text.h"

#include <unordered_map>

namespace kx {
namespace {

// The cells of one column of a design table, by the ids in another column.
struct Column {
    Column(const std::string& file, std::string_view ids, std::string_view wanted) {
        Csv table = readCsvFile(file);
        int id = ids.empty() ? 0 : table.column(ids), cell = table.column(wanted);
        // The first row wins when an id occurs twice. A column that is not found leaves the map
        // empty, and look-ups then give an empty text.
        for (std::size_t i = 0; i < table.rows() && id >= 0 && cell >= 0; ++i)
            cells.emplace(table.row(i)[id], table.row(i)[cell]);
    }
    std::unordered_map<std::string, std::string> cells;
};

}  // namespace

std::string designCell(const std::string& name, std::string_view id) {
    static std::unordered_map<std::string, Column> columns;
    auto column = columns.find(name);
    if (column == columns.end()) {
        // "hero/heroSkillCsv.id.name" splits into the file, "id" and "name". With a single dot
        // both positions are equal, and column 0 holds the ids.
        std::size_t first = name.find('.'), last = name.rfind('.');
        std::string_view ids = first == last ? "" : std::string_view(name).substr(first + 1, last - first - 1);
        column = columns
                     .emplace(name, Column(str("config/", name.substr(0, first), ".csv"), ids,
                                           std::string_view(name).substr(last + 1)))
                     .first;
    }
    auto cell = column->second.cells.find(std::string(id));
    return cell == column->second.cells.end() ? "" : cell->second;
}

}  // namespace kx
