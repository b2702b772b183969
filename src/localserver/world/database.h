#pragma once
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

struct sqlite3;

namespace kx {

// The file cannot be read or written, or what it holds is damaged. The text names the file.
struct StorageError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// One SQLite file of JSON texts, each under an owner and a name. Only one process can have it open. A damaged file is
// reported and never overwritten.
class Database {
public:
    explicit Database(std::string file);

    std::map<std::string, std::string> load(const std::string& owner);  // the owner's records, by name

    struct Change {
        std::string owner, name;
        std::optional<std::string> json;  // empty to remove the record
    };
    void write(const std::vector<Change>&);  // atomic: writes all changes or none

    [[noreturn]] void fail(const std::string& reason) const;

private:
    // Returns the rows of the result.
    std::vector<std::vector<std::string>> run(const std::string& sql,
                                              std::initializer_list<std::string_view> values = {});

    std::string m_file;
    std::unique_ptr<sqlite3, int (*)(sqlite3*)> m_connection;
};

}  // namespace kx
