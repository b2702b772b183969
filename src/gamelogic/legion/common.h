#pragma once
#include "gamebase/fill_text.h"
#include "gamecore/event.h"
#include "gamecore/player/legion.h"
#include "gamecore/tables/legion.h"
#include "gamelogic/legion/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_legion.h"
#include "platform/draw/label.h"
#include "platform/ui/button.h"

// What the guild's windows have in common.
namespace kx {

inline constexpr std::string_view kNoLegionNotice = "这个军团长很懒，留言为空";

constexpr WndDesc legionPopUp(std::string_view layout, std::string_view name,
                              OnNewData onNewData = OnNewData::Refresh) {
    return {.layout = layout,
            .kind = EWinType::Pop_OnlyDark,
            .entrance = Entrance::PopIn,
            .onNewData = onNewData,
            .name = name};
}

template<class Page> std::unique_ptr<TabPage> makeLegionPage(Node& layer, Button&) {
    return std::make_unique<Page>(layer);
}

void hideWithoutLegion(kxBaseWnd&);  // Hides the window when the player leaves the guild or is removed.

// Fills whatever the layout has of "spriteIcon", "lbLegionName", "lbLegionLevel", "lbMembers" and "lbActive".
void bindLegion(Node&, const LegionBaseInfo&);
void showLegionExp(Node&, const LegionDetail&);  // "progressExp" and "lbExp"
// Rounds up to a whole percent, so that any progress is visible.
void setLegionBar(Node&, std::string_view bar, std::int64_t value, std::int64_t most, double cap = 99);
void setLegionOffice(Node&, std::int64_t roleId);  // "spriteOffice"

}  // namespace kx
