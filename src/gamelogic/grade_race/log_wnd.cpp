/*
 * Lists log entries that the opener passes in, one row for each, with a placeholder node for an
 * empty list. A row looks up a template by the entry's label, puts the server's parameters into it
 * and shows the result as rich text.
 */
#include "gamebase/rich_label.h"
#include "gamecore/foreign_text.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/texts.h"
#include "gamelogic/grade_race/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/layout.h"

namespace kx {
namespace {

// A line of the log: its time and its text.
class kxGradeLogItem : public Panel {
public:
    kxGradeLogItem() : Panel("layout/grade_race/tb_grade_log") {}

    void refresh(const GradeLog& entry) {
        // The time zone shift is added once, ahead of both formats, so that the date and the hour
        // belong to the same day.
        double time = entry.LogTm + kTimeHandler.getTimeZoneDelt();
        get<Label>("lbTime").setText(str(kxUtil::SprintfYYYYMMDD(time), ' ', kxUtil::SprintfHHMM(time)));
        kxUtil::ServerText text{kxLogTempTable.getLogTemp(entry.Content.Label), entry.Content.Params};
        // This has to happen before the values join the template. Afterwards markup inside a name
        // could not be told from the template's own.
        for (std::string& value : text.Params) value = plainLine(value);  // names of players among them
        m_text.setRichString(kxUtil::getContentString(text));
        // The height is known only after the text is set. A text 30 high in a room of 50 gets the
        // offset -10, half of the space left over.
        m_text.setPosition({0, (m_text.textSize().height - m_room.size().height) / 2});  // in the middle of the row
    }

private:
    static constexpr double kFontSize = 22;
    // Must be declared before m_text, whose initializer uses it.
    Node& m_room = get("nodeDesc");
    RichLabel& m_text = m_room.emplace<RichLabel>(m_room.size(), kFontSize, DefaultFontName, *layoutColor("body"));
};

// The player's log of fights and promotions in the race.
class kxGradeLogWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/grade_race/grade_log",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndGradeLog"};

    void refresh(const std::vector<GradeLog>& log) { m_list.fill(log, std::mem_fn(&kxGradeLogItem::refresh)); }

private:
    Grid<kxGradeLogItem> m_list{get("list"), {.empty = &get("empty")}};
};

}  // namespace

void showGradeLogWnd(const std::vector<GradeLog>& log) { open<kxGradeLogWnd>(log); }

}  // namespace kx
