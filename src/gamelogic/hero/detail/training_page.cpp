/*
 * Shows a hero's training and sends its two kinds of request. While training uses are left, show()
 * fills the attribute bars and the prices of one use and of all uses; once none is left, it shows
 * the breakthrough with the higher caps. onUpgrade() pays with pills or diamonds, and onTupo()
 * asks for the next stage. The answers to both raise kHeroSuccesses.training, which show() clears
 * when it plays the effect.
 */
#include "gamecore/audio.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/detail/hero_page.h"
#include "gamelogic/hero/hero_answers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/progress.h"
#include "network/msg_hero.h"

#include <cmath>

namespace kx {
namespace {

std::string stageText(int stage) { return str("修炼", stage, "段"); }
std::int64_t heldPills() { return kItemHandler.getItemCount(ECostType::HeroXiulian); }

// Trains a hero's three base attributes up to their caps, then offers the breakthrough to the next stage.
class kxHeroDetailWnd_Xiliang : public HeroPage {
public:
    explicit kxHeroDetailWnd_Xiliang(Place place) : HeroPage(place, "layout/hero/page_training", EMoneyType::Tili) {
        // The pane's button has this one title, since it serves the breakthrough alone; training
        // has its own two buttons below.
        get<Button>("upgrade").setTitle("突破");
        m_pane.sound = AudioDefine::UI_NORMAL_UPGRADE;
        m_pane.effect = kHeroUpgradeEffect;
        get<Button>("btnOnce").onTap([this] { onUpgrade(Amount::Once); });
        get<Button>("btnAll").onTap([this] { onUpgrade(Amount::All); });
    }

private:
    enum class Amount { Once, All };

    // A stored level below 0 counts as 0, and one beyond the table counts as its last stage.
    int stage() const { return std::clamp(hero().Xiulian.Level, 0, kxHeroXiulianUpgradeTable.size()); }
    // Null after the last stage, so callers have to test it before they read a cost or a level
    // from it.
    const HeroXiulianUpgrade* nextStage() const { return trainingStage(hero().HeroBaseInfo, stage() + 1); }

    void show(const HeldHero& hero, const Hero&) override {
        if (std::exchange(kHeroSuccesses.training, false)) playSuccess(m_pane);
        // The uses left, not the attribute values, decide which layer is shown.
        bool full = trainingUsesLeft(hero) == 0;
        get("layerXilian").setVisible(!full);
        get("layerTupo").setVisible(full);
        get<Label>("stageNow").setText(stageText(stage()));
        // At the last stage there is no next one, so the current stage's text is used again.
        get<Label>("stageNext").setText(stageText(nextStage() ? stage() + 1 : stage()));
        for (const char* part : {"arrow", "stageNext"}) get(part).setVisible(full);
        // Comes after the texts and the visibility are set, so that the row is arranged for what
        // it now shows.
        arrange(get("stages"));
        if (full) refreshTupo(hero);
        else refreshXilian(hero);
        for (const char* cost : {"costOnce", "costAll", "cost1"}) useTip(get(cost));
    }

    void refreshXilian(const HeldHero& hero) {
        constexpr double kMaxPercent = 99;
        for (const TrainedAttr& attr : trainedAttrs(hero, stage())) {
            Node& row = get(str("attr", static_cast<int>(attr.type)));
            kx::get<Label>(row, "attrName").setText(std::string(getItemPropStr(attr.type)));
            kx::get<Label>(row, "value").setText(str(attr.value, "/", attr.cap));
            // Rounding up lets the slightest progress show: 0.2 percent becomes 1.
            kx::get<Bar>(row, "bar").setPercent(std::ceil(percentOf(attr.value, attr.cap, kMaxPercent)));
        }
        bool diamonds = heldPills() == 0;
        // Prices a number of uses in the currency that onUpgrade() would take now: one pill per
        // use, or kTrainingDiamonds per use when no pill is held.
        auto costOf = [&](std::int64_t uses) {
            return diamonds
                       ? Award{EResourceType::Money, static_cast<int>(EMoneyType::Diamond), uses * kTrainingDiamonds}
                       : costItem(ECostType::HeroXiulian, uses);
        };
        get<CostCell>("costOnce").refresh(costOf(1), diamonds);
        // This is the price of all uses left, even if the player can pay for fewer; onUpgrade()
        // cuts the number down.
        get<CostCell>("costAll").refresh(costOf(trainingUsesLeft(hero)), diamonds);
        m_pane.refresh({}, {});
    }

