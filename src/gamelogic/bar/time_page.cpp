/*
 * Lets the player choose among the running limited-time plans and draw for the hero of the chosen
 * one. The choice is held as a UUID alone. New data goes through onData, which settles the choice,
 * lays out the cells and fills in the hero, while a tick each second renews just the countdowns
 * and the state of the free draw. A draw is a request to the server, or an offer of tokens when
 * the player can't pay for it.
 */
#include "gamebase/text_util.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/bar/bar_parts.h"
#include "gamelogic/bar/bar_wnd.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_operate.h"
#include "platform/draw/label.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr EMoneyType kToken = EMoneyType::LimitTimeHero;

// The page of the limited-time heroes. It shows one running plan; a row of cells leads to the others.
class kxBarWnd_Time : public TabPage {
public:
    kxBarWnd_Time(Node& layer, kxBarWnd& wnd) : parentWnd(wnd), m_page(layer.emplace<Panel>("layout/bar/bar_time")) {
        m_page.get<Button>("btnDraw").onTap([this] { onBar(); });
        m_page.get<Button>("btnScore").onTap([this] {
            if (current()) showBarScoreWnd(m_uuid);
        });
        eachSecond(m_page, [this] { refreshClocks(); });
    }

    void refresh() override {
        parentWnd.setBarTabMoney(kToken);
        onData();
    }

    void onData() override {
        std::vector<LimitTimeHero> plans = kOperateHandler.getTimeHeroList();
        // A choice that is unset or has run out falls back to the first plan. With no plan to fall
        // back on, m_uuid stays as it was.
        if (!current() && !plans.empty()) m_uuid = plans.front().BaseInfo.UUID;

        auto cells = m_page.getAll<Button>("timeHeroItem");
        for (std::size_t i = 0; i < cells.size(); ++i) {
            // A single plan needs no choice, so even its own cell stays hidden. With three plans
            // and five cells the first three show; the test on i also keeps plans[i] within range.
            cells[i]->setVisible(plans.size() > 1 && i < plans.size());
            if (cells[i]->visible()) refreshCell(*cells[i], plans[i]);
        }
        arrange(m_page.get("cells"));
        if (auto plan = current()) refreshCurHero(*plan);
    }

private:
    // The shared pointer keeps the plan alive for the caller, even if an answer replaces the plans
    // meanwhile. It is null once the plan can't be found.
    std::shared_ptr<const LimitTimeHero> current() const { return kOperateHandler.getTimeHeroInfoByActId(m_uuid); }

    void refreshCell(Button& cell, const LimitTimeHero& plan) {
        bindRecruit(cell, plan.BaseData.HeroTid);
        get(cell, "selected").setVisible(plan.BaseInfo.UUID == m_uuid);
        setDot(cell, kOperateHandler.hasTimeHeroBarGift(plan) || kOperateHandler.hasTimeHeroScoreGift(plan));
        // The UUID is copied because plan refers into a list that is local to onData and gone by
        // the time of a tap. The refresh redraws every cell, which moves the selected mark.
        cell.onTap([this, uuid = plan.BaseInfo.UUID] {
            m_uuid = uuid;
            refresh();
        });
    }

    void refreshCurHero(const LimitTimeHero& plan) {
        const TimeHeroData& data = plan.BaseData;
        if (const Hero* hero = kxHeroTable.getRecord(data.HeroTid)) {
            parentWnd.setScene(countryScene(hero->country));
            bindRecruit(m_page.get("hero"), hero->id);
            // The number needed is added only while the hero isn't owned: 12 fragments of 50 read
            // 12/50, and for an owned hero just 12.
            std::string need =
                kHeroHandler.find(hero->id) ? "" : str('/', kHeroFragHandler.getHeroComposeNeeds(hero->id));
            m_page.get<Label>("lbFrag").setText(str("当前碎片：", kHeroFragHandler.count(hero->id), need));
        }
        bindPrice(m_page.get<Button>("btnDraw"), kToken, data.OnceCost);
        m_page.get<Label>("lbLeftScore").setText(str(data.LeftScore));
        m_page.get<Label>("lbOnceScore").setText(str("每次招募获得", data.OnceScore, "积分"));
        setDot(m_page.get("btnScore"), kOperateHandler.hasTimeHeroScoreGift(plan));
        refreshClocks();
    }

    // Also runs from the timer, so it looks the plan up itself and stops if there is none. A free
    // draw can fall due between two updates of the data, which is why the dot, the price and the
    // caption are decided here.
    void refreshClocks() {
        auto plan = current();
        if (!plan) return;
        double now = kTimeHandler.getServerTime();
        bool free = kOperateHandler.hasTimeHeroBarGift(*plan);
        auto& draw = m_page.get<Button>("btnDraw");
        setDot(draw, free);
        draw.setDear(!free);
        m_page.get("nodeFree").setVisible(free);
        m_page.get("nodePrice").setVisible(!free);
        m_page.get<Label>("lbNextTime")
            .setText(free ? "免费抽取"
                          : "距离免费抽取时间:" + kxUtil::SprintfHHMMSSNo24(plan->BaseData.NextFreeTm - now));
        double end = plan->BaseInfo.EndTm;
        // An EndTm of 0 or less shows no countdown.
        m_page.get<Label>("lbLeftTime").setText(end > 0 ? "本期倒计时:" + kxUtil::getPassTime2(end - now) : "");
    }

    void onBar() {
        auto plan = current();
        // The plan can run out while the page is open; returning here also guards the dereferences
        // below.
        if (refuse(!plan, "活动不在有效时间内!")) return;
        // The free draw is tested first, so that a player without tokens can still take it.
        if (kOperateHandler.hasTimeHeroBarGift(*plan) || kMoneyHandler.enough(kToken, plan->BaseData.OnceCost))
            send(GS_Operate_LimitTimeHeroDraw_Req{.UUID = m_uuid});
        else offerTokens(kToken, EBatchType::E_LimitTimeHero, 1);
    }

    kxBarWnd& parentWnd;
    Panel& m_page;
    std::string m_uuid;  // of the plan shown; answers replace the plans, so it is looked up anew each time
};

}  // namespace

std::unique_ptr<TabPage> createBarTime(Node& layer, kxBarWnd& wnd) {
    return std::make_unique<kxBarWnd_Time>(layer, wnd);
}

}  // namespace kx
