/*
 * Shows the rankings of the race as tabs over one shared list of places, with the leader's figure,
 * the player's own place and a countdown. The constructor builds a tab from each ranking it finds.
 * Choosing a tab runs Page::refresh, which hands its ranking to doSelectTab. That method draws
 * what kOsRankHandler already holds and requests a new list if this one is stale.
 * Event_UpdateOsRankList then redraws the window, and a timer renews the remaining times each
 * second.
 */
#include "gamebase/fill_text.h"
#include "gamebase/text_util.h"
#include "gamecore/event.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/rank.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/rank/openers.h"
#include "gamelogic/rank/rank_look.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/person_row.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_rank.h"
#include "platform/sprite.h"

#include <ranges>

namespace kx {
namespace {

// The condition texts in raceTexts spell out the same 50, so both have to change together.
constexpr int kPlaces = 50;

struct RaceTexts {
    std::string title, condition;
};
// Gives the title and the condition for entering a ranking, with the limits taken from the table.
// A type without a case gets two empty texts.
RaceTexts raceTexts(ERankType type) {
    constexpr int kTenThousand = 10000;
    const OpsBase& base = *kOpsBaseTable;
    switch (type) {
        case ERankType::Force: return {"主线进度", fillText("通关副本第%d章，排名进入本服前50名", base.mainLimit)};
        case ERankType::RoleLevel:
            return {"玩家等级", fillText("玩家等级达到%d级，排名进入本服前50名", base.levelLimit)};
        case ERankType::FV:
            // The limit is written in units of ten thousand, so 250000 reads as 25W.
            return {"个人战力", fillText("战力达到%dW，排名进入本服前50名", base.fvLimit / kTenThousand)};
        default: return {};
    }
}

// A Force value is not shown as it is: the level table turns it into the chapter that has been
// passed.
std::string valueText(ERankType type, std::int64_t value) {
    if (type == ERankType::Force) return str("通过章节：", kxForceLevelTable.getPassChapterId(static_cast<int>(value)));
    return str(type == ERankType::FV ? "战力 " : "等级：", value);
}

// Empty once the ranking has settled. Until then the minutes never show as zero.
std::string timeLeft(const OpsRank& ranking) {
    constexpr double kLeast = 62;
    double left = ranking.SettleTm - kTimeHandler.getServerTime();
    // A ranking with exactly 0 left still counts as running, so the empty text starts just after
    // the settling time.
    if (left < 0) return {};
    // Below a day the time is clamped before it is formatted: 10 seconds left are written as 62,
    // which is one minute and two seconds.
    return left < kDay ? kxUtil::SprintfHHMM(std::clamp(left, kLeast, kDay - 1.0)) : kxUtil::getPassTime2(left);
}

// Without any race data the result is an empty vector, which leaves the window without tabs and
// hides its race layer.
std::vector<OpsRank> rankings() {
    auto race = gameData<OpsActivityInfo>();
    return race ? race->OpsRankList : std::vector<OpsRank>();
}

// A place of the race with its awards, and the player who holds it.
struct kxOsRankItem : PersonRow {
    kxOsRankItem() : PersonRow("layout/rank/tb_osrank") { opensCard(); }

    // A null entry means that nobody holds the place. The rank and its awards are still shown,
    // with an empty player and no value.
    void refresh(ERankType type, int place, const RankEntry* entry) {
        setRank(place);
        setPlayer(entry ? entry->RoleBaseInfo : RoleBaseInfo());
        setValue(entry ? valueText(type, entry->RankData.Value) : "");
        fillAwards(get("awards"), opsAwards(type, place), {.name = false});
    }
};

// The race after the server's opening, with a tab for each of its rankings.
class kxOsRankWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/rank/osrank",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .fillFirst = true,
                                  .name = "wndOsRank"};

    static std::vector<std::string> tabKeys() {
        std::vector<std::string> keys;
        // The key is the JSON of the whole ranking, so a change in any field written there gives a
        // different key, not just an added ranking.
        for (const OpsRank& ranking : rankings()) keys.push_back(toJson(ranking));
        return keys;
    }

    kxOsRankWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
        get("layerRace").setVisible(!m_rankings.empty());
        std::vector<Tab> tabs;
        // The keys come from the number of tabs so far: tab1, tab2 and so on. setResultTime finds
        // the tab nodes by the same names. The page closure keeps its own copy of the ranking.
        for (const OpsRank& ranking : m_rankings)
            tabs.push_back({.key = tabName(tabs.size()),
                            .page = [this, ranking](Node&, Button&) { return std::make_unique<Page>(*this, ranking); },
                            .title = raceTexts(ranking.RankType).title});
        initTab(std::move(tabs));
        registerEvent(*this, Event_UpdateOsRankList, [this] { onDataUpdateAck(); });
        eachSecond(*this, [this] { setResultTime(); });
    }

    void refresh() { selectTab(tabName(0)); }

private:
    void fetch() override { askIfStale(); }
    // All tabs share one list, so a page only selects its ranking.
    struct Page : TabPage {
        Page(kxOsRankWnd& wnd, OpsRank ranking) : wnd(wnd), ranking(ranking) {}
        void refresh() override { wnd.doSelectTab(ranking); }
        kxOsRankWnd& wnd;
        OpsRank ranking;
    };

    static std::string tabName(std::size_t i) { return str("tab", i + 1); }

    // Stores the ranking first, because the drawing and the request both read m_current. The data
    // at hand is drawn before the request, so the tab has contents while the answer is on its way.
    void doSelectTab(const OpsRank& ranking) {
        m_current = ranking;
        get<Label>("lbTitle").setText(raceTexts(ranking.RankType).title);
        setPicture(get<Sprite>("spriteBg"), str("image/osrank/osrank_bg", static_cast<int>(ranking.RankType), ".jpg"));
        m_list.show(0);
        onDataUpdateAck();
        askIfStale();
    }

    void askIfStale() {
        // A hidden window sends nothing from here; fetch makes the same check again. The default
        // type means that no tab has been selected yet.
        if (isShow() && m_current.RankType != ERankType{} && kOsRankHandler.rankList[m_current.RankType].isStale())
            send(GS_OpenServer_RankList_Req{m_current.RankType});
    }

    void onDataUpdateAck() {
        if (m_rankings.empty()) return;
        ERankType type = m_current.RankType;
        setResultTime();
        refreshSelf();
        const RankEntry* first = kOsRankHandler.getOsRankDetail(type, 1);
        showRankedFigure(get<kxHeroAvatar>("figure"), first ? first->RoleBaseInfo : RoleBaseInfo());
        // Runs from 1 to 50 whatever the number of entries, so free places are listed with their
        // awards too.
        m_list.fill(std::views::iota(1, kPlaces + 1), [type](kxOsRankItem& row, int place) {
            row.refresh(type, place, kOsRankHandler.getOsRankDetail(type, place));
        });
    }

    void refreshSelf() {
        // A null result means that the player has no place in this ranking. Then the condition is
        // shown in place of the player's own row.
        const RankEntry* own = kOsRankHandler.getSelfOsRankData(m_current.RankType);
        get<Label>("lbCondition").setText(raceTexts(m_current.RankType).condition);
        get("nodeCondition").setVisible(!own);
        m_own.setVisible(own != nullptr);
        if (own) m_own.refresh(m_current.RankType, own->RankData.Rank, own);
    }

    void setResultTime() {
        for (std::size_t i = 0; i < m_rankings.size(); ++i) {
            Node& tab = get(tabName(i));
            std::string left = timeLeft(m_rankings[i]);
            // Ask whether the text is empty before it is moved into the label on the next line.
            // The qualified kx::get looks below the tab, where the window's own get would search
            // the whole window.
            kx::get(tab, "settled").setVisible(left.empty());
            kx::get<Label>(tab, "time").setText(std::move(left));
        }
        std::string left = timeLeft(m_current);
        get<Label>("lbTime").setText(left.empty() ? "已结束" : "结束倒计时：" + left);
    }

    // Taken once and const, so that index i matches the tab built for it as long as the window
    // lives.
    const std::vector<OpsRank> m_rankings = rankings();
    Grid<kxOsRankItem> m_list{get("list")};
    kxOsRankItem& m_own = get("own").emplace<kxOsRankItem>();
    OpsRank m_current;
};

}  // namespace

void showOsRankWnd() { open<kxOsRankWnd>(); }

}  // namespace kx
