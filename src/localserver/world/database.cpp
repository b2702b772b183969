/*
 * Keeps the records in one SQLite table and turns each SQLite error that `run` meets into a
 * StorageError. The constructor locks and checks the file before it changes any setting stored in
 * it, so a damaged file or one of another version is refused as it was found. After that, `load`
 * reads one owner's records and `write` applies a batch in a single transaction, both through
 * `run`.
 */
#include "localserver/world/database.h"

#include "platform/text.h"

#include <sqlite3.h>

#include <filesystem>

namespace kx {

static constexpr std::string_view kVersion = "1";

Database::Database(std::string file) : m_file(std::move(file)), m_connection(nullptr, sqlite3_close) {
    namespace fs = std::filesystem;
    std::error_code ignored;  // opening the file reports the failure
    fs::create_directories(fs::path(m_file).parent_path(), ignored);
    // SQLite would discard the log of a lost database, and all its commits with it.
    auto size = [&](const std::string& path) {
        auto bytes = fs::file_size(path, ignored);
        // A missing file counts as empty, so the test below covers both cases.
        return ignored ? 0 : bytes;
    };
    if (size(m_file) == 0 && size(m_file + "-wal") > 0)
        fail(str("it is empty or missing, although ", m_file, "-wal belongs to it"));

    sqlite3* connection = nullptr;
    int opened = sqlite3_open(m_file.c_str(), &connection);
    // Owned before the result is checked, because SQLite can return a connection that needs
    // closing even when opening failed.
    m_connection.reset(connection);
    if (opened != SQLITE_OK) fail(sqlite3_errstr(opened));

    run("PRAGMA locking_mode = EXCLUSIVE");  // kept until the file is closed
    // The empty transaction takes the lock at once. A second process therefore fails here, at the
    // start, and not at its first write.
    run("BEGIN EXCLUSIVE");
    run("COMMIT");
    if (std::string check = run("PRAGMA quick_check(1)").at(0).at(0); check != "ok") fail("it is damaged: " + check);
    std::string version = run("PRAGMA user_version").at(0).at(0);
    bool isNew = run("SELECT name FROM sqlite_schema").empty();
    if (!isNew && version != kVersion)
        fail(str("it has version ", version, ", and this program reads version ", kVersion));
    if (isNew) fs::permissions(m_file, fs::perms::owner_read | fs::perms::owner_write, ignored);

    // With a write-ahead log, a commit survives the end of the process without waiting for the disk.
    run("PRAGMA journal_mode = WAL");
    run("PRAGMA synchronous = NORMAL");
    if (!isNew) return;
    // The table and the version are committed together. If the process ends in between, the file
    // still has no table and counts as new next time.
    run("BEGIN");
    run("CREATE TABLE records (owner TEXT, name TEXT, json TEXT NOT NULL, PRIMARY KEY (owner, name))");
    run(str("PRAGMA user_version = ", kVersion));
    run("COMMIT");
}

std::map<std::string, std::string> Database::load(const std::string& owner) {
    std::map<std::string, std::string> records;
    for (auto& row : run("SELECT name, json FROM records WHERE owner = ?", {owner}))
        records[row[0]] = std::move(row[1]);
    return records;
}

void Database::write(const std::vector<Change>& changes) {
    if (changes.empty()) return;
    run("BEGIN");
    try {
        for (const auto& [owner, name, json] : changes) {
            if (json)
                run("INSERT INTO records VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET json = excluded.json",
                    {owner, name, *json});
            else run("DELETE FROM records WHERE owner = ? AND name = ?", {owner, name});
        }
        run("COMMIT");
    } catch (const StorageError&) {
        // Called directly and not through `run`, whose exception would replace the one that tells
        // the real cause.
        sqlite3_exec(m_connection.get(), "ROLLBACK", nullptr, nullptr, nullptr);  // fails if SQLite has rolled back
        throw;
    }
}

void Database::fail(const std::string& reason) const { throw StorageError(str(m_file, ": ", reason)); }

// Runs a single statement, with `values` bound to its question marks in order. A failed prepare
// skips the loop, so its status reaches the checks at the end like that of a failed step.
std::vector<std::vector<std::string>> Database::run(const std::string& sql,
                                                    std::initializer_list<std::string_view> values) {
    sqlite3_stmt* prepared = nullptr;
    int status = sqlite3_prepare_v2(m_connection.get(), sql.c_str(), -1, &prepared, nullptr);
    std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> statement(prepared, sqlite3_finalize);
    std::vector<std::vector<std::string>> rows;
    if (status == SQLITE_OK) {
        int index = 0;
        // SQLITE_STATIC makes SQLite use the caller's text without copying it. That text outlives
        // the statement, which is finalized when this function ends.
        for (std::string_view value : values)
            sqlite3_bind_text(prepared, ++index, value.data(), static_cast<int>(value.size()), SQLITE_STATIC);
        while ((status = sqlite3_step(prepared)) == SQLITE_ROW) {
            auto& row = rows.emplace_back();
            for (int column = 0; column < sqlite3_column_count(prepared); ++column) {
                auto* text = reinterpret_cast<const char*>(sqlite3_column_text(prepared, column));
                // SQL NULL has no text and becomes an empty string.
                row.emplace_back(text ? text : "");
            }
        }
    }
    if (status == SQLITE_BUSY) fail("the game is already running on it");
    if (status != SQLITE_DONE) fail(sqlite3_errmsg(m_connection.get()));
    return rows;
}

}  // namespace kx
