#pragma once
#include <stdexcept>
#include <string>
#include <string_view>

namespace kx {

// A file of design data under assets/config/. It registers itself on construction, so loadTables() finds a table
// wherever it is declared.
class DesignFile {
public:
    DesignFile(const DesignFile&) = delete;
    const std::string& file() const { return m_file; }
    virtual void load() = 0;  // replaces the content; throws TableError

protected:
    explicit DesignFile(std::string_view file);
    ~DesignFile();
    std::string read(std::string_view ending) const;

private:
    std::string m_file;
};

// A fault in a file: one line with its name, the row, the column and the value found.
struct TableError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Loads all files, in the order that design_file.cpp lists. Throws at the first missing or damaged one.
void loadTables();

}  // namespace kx
