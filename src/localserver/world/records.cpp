/*
 * Holds the records of an owner in memory as JSON text and, once used, as a parsed value, and
 * moves changes to the database as one batch. The constructor loads the text, `touch` marks an
 * entry and enlists its owner with the storage, and `commit` or `rollback` ends the transaction
 * for the enlisted owners. `stored` mirrors the database throughout, so it serves both to skip
 * unchanged text and to restore an entry.
 */
#include "localserver/world/records.h"

#include "localserver/world/reply.h"
#include "platform/text.h"

namespace kx {

void Storage::commit() {
    std::vector<Database::Change> changes;
    for (Records* records : m_changed)
        for (auto& [name, entry] : records->m_entries) {
            if (!entry.changed) continue;
            entry.json = entry.text();
            if (entry.json == entry.stored) continue;
            changes.push_back({records->m_owner, name, entry.json.empty() ? std::nullopt : std::optional(entry.json)});
        }
    // The write comes before `stored` and the flags are updated. If it throws, the entries are
    // still marked and `rollback` can restore them.
    m_database.write(changes);
    for (Records* records : std::exchange(m_changed, {})) {
        records->m_changed = false;
        for (auto& [name, entry] : records->m_entries)
            if (std::exchange(entry.changed, false)) entry.stored = entry.json;
    }
}

void Storage::rollback() {
    for (Records* records : std::exchange(m_changed, {})) {
        records->m_changed = false;
        // The parsed value is dropped too, so references from `record` or `read` to a changed
        // record end here. The next use parses the restored text again.
        for (auto& [name, entry] : records->m_entries)
            if (entry.changed) entry = {entry.stored, entry.stored};
    }
}

Records::Records(Storage& storage, std::string owner) : m_storage(storage), m_owner(std::move(owner)) {
    for (auto& [name, json] : storage.m_database.load(m_owner)) m_entries[name] = {json, json};
}

void Records::assign(JsonView records) {
    for (std::size_t i = 0; i < records.size(); ++i) {
        Entry& replaced = touch(entry(records.name(i), false));
        replaced.json = records.at(i).compact();
        // Without the reset, `text` would write the old parsed value instead of the new JSON.
        replaced.value.reset();
    }
}

// The emptied entries stay in the map so that `commit` finds them and passes no value for their
// names. One that was never stored is skipped there, as both texts are empty.
void Records::clear() {
    for (auto& [name, entry] : m_entries) {
        touch(entry).json.clear();
        entry.value.reset();
    }
}

std::string Records::snapshot() const {
    Reply all;
    for (const auto& [name, entry] : m_entries) {
        if (!entry.exists() || name.starts_with(kServerOnlyMark)) continue;
        if (!entry.value) parse(entry, name);  // throws, so that damaged JSON is never sent
        all.addJson(name, entry.text());
    }
    return all.json();
}

// Creates an empty entry for an unknown name, even on a read; `exists` then still reports false.
// Map nodes do not move, so the reference survives later insertions.
Records::Entry& Records::entry(std::string_view name, bool serverOnly) const {
    return m_entries[serverOnly ? str(kServerOnlyMark, name) : std::string(name)];
}

JsonDoc Records::parse(const Entry& entry, std::string_view name) const {
    auto doc = JsonDoc::parse(entry.json);
    if (!doc) m_storage.m_database.fail(str("the record ", name, " of ", m_owner, " is damaged"));
    return *doc;
}

Records::Entry& Records::touch(Entry& entry) {
    // The flag enlists an owner once per transaction, however many of its records change. The list
    // holds plain pointers, so the owner must outlive the transaction.
    if (!std::exchange(m_changed, true)) m_storage.m_changed.push_back(this);
    entry.changed = true;
    return entry;
}

}  // namespace kx
