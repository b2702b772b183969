#pragma once
#include "gamecore/tables/table.h"

namespace kx {

// A text that the server names by its id and sends the values for. fillText() joins them.
struct TextTemplate {
    std::string id, temp;
};
RECORD(TextTemplate, id, temp)

struct LogTempTable : Table<TextTemplate> {  // of the guild's log and the ranked race's
    using Table::Table;
    std::string getLogTemp(std::string_view id) const;  // "" without a row
};
extern LogTempTable kxLogTempTable;
extern Table<TextTemplate> kxScrollTempTable;  // of the marquee

// Milestones of the first steps in the game, each reported to the server once.
struct Process {
    std::string name;
    int index = 0;
    std::string desc;
};
RECORD(Process, name, index, desc)
extern Table<Process> kxProcessTable;

// Two pools of words that make up proposed player names; a row may hold either or both.
struct RandomName {
    std::string firstname, lastname;
};
RECORD(RandomName, firstname, lastname)

class RandomNameTable : public Table<RandomName> {
public:
    using Table::Table;
    std::vector<std::string_view> firstNames, lastNames;

private:
    void loaded() override;
};
extern RandomNameTable kxRandomNameTable;

namespace kxNameHelper {
std::string randomName();  // a proposal; whoever asks checks it
}

}  // namespace kx
