#pragma once
#include "gamecore/tables/table.h"

namespace kx {

// A template that the server names by id and sends the parameters for. fillText() fills it.
struct TextTemplate {
    std::string id, temp;
};
RECORD(TextTemplate, id, temp)

// The templates of the guild log and the ranked race's log.
struct LogTempTable : Table<TextTemplate> {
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

// Collects the two pools from the rows.
class RandomNameTable : public Table<RandomName> {
public:
    using Table::Table;
    std::vector<std::string_view> firstNames, lastNames;

private:
    void loaded() override;
};
extern RandomNameTable kxRandomNameTable;

namespace kxNameHelper {
std::string randomName();  // the caller must check it with isValidText()
}

}  // namespace kx