    void refreshTupo(const HeldHero& hero) {
        const HeroXiulianUpgrade* next = nextStage();
        // Both lists must hold the attributes in the same order, because the loop below pairs them
        // by index. The second is read only if there is a next stage.
        TrainedAttrs now = trainedAttrs(hero, stage()), then = trainedAttrs(hero, stage() + 1);
        std::vector<UpgradePane::Gain> gains;
        for (std::size_t i = 0; i < now.size(); ++i)
            gains.push_back({str(getItemPropStr(now[i].type), "上限"), str(now[i].cap), next ? str(then[i].cap) : ""});
        if (!next) return m_pane.refresh(gains, {}, "该武将修炼已达最大阶段");
        m_pane.refresh(gains, std::array{costItem(ECostType::HeroTupo, next->cost)},
                       hero.HeroBaseInfo.Level < next->heroLvl ? str("需要武将", next->heroLvl, "级") : "");
    }

    // Diamonds are spent only when no pill is held. The player confirms first, except for pills in the early stages.
    void onUpgrade(Amount amount) {
        // Inclusive: with pills, stages 0 to 5 train without a question, and stage 6 is the first
        // to ask.
        constexpr int kLastStageUnasked = 5;
        bool diamonds = heldPills() == 0;
        // Diamonds have to cover at least one use before anything else is worked out, which keeps
        // the count below from being 0.
        if (diamonds && shortOfDiamonds(kTrainingDiamonds, Shortage::Go)) return;
        std::int64_t price = diamonds ? kTrainingDiamonds : 1;
        std::int64_t held = diamonds ? kMoneyHandler.count(EMoneyType::Diamond) : heldPills();
        std::int64_t wanted = amount == Amount::All ? trainingUsesLeft(hero()) : 1;
        // The division drops what does not pay for a whole use. With 7 pills and 10 uses left,
        // wanted is 10 and uses is 7, so the request trains 7 times.
        std::int64_t uses = std::min(wanted, held / price);

        GS_Hero_XiulianUpgrade_Req request{.TemplateId = heroId(), .Count = static_cast<int>(uses)};
        if (!diamonds && stage() <= kLastStageUnasked) return send(request);
        std::string_view what = diamonds ? "钻石" : "固元丹";
        // The first text names the full price and the part that can be paid, such as 10 and 7
        // pills. It comes up just for Amount::All, as a single use is affordable by now.
        std::string question =
            uses < wanted
                ? str(what, "数量不足", wanted * price, "个，是否花费", uses * price, "个", what, "进行一键修炼！")
                : str("是否花费", uses * price, what, amount == Amount::All ? "进行一键修炼！" : "进行修炼！");
        // The question is answered after this method has returned, so the request is captured by
        // value, with the count worked out above.
        ask(m_panel, question, [request] { send(request); });
    }

    void onTupo() {
        const HeroXiulianUpgrade* next = nextStage();
        // The null test has to come first, as the other two read from next. The level is tested
        // before the cost, so a hero of too low a level is refused for that alone.
        if (!next || refuse(hero().HeroBaseInfo.Level < next->heroLvl, "角色等级不足") ||
            shortOf(std::array{costItem(ECostType::HeroTupo, next->cost)}))
            return;
        send(GS_Hero_XiulianTupo_Req{.TemplateId = heroId()});
    }

    UpgradePane m_pane{m_panel, [this] { onTupo(); }};
};

}  // namespace

std::unique_ptr<HeroPage> createHeroDetailXiliangPanel(HeroPage::Place place) {
    return std::make_unique<kxHeroDetailWnd_Xiliang>(place);
}

}  // namespace kx
