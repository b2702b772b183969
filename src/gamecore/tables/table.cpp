/*
 * Does the part of loading and lookup that needs no row type: it reads the CSV, maps fields to
 * column numbers, builds the key index and searches it. Table::load() calls read(), match() and
 * setKeys() in that order; find() then answers with a first position and a count into the rows
 * that Table holds.
 */
#include "gamecore/tables/table.h"

#include "platform/log.h"

#include <boost/unordered/unordered_flat_map.hpp>

namespace kx {
namespace {

std::string textOf(const TableKey& key) {
    if (!key.text.empty()) return std::string(key.text);
    return key.b ? str(key.a, ", ", key.b) : str(key.a);
}

}  // namespace

struct TableBase::Index {
    struct Hash {
        using is_avalanching = void;
        std::size_t operator()(const TableKey& key) const {
            // a fills the high 32 bits and b the low ones. The casts through uint32_t keep a
            // negative b from spreading its sign bits over a.
            std::uint64_t number =
                (std::uint64_t(std::uint32_t(key.a)) << 32 | std::uint32_t(key.b)) * 0x9E3779B97F4A7C15;
            return (number ^ number >> 32) + (key.text.empty() ? 0 : std::hash<std::string_view>()(key.text));
        }
    };

    KeyKind kind = KeyKind::Unique;
    std::vector<TableKey> brackets;  // ascending
    boost::unordered_flat_map<TableKey, Found, Hash> rows;
};

TableBase::TableBase(std::string_view file) : DesignFile(file), m_index(std::make_unique<Index>()) {}
TableBase::~TableBase() = default;

Csv TableBase::read() const {
    std::string text = DesignFile::read(".csv");
    try {
        return Csv(std::move(text));
    } catch (const std::runtime_error& e) {
        throw TableError(str(file(), ", ", e.what()));
    }
}

std::vector<int> TableBase::match(const Csv& csv, std::vector<Field> fields) const {
    std::vector<int> columns;
    auto add = [&](const std::string& name) {
        columns.push_back(csv.column(name));
        if (columns.back() < 0) throw TableError(str(file(), ", row 1: the column ", name, " is missing"));
    };
    for (Field& field : fields) {
        if (field.name.back() == '_') field.name.pop_back();
        if (!field.numbered || csv.column(field.name) >= 0) {
            add(field.name);
            continue;
        }
        // The -1 tells readRow() to fill the array from one column per element. Numbering starts
        // at 0 if such a column exists, else at 1, so three elements of p read p1, p2 and p3.
        columns.push_back(-1);
        int first = csv.column(field.name + '0') >= 0 ? 0 : 1;
        for (int i = 0; i < field.numbered; ++i) add(str(field.name, first + i));
    }
    return columns;
}

void TableBase::fail(std::size_t row, std::string_view column, std::string_view what) const {
    // Rows count from 0 and the file's first row holds the column names, so row 0 is reported as
    // row 2.
    throw TableError(str(file(), ", row ", row + 2, ", column ", column, ": ", what));
}

void TableBase::prepare(std::size_t row, const std::function<void()>& step) const {
    try {
        step();
    } catch (const std::runtime_error& e) {
        throw TableError(str(file(), ", row ", row + 2, ": ", e.what()));
    }
}

void TableBase::setKeys(KeyKind kind, std::vector<TableKey> keys, std::string_view columns,
                        const std::vector<std::size_t>& places) {
    m_index->kind = kind;
    m_index->rows.clear();
    if (kind == KeyKind::UpTo || kind == KeyKind::From) {
        m_index->brackets = std::move(keys);
        return;
    }
    m_index->rows.reserve(keys.size());
    for (std::size_t i = 0; i < keys.size(); ++i) {
        // A repeated key keeps its first position and only raises the count: keys 7, 7, 9 give 7
        // {0, 2} and 9 {2, 1}. For grouped tables this needs equal keys side by side, which the
        // sort in load() ensures.
        auto [place, isNew] = m_index->rows.try_emplace(keys[i], Found{std::uint32_t(i), 0});
        if (!isNew && kind == KeyKind::Unique) {
            auto inFile = [&](std::size_t row) { return places.empty() ? row : places[row]; };
            fail(inFile(i), columns, str("row ", inFile(place->second.first) + 2, " has ", textOf(keys[i]), " too"));
        }
        ++place->second.count;
    }
}

TableBase::Found TableBase::find(const TableKey& key) const {
    const auto& brackets = m_index->brackets;
    switch (m_index->kind) {
        case KeyKind::UpTo: {
            // The first bracket whose last value is not below the key: with 1, 3, 10, key 2 gives
            // position 1 and key 11 finds nothing.
            auto at = std::ranges::lower_bound(brackets, key.a, {}, &TableKey::a);
            return {std::uint32_t(at - brackets.begin()), std::uint32_t(at != brackets.end())};
        }
        case KeyKind::From: {
            // The last bracket that starts at or before the key: with 1, 5, 10, key 7 stops at
            // position 2 and steps back to 1. A key below the first start finds nothing.
            auto at = std::ranges::upper_bound(brackets, key.a, {}, &TableKey::a);
            if (at == brackets.begin()) return {};
            return {std::uint32_t(at - brackets.begin() - 1), 1};
        }
        default: {
            auto at = m_index->rows.find(key);
            return at == m_index->rows.end() ? Found{} : at->second;
        }
    }
}

void TableBase::warn(std::string_view sought, const TableKey& key) const {
    echoWarning("warning: can not find", sought.empty() ? "" : " ", sought, ": ", textOf(key));
}

}  // namespace kx
