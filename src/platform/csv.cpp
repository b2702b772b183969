/*
 * Splits the text in a single pass into one flat list of cells, row after row. The first row sets
 * the number of columns, which every later row must match, so that a cell can be found by
 * multiplication alone.
 */
#include "platform/csv.h"

#include "platform/text.h"

#include <optional>
#include <stdexcept>

namespace kx {
namespace {

// Reads a quoted cell and unescapes its doubled quotes in place. `at` points after the opening quote. Returns nothing
// when the quote is never closed.
std::optional<std::string_view> quoted(char*& at) {
    char* begin = at;
    char* end = at;
    for (; *at; ++at) {
        // A doubled quote leaves `at` on its second half, which is then copied: a""b" yields a"b.
        // Any other quote ends the cell, with `at` just behind it.
        if (*at == '"' && *++at != '"') return std::string_view(begin, end);
        *end++ = *at;
    }
    return {};
}

}  // namespace

Csv::Csv(std::string text) : m_text(std::move(text)) {
    char* at = m_text.data();
    char* const end = at + m_text.size();
    if (m_text.starts_with("\xEF\xBB\xBF")) at += 3;  // spreadsheets write a byte order mark
    std::size_t rowStart = 0;
    auto fail = [&](const auto&... what) {
        // The header is row 1: with 3 columns, a row starting at cell 6 is row 3. Until the header
        // is complete there is no width to divide by.
        throw std::runtime_error(str("row ", m_columns ? rowStart / m_columns + 1 : 1, ": ", what...));
    };
    while (at < end) {
        std::string_view cell;
        if (*at == '"') {
            auto text = quoted(++at);
            if (!text) fail("a quote is never closed");
            cell = *text;
        } else {
            char* begin = at;
            while (*at != ',' && *at != '\n' && at < end) ++at;
            cell = {begin, at};
            if (cell.ends_with('\r')) cell.remove_suffix(1);
        }
        m_cells.push_back(cell);
        if (at < end && *at == ',') {
            // A comma at the very end of the text still opens a last, empty cell.
            if (++at == end) m_cells.emplace_back();
            else continue;
        }
        // Left over after a quoted cell; an unquoted one has taken it in and dropped it.
        if (at < end && *at == '\r') ++at;
        std::size_t cells = m_cells.size() - rowStart;
        if (!m_columns) m_columns = cells;
        // Also catches text between a closing quote and the next comma or line end.
        if (cells != m_columns || (at < end && *at != '\n')) fail(cells, " cells under ", m_columns, " columns");
        rowStart = m_cells.size();
        ++at;
    }
}

int Csv::column(std::string_view name) const {
    for (std::size_t i = 0; i < m_columns; ++i)
        if (m_cells[i] == name) return static_cast<int>(i);
    return -1;
}

std::string Csv::cell(std::size_t row, std::string_view column) const {
    int at = this->column(column);
    return at < 0 ? "" : std::string(this->row(row)[at]);
}

}  // namespace kx
