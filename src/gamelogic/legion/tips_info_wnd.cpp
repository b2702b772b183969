/*
 * Draws a pop-up from the one LegionTipsInfo that the caller hands over: the guild's base data
 * first, then a grid row for each member. It sends no request and handles no event of its own, so
 * it shows the guild as that object describes it.
 */
#include "gamelogic/legion/common.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/person_row.h"

namespace kx {
namespace {

// One member of the guild shown.
struct kxLegionTipsInfoItem : PersonRow {
    kxLegionTipsInfoItem() : PersonRow("layout/legion/tb_legion_tips") {}
};

// Shows another guild and its members.
class kxLegionTipsInfoWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc = legionPopUp("layout/legion/legion_tips", "wndLegionTipsInfo", OnNewData::Close);

    void refresh(const LegionTipsInfo& guild) {
        bindLegion(*this, guild.LegionBaseInfo);
        m_rows.fill(guild.MemberList,
                    [](kxLegionTipsInfoItem& row, const RoleBaseInfo& member) { row.setPlayer(member); });
    }

private:
    Grid<kxLegionTipsInfoItem> m_rows{get("layerContent")};
};

}  // namespace

void showLegionTipsInfoWnd(const LegionTipsInfo& guild) { open<kxLegionTipsInfoWnd>(guild); }

}  // namespace kx
