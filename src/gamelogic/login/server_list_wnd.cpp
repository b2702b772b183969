/*
 * Lets the player pick a server from the list held in g_Login.session. Showing the window requests
 * the list, and Event_Refresh_ServerList leads to refresh, which finds the area of the last or
 * default server and passes it to selectArea. That method redraws the tabs and fills either the
 * rows of an area or the cards of the player's roles. A tap on either ends in choose, which stores
 * the server's id in the session and announces it.
 */
#include "gamecore/event.h"
#include "gamelogic/login/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/text_color.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/login.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

struct AreaTab : Panel {
    AreaTab() : Panel("layout/login/tb_server_index") {}
    Button& tab = get<Button>("tab");
};

std::string_view pictureOf(EServerState state) {  // an unknown state looks closed
    // As an unsigned index a negative state becomes a huge number, so the one comparison below
    // covers both ends of the table.
    auto index = static_cast<std::size_t>(state);
    return EServerStateTex[index < std::size(EServerStateTex) ? index : 0];
}

std::string_view colorOf(EServerState state) {
    switch (state) {
        case EServerState::Closed: return "body";
        case EServerState::New:
        case EServerState::Normal: return "good";
        case EServerState::Full: return "bad";
    }
    return "number";  // An unknown state has the closed icon, but is not greyed.
}

// What a row and a card share: the server's name and state, and the player's role there.
struct ServerFace : Panel {
    explicit ServerFace(std::string_view layout) : Panel(layout) {}
    Button& choose = get<Button>("choose");
    Label& name = get<Label>("server");
    Sprite& state = get<Sprite>("state");

    // The name is left to the caller, because rows and cards word it differently. Without a role
    // the player's details are not touched, so a row hides its role node instead.
    void refresh(const ServerEntry& server, const ServerRole* role) {
        setPicture(state, pictureOf(server.Status));
        if (role)
            bindPlayer(*this, {.RoleName = role->RoleName,
                               .Level = role->Level,
                               .HeadId = role->HeadId,
                               .HeadFrameId = role->HeadFrameId});
    }
};

struct ServerRow : ServerFace {
    ServerRow() : ServerFace("layout/login/tb_server") {}
    Node &role = get("role"), &chosen = get("chosen");
};
struct RoleCard : ServerFace {
    RoleCard() : ServerFace("layout/login/tb_serverrole_item") {}
};

// Lists the servers, ten to a tab and newest first. One more tab lists those on which the player has a role.
class kxServerListWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/login/serverlist", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxServerListWnd();
    void refresh();

private:
    void onShow() override;
    void selectArea(int area);
    void choose(int serverId);
    static const ServerRole* roleOn(const ServerEntry&);

    static constexpr int kArea = 10, kRecent = 0;
    // At -1 no tab is selected and both lists stay hidden.
    int m_area = -1;  // the selected tab: an area from 1, or kRecent
    Node &m_servers = get("servers"), &m_roles = get("roles");
    Grid<AreaTab> m_tabs{get("tabs")};
    Grid<ServerRow> m_rows{m_servers, {.perLine = 2, .step = {420, 90}}};
    Grid<RoleCard> m_cards{m_roles, {.perLine = 3, .step = {280, 300}}};
};

kxServerListWnd::kxServerListWnd() {
    registerEvent(*this, Event_Refresh_ServerList, [this] { refresh(); });
}

void kxServerListWnd::onShow() {
    // Both lists stay hidden until selectArea has something to show.
    m_servers.setVisible(false);
    m_roles.setVisible(false);
    g_Login.reqAreaList();
}

void kxServerListWnd::refresh() {
    if (!g_Login.session.areaInfo || g_Login.session.areaInfo->ServerList.empty()) return;
    const ServerEntry* last = g_Login.getServerById(g_Login.session.lastServerId);
    if (!last) last = g_Login.getServerById(g_Login.session.areaInfo->DefaultSid);
    // SortId counts from 1, hence the shift: 10 gives area 1, 11 gives area 2 and 23 gives area 3.
    // With neither a last nor a default server, -1 selects nothing.
    selectArea(last ? (last->SortId - 1) / kArea + 1 : -1);
}

