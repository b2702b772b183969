/*
 * Declares the text tables and draws random player names. The name table splits its rows into two
 * pools after each load, and randomName() joins one draw from each; an empty pool adds nothing.
 */
#include "gamecore/tables/texts.h"

#include "platform/sys/random.h"

namespace kx {

LogTempTable kxLogTempTable{{.file = "config/logTempCsv", .key = by(&TextTemplate::id)}};
Table<TextTemplate> kxScrollTempTable{{.file = "config/scrollTempCsv", .key = by(&TextTemplate::id)}};
Table<Process> kxProcessTable{{.file = "config/processCsv", .key = by(&Process::name)}};
RandomNameTable kxRandomNameTable{{.file = "config/randomNameCsv", .key = position()}};

std::string LogTempTable::getLogTemp(std::string_view id) const {
    const TextTemplate* row = getRecord(id);
    return row ? row->temp : "";
}

void RandomNameTable::loaded() {
    // The pools hold views into the rows' strings. A reload replaces those rows, so old views must
    // go before new ones are collected.
    firstNames.clear();
    lastNames.clear();
    for (const RandomName& row : *this) {
        if (!row.firstname.empty()) firstNames.push_back(row.firstname);
        if (!row.lastname.empty()) lastNames.push_back(row.lastname);
    }
}

std::string kxNameHelper::randomName() {
    auto draw = [](const auto& pool) {
        return pool.empty() ? std::string_view() : pool[randomBetween(0, static_cast<int>(pool.size()) - 1)];
    };
    // C++ leaves the order in which function arguments are evaluated open, so two draws inside one
    // str() call could swap.
    std::string_view first = draw(kxRandomNameTable.firstNames);  // drawn first: the order of draws is fixed
    return str(first, draw(kxRandomNameTable.lastNames));
}

}  // namespace kx
