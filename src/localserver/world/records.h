#pragma once
#include "gamecore/player/game_data.h"
#include "localserver/world/database.h"

namespace kx {

class Records;

// The database with the changes of the running transaction, which are still only in memory.
class Storage {
public:
    explicit Storage(std::string file) : m_database(std::move(file)) {}
    void commit();  // throws StorageError; then call `rollback`
    void rollback();

private:
    friend class Records;
    Database m_database;
    std::vector<Records*> m_changed;
};

// The records of one owner (a role, a guild, the world), each found by its type. A record that was never written reads
// as default-constructed. A reference stays valid until the end of the request.
//
// A record with `static constexpr bool kServerOnly = true;` is left out of the snapshot that the client gets.
class Records {
public:
    Records(Storage&, std::string owner);
    Records(const Records&) = delete;

    template<class T> T& record() { return *static_cast<T*>(touch(parsed<T>()).value.get()); }  // to change it
    template<class T> const T& read() const { return *static_cast<const T*>(parsed<T>().value.get()); }
    template<class T> bool has() const { return parsed<T>().exists(); }

    void assign(JsonView records);  // each member of the object replaces the record of its name
    void clear();
    std::string snapshot() const;  // as JSON

private:
    friend class Storage;
    static constexpr char kServerOnlyMark = '.';  // prefix of the stored name

    struct Entry {
        std::string stored;           // JSON, as in the database
        std::string json;             // the present state, unless `value` is changed
        std::shared_ptr<void> value;  // parsed on first use
        std::string (*write)(const void*) = nullptr;
        bool changed = false;

        bool exists() const { return !json.empty() || (changed && value); }
        std::string text() const { return changed && value ? write(value.get()) : json; }
    };
    template<class T> Entry& parsed() const;
    Entry& entry(std::string_view name, bool serverOnly) const;
    JsonDoc parse(const Entry&, std::string_view name) const;
    Entry& touch(Entry&);

    Storage& m_storage;
    std::string m_owner;
    mutable std::map<std::string, Entry, std::less<>> m_entries;
    bool m_changed = false;
};

template<class T> Records::Entry& Records::parsed() const {
    (void)hasOwnRecordName<T>;
    Entry& found = entry(recordName<T>(), requires { T::kServerOnly; });
    if (!found.value) {
        auto value = std::make_shared<T>();
        if (!found.json.empty()) readJson(parse(found, recordName<T>()).root(), *value);
        found.value = std::move(value);
        found.write = [](const void* record) { return toJson(*static_cast<const T*>(record)); };
    }
    return found;
}

}  // namespace kx