// An area holds ten servers in the order sent, and shows them sorted by their displayed number.
void kxServerListWnd::selectArea(int area) {
    if (!g_Login.session.areaInfo) return;  // a new list is on its way
    const auto& all = g_Login.session.areaInfo->ServerList;
    // Rounds up, so that a partly filled area counts: 23 servers make (23 + 9) / 10 = 3 areas.
    int count = static_cast<int>(all.size()), areas = (count + kArea - 1) / kArea;
    // With 3 areas, 4 becomes the recent tab and 5 or more becomes area 1, while -1 and 0 pass
    // unchanged. The slice below relies on m_area never exceeding the number of areas.
    m_area = area == areas + 1 ? kRecent : area > areas ? 1 : area;  // A SortId may exceed the list.
    std::vector<int> tabs{kRecent};
    // Three areas give the tabs 0, 3, 2, 1: recent first, then from the highest area down.
    for (int i = areas; i > 0; --i) tabs.push_back(i);
    m_tabs.fill(tabs, [this, count](AreaTab& cell, int area) {
        // The upper number is cut to the size of the list: with 23 servers, area 3 reads 21--23.
        cell.tab.setTitle(area == kRecent ? "最近登录"
                                          : str(kArea * (area - 1) + 1, "--", std::min(kArea * area, count), "区"));
        // Compares with m_area, which has been corrected above, and not with the number first
        // asked for.
        cell.tab.setSelected(area == m_area);
        cell.tab.onTap([this, area] { selectArea(area); });
    });

    std::vector<ServerEntry> shown;
    m_roles.setVisible(m_area == kRecent);
    m_servers.setVisible(m_area > kRecent);
    if (m_area == kRecent) {
        // roleOn serves as the test, since a pointer that is not null counts as true.
        std::ranges::copy_if(all, std::back_inserter(shown), roleOn);
        m_cards.fill(shown, [this](RoleCard& cell, const ServerEntry& server) {
            cell.refresh(server, roleOn(server));
            cell.name.setText(server.ServerName);
            // Keeps the id by value, because the entries of shown are gone by the time of a tap.
            cell.choose.onTap([this, id = server.ServerId] { choose(id); });
        });
    } else if (m_area > 0) {
        // Area 3 of 23 servers takes the indexes 20 to 22; without the std::min the end would run
        // past the list.
        shown.assign(all.begin() + kArea * (m_area - 1), all.begin() + std::min(kArea * m_area, count));
        std::ranges::sort(shown, std::greater(), &ServerEntry::SortId);
        m_rows.fill(shown, [this](ServerRow& cell, const ServerEntry& server) {
            const ServerRole* role = roleOn(server);
            cell.refresh(server, role);
            cell.role.setVisible(role != nullptr);
            cell.chosen.setVisible(server.ServerId == g_Login.session.selectServerId);
            cell.name.setText(str("【 ", server.SortId, "区 】", server.ServerName));
            setTextColor(cell.name, colorOf(server.Status));
            cell.setGrey(server.Status == EServerState::Closed);
            cell.choose.onTap([this, id = server.ServerId] { choose(id); });
        });
    }
}

const ServerRole* kxServerListWnd::roleOn(const ServerEntry& server) {
    // Needs areaInfo to be set, which selectArea checks before it gets here. The result points
    // into RoleList, so use it at once and do not keep it beyond a new list.
    const auto& roles = g_Login.session.areaInfo->RoleList;
    auto found = std::ranges::find(roles, server.ServerId, &ServerRole::ServerId);
    return found == roles.end() ? nullptr : &*found;
}

void kxServerListWnd::choose(int serverId) {
    // Stored before the event goes out, so that its listeners find the new id in the session.
    g_Login.session.selectServerId = serverId;
    hide();
    sendEvent(Event_Select_Server);
}

}  // namespace

void showServerList() { open<kxServerListWnd>(); }

}  // namespace kx
