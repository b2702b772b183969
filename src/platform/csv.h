#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace kx {

// A table in text form: a header line and rows of as many cells. A cell may stand in quotes and then hold
// commas, line ends and doubled quotes. The cells point into the text, which is changed in place.
class Csv {
public:
    explicit Csv(std::string text);  // throws an error that names the row with a wrong number of cells

    int column(std::string_view name) const;  // -1 without it
    std::string_view name(int column) const { return m_cells[column]; }
    std::size_t rows() const { return m_columns ? m_cells.size() / m_columns - 1 : 0; }
    const std::string_view* row(std::size_t i) const { return &m_cells[(i + 1) * m_columns]; }
    std::string cell(std::size_t row, std::string_view column) const;  // empty without the column

private:
    std::string m_text;
    std::vector<std::string_view> m_cells;
    std::size_t m_columns = 0;
};

}  // namespace kx
