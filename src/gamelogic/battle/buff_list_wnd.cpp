// What a team carries into a fight besides its heroes, source by source, beside that of the enemy.
#include "gamebase/fill_text.h"
#include "gamecore/player/formation.h"
#include "gamecore/tables/buffs.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_fight.h"

namespace kx {
namespace {

using Lines = std::vector<std::string>;
using Attrs = std::vector<AttrBonus>;

void append(Attrs& to, const Attrs& more) { to.insert(to.end(), more.begin(), more.end()); }

// Those of one kind are one, in the order in which the kinds first appear.
Attrs merged(const Attrs& all) {
    Attrs sums;
    for (const AttrBonus& one : all) {
        auto same = std::ranges::find_if(sums, [&](const AttrBonus& sum) { return sum.type == one.type && sum.addition == one.addition; });
        if (same == sums.end()) sums.push_back(one);
        else same->value += one.value;
    }
    return sums;
}

Lines linesOf(const Attrs& attributes) {
    Lines lines;
    for (auto [addition, title] : {std::pair{EAttrAdditionType::Fixed, "固定值加成"}, {EAttrAdditionType::Percent, "百分比加成"}}) {
        bool titled = false;
        for (const AttrBonus& one : attributes) {
            if (one.addition != addition) continue;
            if (!std::exchange(titled, true)) lines.push_back(str("— ", title, " —"));
            lines.push_back(kxHeroHelper::getAttributeString(one));
        }
    }
    return lines;
}

Lines linesOf(const std::vector<std::vector<double>>& buffs) {
    Lines lines;
    for (const auto& buff : buffs)
        if (const HeroBuff* row = buff.empty() ? nullptr : kxHeroBuffTable.getRecord(static_cast<int>(buff[0])))
            lines.push_back(fillText(row->description, buff.size() > 1 ? buff[1] * 100 : 0, buff.size() > 2 ? buff[2] : 0));
    return lines;
}

struct Source {
    const char* key;
    Lines (*lines)(const TeamBonuses&);
};
constexpr Source kSources[] = {
    {"all", [](const TeamBonuses& team) {
         Attrs all = team.Formation.AttrList;
         for (const AttrSource* more : {&team.Support, &team.Peerage, &team.HeadFrame}) append(all, more->AttrList);
         return linesOf(merged(all));
     }},
    {"tech", [](const TeamBonuses& team) { return linesOf(team.Formation.AttrList); }},
    {"support", [](const TeamBonuses& team) { return linesOf(team.Support.AttrList); }},
    {"buff", [](const TeamBonuses& team) { return linesOf(team.BuffList); }},
    {"peerage", [](const TeamBonuses& team) { return linesOf(team.Peerage.AttrList); }},
    {"headFrame", [](const TeamBonuses& team) { return linesOf(team.HeadFrame.AttrList); }},
};

struct Line : Panel {
    Line() : Panel("layout/tb_bufflist") {}
    Label& text = get<Label>("text");
};

struct Page : TabPage {
    Page(Node& layer, Lines (*lines)(const TeamBonuses&)) : lines(lines), view(make<Panel>("layout/bufflist_page")) { layer.add(view); }
    void refresh() override {
        TeamBonuses mine, other;
        if (auto team = gameData<OwnBonuses>()) mine = *team;
        if (auto team = gameData<EnemyBonuses>()) other = *team;
        auto formations = gameData<FormationInfo>();
        mine.Formation.AttrList = formations ? formations->AttrList : Attrs();
        for (auto [grid, team] : {std::pair{&own, &mine}, {&enemy, &other}})
            grid->fill(lines(*team), [](Line& line, const std::string& text) { line.text.setText(text); });
    }
    Lines (*lines)(const TeamBonuses&);
    Ref<Panel> view;
    Grid<Line> own{view->get("own"), {.empty = &view->get("ownNone")}}, enemy{view->get("enemy"), {.empty = &view->get("enemyNone")}};
};

class kxBuffListWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/bufflist", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxBuffListWnd() {
        std::vector<Tab> tabs;
        for (const Source& source : kSources)
            tabs.push_back({.key = source.key, .page = [lines = source.lines](Node& layer, Button&) { return std::make_unique<Page>(layer, lines); }});
        initTab(std::move(tabs));
    }
    void refresh() { selectTab("all"); }
};

}  // namespace

void showBuffListWnd() { open<kxBuffListWnd>(); }

}  // namespace kx
