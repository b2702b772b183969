/*
 * Fills the page of one pool and passes its presses on. The draw buttons go to the parent's onBar,
 * which does the checking, while the others send a request or open a pop-up. refresh runs for the
 * page as a whole and sets the currency before it calls onData, which redraws all that depends on
 * the pool's record. The clocks and the free draw also change with time alone, so refreshClocks
 * runs each second besides.
 */
#include "gamebase/text_util.h"
#include "gamecore/player/bar.h"
#include "gamecore/player/icons.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/bar/bar_parts.h"
#include "gamelogic/bar/bar_wnd.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_bar.h"
#include "platform/sprite.h"
#include "platform/ui/bar.h"

namespace kx {
namespace {

// The page of the normal, the friend or the country pool: its two draws and its target award.
class PoolPage : public TabPage {
public:
    PoolPage(Node& layer, kxBarWnd& wnd, EBarType type)
        : parentWnd(wnd), m_type(type), m_page(layer.emplace<Panel>("layout/bar/bar_page")) {
        // The price of each button is fixed here, as count times the price of a single draw; only
        // its free and dear marks change later.
        for (auto [name, count] : {std::pair("btnOne", 1), std::pair("btnTen", kTenDraw)}) {
            auto& button = m_page.get<Button>(name);
            button.onTap([this, count = count] { parentWnd.onBar(m_type, count); });
            bindPrice(button, m_rules.token, count * m_rules.price);
            // Lets the parent grey the button during the pause that follows a press.
            parentWnd.addDrawButton(button);
        }
        m_page.get<Button>("btnTarget").onTap([type] { send(GS_Bar_TargetAward_Req{.BarType = type}); });
        m_page.get<Button>("btnPool").onTap([type] { showBarPoolWnd(type); });
        m_page.get<Button>("btnRate").onTap([type] { showBarRuleWnd(static_cast<EBarTab>(type)); });
        m_page.get<Button>("btnCountry").onTap(showBarCountryWnd);
        m_page.get("nodeCountry").setVisible(type == EBarType::Country);
        eachSecond(m_page, [this] { refreshClocks(); });
    }

    void refresh() override {
        parentWnd.setBarTabMoney(m_rules.token);
        onData();
    }

    void onData() override {
        // Without a record an empty pool stands in, so the showcase is still filled and the target
        // stays hidden.
        BarPool pool = kBarHandler.pool(m_type).value_or(BarPool{});
        if (m_type == EBarType::Country) {
            std::vector<int> heroes = kxBarPoolCountryTable.getIdListByRarity(ERarityType::S, pool.Country);
            // The A heroes follow the S heroes, so an S hero takes the middle if there is one.
            // With two S, four A and five places, the last A hero is not shown.
            std::ranges::copy(kxBarPoolCountryTable.getIdListByRarity(ERarityType::A, pool.Country),
                              std::back_inserter(heroes));
            refreshShowcase(countryScene(pool.Country), heroes);
            refreshCountries(pool.Country);
        } else if (const BarProbability* row = kxBarProbabilityTable.getRecord(m_type)) {
            // The other pools advertise fixed heroes from the table and do not depend on the
            // record.
            refreshShowcase(row->scene, row->heroList);
        }
        m_page.get("nodeTarget").setVisible(pool.TargetAward.has_value());
        if (pool.TargetAward) refreshTarget(*pool.TargetAward);
        setDot(m_page.get("btnTen"), kBarHandler.paysForTen(m_type));
        refreshClocks();
    }

private:
    // The first of the heroes who advertise the pool stands in the middle.
    void refreshShowcase(int scene, const std::vector<int>& heroes) {
        parentWnd.setScene(scene);
        auto places = m_page.getAll("hero");
        // Surplus heroes are dropped and surplus places hidden, so neither number has to match the
        // other.
        for (std::size_t i = 0; i < places.size(); ++i) {
            places[i]->setVisible(i < heroes.size());
            if (i < heroes.size()) bindRecruit(*places[i], heroes[i]);
        }
    }

    void refreshCountries(ECountryType current) {
        int number = 0;
        // Places are counted from 1, so their order in the layout must be that of ECountryType.
        for (Node* place : m_page.getAll("country")) {
            auto country = static_cast<ECountryType>(++number);
            auto& seal = get<Sprite>(*place, "seal");
            setPicture(seal, kxIconHelper::getHeroCountryBgAndText(country).tag);
            seal.setGrey(country != current);
            get(*place, "selected").setVisible(country == current);
        }
    }

    void refreshTarget(const BarTarget& target) {
        constexpr double kFullest = 99;
        m_page.get<Bar>("bar").setPercent(percentOf(target.Count, target.Target, kFullest));
        m_page.get<Label>("lbTarget").setText(str("当前进度：", target.Count, '/', target.Target));
        // Counts down to the next full ten: 23 draws show 7, and 20 show 10 instead of 0. A
        // negative count is taken as 0, since its remainder would push the number above ten.
        m_page.get<Label>("lbTimes").setText(str(kTenDraw - std::max(target.Count, 0) % kTenDraw));
        m_page.get("glow").setVisible(target.reached());
        auto& claim = m_page.get<Button>("btnTarget");
        claim.setEnabled(target.reached());
        showClaim(claim, claimOf(target.reached(), false));
        auto& award = m_page.get<kxItem>("award");
        award.setVisible(!target.AwardList.empty());
        // Only the first award of the target is shown, even if the list has more.
        if (!target.AwardList.empty()) award.refreshAward(target.AwardList.front());
    }

    void refreshClocks() {
        bool free = kBarHandler.hasFreeDraw(m_type);
        auto& one = m_page.get<Button>("btnOne");
        setDot(one, free);
        // A free draw is not marked as dear, however few tokens the player has.
        one.setDear(!free && isDear(m_rules.token));
        get(one, "nodeFree").setVisible(free);
        get(one, "nodePrice").setVisible(!free);
        // Only the normal pool announces when its next free draw comes; for the others the label
        // is emptied.
        bool waits = m_type == EBarType::Normal && !free;
        m_page.get<Label>("lbtimedesc").setText(waits ? kTimeHandler.getRefreshLeftTime().text + "后免费" : "");

        auto pool = kBarHandler.pool(m_type);
        // Without a record the time counts as 0, which empties the label.
        double left = pool ? pool->NextTm - kTimeHandler.getServerTime() : 0;
        m_page.get<Label>("lbLeftTime").setText(left > 0 ? kxUtil::SprintfHHMMSSNo24(left) : "");
    }

    kxBarWnd& parentWnd;
    EBarType m_type;
    // Initialised from m_type, so it has to be declared after it; the constructor's body already
    // reads the prices from here.
    const BarPoolRules& m_rules = *barPoolRules(m_type);
    Panel& m_page;
};

}  // namespace

std::unique_ptr<TabPage> createBarPoolPage(Node& layer, kxBarWnd& wnd, EBarType type) {
    return std::make_unique<PoolPage>(layer, wnd, type);
}

}  // namespace kx
