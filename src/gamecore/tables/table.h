#pragma once
#include "gamecore/tables/cell.h"
#include "gamecore/tables/design_file.h"
#include "platform/csv.h"
#include "platform/text.h"

#include <algorithm>
#include <functional>
#include <memory>
#include <numeric>
#include <span>
#include <tuple>

// The design tables, read from CSV files. A table is a struct for its rows and one declaration:
//
//     struct ShopGoods { int index = 0, type = 0, id = 0; };
//     RECORD(ShopGoods, index, type, id)                      // the columns, found by their names
//     extern Table<ShopGoods> kxShop1CsvTable;
//
//     Table<ShopGoods> kxShop1CsvTable{{.file = "config/shop/shop1Csv", .key = by(&ShopGoods::index),
//                                       .sources = gives(GetWay_Shop1, &ShopGoods::type, &ShopGoods::id)}};

namespace kx {

// The key of a row: one number, two numbers, or a text.
struct TableKey {
    template<class T>
        requires std::is_integral_v<T> || std::is_enum_v<T>
    TableKey(T number) : a(static_cast<int>(number)) {}
    template<class T>
        requires std::convertible_to<T, std::string_view>
    TableKey(const T& text) : text(text) {}
    TableKey(TableKey first, TableKey second) : a(first.a), b(second.a) {}
    bool operator==(const TableKey&) const = default;

    int a = 0, b = 0;
    std::string_view text;
};

enum class KeyKind { Position, Unique, Grouped, UpTo, From };

template<class Row> struct KeyColumns {
    KeyKind kind = KeyKind::Position;
    std::string names;
    std::function<TableKey(const Row&)> of;
    std::function<bool(const Row&, const Row&)> order;  // empty: the order of the file
};

// Orders rows by the columns, the first one being the most significant.
template<class Row, class... Columns> auto ascending(Columns Row::*... columns) {
    return [=](const Row& a, const Row& b) { return std::tie(a.*columns...) < std::tie(b.*columns...); };
}

// ---- How a row is found ----

namespace detail {
template<class T> constexpr int arraySize = 0;
template<class T, std::size_t N> constexpr int arraySize<std::array<T, N>> = N;

template<class Row, class... Columns> KeyColumns<Row> key(KeyKind kind, Columns Row::*... columns) {
    std::string names;
    forEachField(static_cast<const Row*>(nullptr), [&](const char* name, auto field) {
        auto same = [&](auto column) {
            if constexpr (requires { column == field; }) return column == field;
            else return false;
        };
        if ((same(columns) || ...)) names += (names.empty() ? "" : " and ") + std::string(name);
    });
    return {kind, names, [=](const Row& row) { return TableKey(row.*columns...); }, {}};
}
}  // namespace detail

// By one column, or by two together.
template<class Row, class... Columns> KeyColumns<Row> by(Columns Row::*... columns) {
    return detail::key(KeyKind::Unique, columns...);
}
// By its place in the file, counted from 1.
struct Position {
    template<class Row> operator KeyColumns<Row>() const { return {}; }
};
inline Position position() { return {}; }
// Many rows share a key; getRecords() gives them together, sorted by the other columns.
template<class Row, class Group, class... Columns>
KeyColumns<Row> grouped(Group Row::* group, Columns Row::*... sortedBy) {
    auto key = detail::key(KeyKind::Grouped, group);
    key.order = ascending(group, sortedBy...);
    return key;
}
// Brackets, such as the ranks that share an award: the column holds the last value of each, or the first.
template<class Row, class Column> KeyColumns<Row> upTo(Column Row::* last) {
    auto key = detail::key(KeyKind::UpTo, last);
    key.order = ascending(last);
    return key;
}
template<class Row, class Column> KeyColumns<Row> from(Column Row::* first) {
    auto key = detail::key(KeyKind::From, first);
    key.order = ascending(first);
    return key;
}

// ---- The table ----

// The part of Table that does not depend on the row type.
class TableBase : public DesignFile {
protected:
    explicit TableBase(std::string_view file);
    ~TableBase();

    Csv read() const;
    // A field is read from the column of its name; a trailing _ (int_) is ignored. An array without such a column reads
    // numbered ones (p1 to p9, skillId0 to skillId4), which match() lists after a -1.
    struct Field {
        std::string name;
        int numbered = 0;
    };
    std::vector<int> match(const Csv&, std::vector<Field>) const;
    [[noreturn]] void fail(std::size_t row, std::string_view column, std::string_view what) const;
    void prepare(std::size_t row, const std::function<void()>& step) const;

