/*
 * Declares four dialogue tables that differ only in their file; the grouping by talkId and turn
 * sorts the rows at load, whatever the file's order.
 */
#include "gamecore/tables/talks.h"

namespace kx {

static TableSpec<TalkLine> talks(std::string_view file) {
    return {.file = file, .key = grouped(&TalkLine::talkId, &TalkLine::turn)};
}
Table<TalkLine> kxGuideTalkTable{talks("config/guideTalkCsv")};
Table<TalkLine> kxForceTalkTable{talks("config/force/forceTalkCsv")};
Table<TalkLine> kxIdleTalkTable{talks("config/idle/idleTalkCsv")};
Table<TalkLine> kxEventTalkTable{talks("config/campaign/eventTalkCsv")};

}  // namespace kx
