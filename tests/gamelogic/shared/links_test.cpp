/*
 * Checks links, the keys that lead the player to a window. One test follows every key in the
 * running game and waits for a new window; the other loads the tables and checks that the links
 * they name are known keys.
 */
#include "../end_to_end.h"
#include "gamecore/player/destinations.h"
#include "gamecore/tables/function_unlock.h"
#include "gamecore/tables/peerage.h"
#include "gamecore/tables/task.h"

namespace kx {
namespace {

using Links = EndToEnd;

struct SourceLink {
    EItemGetWayType id{};
    std::string link;
};
RECORD(SourceLink, id, link)

bool isLinkKey(std::string_view key) { return std::ranges::count(kxLinkHelper::allKeys(), key) > 0; }

// The level and the chapter are raised first, because execLink returns false for a locked key.
TEST_F(Links, EveryKeyOpensAWindow) {
    beginAnew();
    commands::setLevel(g_Self.getPlayerId(), 80);
    commands::setChapter(g_Self.getPlayerId(), 12);
    comeBack();
    for (std::string_view key : kxLinkHelper::allKeys()) {
        // The loop walks a copy of the shown windows, since hiding one may change the list itself.
        // Windows of kind None that are not full screen stay.
        for (kxBaseWnd* wnd : std::vector(kxWndScene::current().shown()))
            if (wnd->desc().kind != EWinType::None || wnd->desc().fullScreen) wnd->hide();
        driver->run(0.5);
        // This copy tells a new window from those that stayed.
        const std::vector<kxBaseWnd*> before = kxWndScene::current().shown();
        EXPECT_TRUE(kxLinkHelper::execLink(key)) << key << " is locked";
        driver->waitFor(str("a window for the link ", key), [&] {
            return !driver->find("waiting") && std::ranges::any_of(kxWndScene::current().shown(), [&](kxBaseWnd* wnd) {
                return !std::ranges::count(before, wnd);
            });
        });
    }
}

TEST_F(Links, TablesNameKnownKeys) {
    using enum EItemGetWayType;
    Table<SourceLink> sources{{.file = "config/resource/getWayCsv", .key = by(&SourceLink::id)}};
    sources.load();
    // Both ends are included, so a source added between them needs a row with a known link.
    for (int kind = static_cast<int>(GetWay_Bar); kind <= static_cast<int>(GetWay_Turntable); ++kind) {
        auto way = static_cast<EItemGetWayType>(kind);
        if (way == GetWay_ForceAward || way == GetWay_ForceElite) continue;  // levels have rows of their own
        const SourceLink* row = sources.getRecord(way);
        EXPECT_TRUE(row && isLinkKey(row->link)) << "item source " << kind;
    }

    // An empty link passes. Rows that are both MainTask and NoTip are left out.
    std::vector<std::string> links;
    for (const TaskClient& row : kxTaskClientTable) links.push_back(row.link);
    for (const PeerageUpgradeTask& row : kxPeerageUpgradeTaskTable) links.push_back(row.linkUrl);
    for (const FunctionUnlock& row : kxFunctionUnlockTable)  // the main tasks are never announced
        if (row.id != EFuncType::MainTask || row.showTime != EFunShowTime::NoTip) links.push_back(row.linkUrl);
    for (const std::string& link : links) EXPECT_TRUE(link.empty() || isLinkKey(link)) << link;
}

}  // namespace
}  // namespace kx