    // Builds the index. `places` gives each row's position in the file, and is empty when the rows were not reordered.
    void setKeys(KeyKind, std::vector<TableKey> keys, std::string_view columns, const std::vector<std::size_t>& places);
    struct Found {
        std::uint32_t first = 0, count = 0;
    };
    Found find(const TableKey&) const;
    void warn(std::string_view sought, const TableKey&) const;

private:
    struct Index;
    std::unique_ptr<Index> m_index;
};

// The declaration of a table.
template<class Row> struct TableSpec {
    std::string_view file;
    KeyColumns<Row> key;
    std::function<bool(const Row&, const Row&)> order;  // of the rows, where it matters: ascending(columns)
    std::function<void(Row&)> prepare;                  // converts units and the like; throws to reject a row
    std::optional<std::string_view> warning;            // a miss logs "warning: can not find <this>: <key>"
    std::optional<TableKey> fallback;                   // the key of the row that is returned on a miss
    bool lastBeyond = false;                            // positions past the end give the last row
    std::function<void(const Row&)> sources;            // where-to-get entries: gives(way, columns)
};

// The rows of one CSV file, indexed by their key.
template<class Row> class Table : public TableBase {
public:
    explicit Table(TableSpec<Row> spec) : TableBase(spec.file), m_spec(std::move(spec)) {}
    void load() override;

    // The row with this key (one value or two), or null.
    template<class... K> const Row* getRecord(const K&... key) const {
        TableKey wanted(key...);
        Found found = find(wanted);
        return found.count ? &m_rows[found.first] : missing(wanted);
    }
    // All rows that share this key.
    std::span<const Row> getRecords(const TableKey& key) const {
        Found found = find(key);
        return {m_rows.data() + found.first, found.count};
    }
    const std::vector<Row>& records() const { return m_rows; }
    auto begin() const { return m_rows.begin(); }
    auto end() const { return m_rows.end(); }
    int size() const { return static_cast<int>(m_rows.size()); }

protected:
    virtual void loaded() {}  // lets a derived table build its own indexes

private:
    Found find(const TableKey& key) const {
        if (m_spec.key.kind != KeyKind::Position) return TableBase::find(key);
        if (key.a < 1 || key.a > size()) return {};
        return {std::uint32_t(key.a - 1), 1};
    }
    const Row* missing(const TableKey&) const;
    void readRow(const Csv&, std::size_t i, const std::vector<int>& columns, Row&) const;

    TableSpec<Row> m_spec;
    std::vector<Row> m_rows;
};

template<class Row>
void Table<Row>::readRow(const Csv& csv, std::size_t i, const std::vector<int>& columns, Row& row) const {
    const std::string_view* cells = csv.row(i);
    const int* column = columns.data();
    auto read = [&](auto& out) {
        if (!CellReader(cells[*column]).read(out)) fail(i, csv.name(*column), str("found \"", cells[*column], '"'));
        ++column;
    };
    forEachField(&row, [&](const char*, auto field) {
        auto& out = row.*field;
        if constexpr (detail::arraySize<std::remove_cvref_t<decltype(out)>> > 0) {
            if (*column < 0) {
                ++column;
                for (auto& item : out) read(item);
                return;
            }
        }
        read(out);
    });
}

template<class Row> void Table<Row>::load() {
    Csv csv = read();
    std::vector<Field> fields;
    forEachField(static_cast<const Row*>(nullptr), [&](const char* name, auto field) {
        fields.push_back({name, detail::arraySize<std::remove_cvref_t<decltype(std::declval<Row>().*field)>>});
    });
    std::vector<int> columns = match(csv, fields);

    std::vector<Row> rows(csv.rows());
    for (std::size_t i = 0; i < rows.size(); ++i) {
        readRow(csv, i, columns, rows[i]);
        if (m_spec.prepare) prepare(i, [&] { m_spec.prepare(rows[i]); });
    }

    std::vector<std::size_t> places;  // each row's position in the file, if they are reordered
    const auto& order = m_spec.key.order ? m_spec.key.order : m_spec.order;
    if (order && !std::ranges::is_sorted(rows, order)) {
        places.resize(rows.size());
        std::iota(places.begin(), places.end(), 0);
        std::ranges::stable_sort(places, [&](auto a, auto b) { return order(rows[a], rows[b]); });
        std::vector<Row> sorted;
        sorted.reserve(rows.size());
        for (std::size_t place : places) sorted.push_back(std::move(rows[place]));
        rows.swap(sorted);
    }
    m_rows.swap(rows);

    if (m_spec.key.of) {
        std::vector<TableKey> keys;
        keys.reserve(m_rows.size());
        for (const Row& row : m_rows) keys.push_back(m_spec.key.of(row));
        setKeys(m_spec.key.kind, std::move(keys), m_spec.key.names, places);
    }
    loaded();
    if (m_spec.sources) std::ranges::for_each(m_rows, m_spec.sources);
}

template<class Row> const Row* Table<Row>::missing(const TableKey& wanted) const {
    if (m_spec.lastBeyond && wanted.a > size() && !m_rows.empty()) return &m_rows.back();
    if (m_spec.warning) warn(*m_spec.warning, wanted);
    if (!m_spec.fallback) return nullptr;
    Found found = find(*m_spec.fallback);
    return found.count ? &m_rows[found.first] : nullptr;
}

}  // namespace kx
