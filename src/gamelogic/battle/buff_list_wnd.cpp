#include "gamelogic/battle/buff_list_wnd.h"

#include "gamecore/combat/combat_system.h"
#include "gamecore/player/formation.h"
#include "gamelogic/battle/buff_rows.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/grid.h"
#include "network/msg_fight.h"

namespace kx {
namespace {

constexpr std::pair<const char*, EBuffListTab> kTabs[] = {
    {"all", EBuffListTab::All},   {"tech", EBuffListTab::Tech},       {"support", EBuffListTab::Support},
    {"buff", EBuffListTab::Buff}, {"peerage", EBuffListTab::Peerage}, {"headFrame", EBuffListTab::HeadFrame}};

template<class Bonuses> TeamBonuses bonusesOf() {
    auto team = gameData<Bonuses>();
    return team ? TeamBonuses(*team) : TeamBonuses();
}

// The formation bonuses come from the player's own record, so they show before any battle team has arrived.
TeamBonuses ownBonuses() {
    TeamBonuses own = bonusesOf<OwnBonuses>();
    auto formations = gameData<FormationInfo>();
    own.Formation = formations ? AttrSource{formations->AttrList} : AttrSource();
    return own;
}

// Campaign and grade race fights have no preview, so a running battle is asked for its own enemy.
TeamBonuses enemyBonuses() {
    if (!g_CombatSystem->isFighting()) return bonusesOf<EnemyBonuses>();
    std::vector<TeamBonuses> waves;
    readJson(g_CombatSystem->combatData.fightReadyAckData.root()["BattleInfo"]["Enemy"], waves);
    return waves.empty() ? TeamBonuses() : waves.front();
}

// One row of the list: a heading, a pair of bonuses or a buff's text.
struct kxBuffListItem : Panel {
    kxBuffListItem() : Panel("layout/battle/tb_bufflist") {}

    void refresh(const BuffListRow& row) {
        get("spriteTitle").setVisible(row.kind == BuffListRow::Title);
        get<Label>("title").setText(row.kind == BuffListRow::Title ? row.first : "");
        get<Label>("attr1").setText(row.kind == BuffListRow::Attributes ? row.first : "");
        get<Label>("attr2").setText(row.second);
        get<Label>("text").setText(row.kind == BuffListRow::Text ? row.first : "");
    }
};

// The two columns of a tab. When the enemy's column is not shown, a figure fills its place.
class Page : public TabPage {
public:
    Page(Node& layer, EBuffListTab tab, const bool& isVs)
        : m_view(layer.emplace<Panel>("layout/battle/bufflist_page")), m_tab(tab), m_isVs(isVs) {}

    void refresh() override {
        fill(m_own, ownBonuses());
        if (m_isVs) fill(m_enemy, enemyBonuses());
        m_view.get("enemy").setVisible(m_isVs);
        m_view.get("figure").setVisible(!m_isVs);
        arrange(m_view.get("columns"));
    }

private:
    Grid<kxBuffListItem> column(std::string_view name) {
        Node& side = m_view.get(name);
        return Grid<kxBuffListItem>(get(side, "list"), {.empty = &get(side, "none")});
    }
    void fill(Grid<kxBuffListItem>& column, const TeamBonuses& team) const {
        column.fill(buffListRows(m_tab, team), [](kxBuffListItem& item, const BuffListRow& row) { item.refresh(row); });
    }

    Panel& m_view;
    EBuffListTab m_tab;
    const bool& m_isVs;
    Grid<kxBuffListItem> m_own = column("own"), m_enemy = column("enemy");
};

}  // namespace

kxBuffListWnd::kxBuffListWnd() {
    std::vector<Tab> tabs;
    for (auto [key, tab] : kTabs) {
        auto page = [this, tab = tab](Node& layer, Button&) { return std::make_unique<Page>(layer, tab, m_isVs); };
        tabs.push_back({.key = key, .page = page});
    }
    initTab(std::move(tabs));
}

void kxBuffListWnd::refresh(bool isVs) {
    m_isVs = isVs;
    get<Label>("title").setText(isVs ? "双方加成" : "我方加成");
    selectTab("all");
}

void showBuffListWnd(bool isVs) { open<kxBuffListWnd>(isVs); }

}  // namespace kx
