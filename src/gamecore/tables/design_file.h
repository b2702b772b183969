#pragma once
#include <stdexcept>
#include <string>
#include <string_view>

namespace kx {

// A file of design data below assets/config/. Every such object is known from its construction on, so that a
// table is one declaration, whichever folder it stands in, and loadTables() finds it.
class DesignFile {
public:
    DesignFile(const DesignFile&) = delete;
    const std::string& file() const { return m_file; }
    virtual void load() = 0;  // replaces what was there; throws TableError

protected:
    explicit DesignFile(std::string_view file);
    ~DesignFile();
    std::string read(std::string_view ending) const;

private:
    std::string m_file;
};

// What is wrong with a file: one line with its name, the row, the column and what was found there.
struct TableError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Reads everything, in an order that design_file.cpp states. One file that is missing or damaged stops it.
void loadTables();

}  // namespace kx
