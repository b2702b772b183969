/*
 * Shows a strip of cards, each with a leaderboard's first player, and opens the full list when a
 * card is tapped. The window requests the leaders through fetch; Event_Update_Rank then runs
 * refresh, which picks the leaderboards to show, fills their cards and lets the figures appear one
 * after another. A claimed award also causes a refresh, because the cards carry the notify dots.
 */
#include "gamecore/event.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/rank/openers.h"
#include "gamelogic/rank/rank_look.h"
#include "gamelogic/shared/person_row.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_rank.h"
#include "platform/draw/label.h"
#include "platform/ui/table_view.h"

namespace kx {
namespace {

// The card of one leaderboard, on which its first player stands.
class kxRankItem : public PersonRow {
public:
    kxRankItem() : PersonRow("layout/rank/tb_rank") {
        // The type is read at the tap and not at construction, so a card that refresh has filled
        // for another leaderboard opens the right one.
        onTap([this] { showRankListWnd(m_type); });
    }

    void refresh(const RankTop& top) {
        m_type = top.RankType;
        const RankLook& look = rankLook(m_type);
        const auto& [first, place] = top.RankDetail;
        setPlayer(first);
        showRankedFigure(m_figure, first);
        get<Label>("lbTitle").setText(std::string(look.title));
        get<Label>("lbColumn").setText(m_type == ERankType::FV ? "战力" : std::string(look.column));
        // For FV the number is taken from the player's own data and not from the ranking's stored
        // value. The other types add the unit, such as 级 after a level.
        setValue(m_type == ERankType::FV ? str(first.FV) : str(look.text(place.Value), look.unit));
        setDot(get("nodeName"), kRankHandler.hasRankAwardNotifyByType(m_type));
    }

    // Shows the figure with a flash after the delay. Returns false if the card has no figure.
    bool appear(double delay) {
        constexpr double kAfterEffect = 0.08;
        // Relies on refresh having set or emptied the figure just before. A card without a
        // skeleton plays no flash, and the caller adds no waiting time for it.
        if (!m_figure.anim.skeleton()) return false;
        m_figure.setVisible(false);
        auto flash = [this] {
            m_effect.refreshBone(
                "effect/rig/scene_jueseshuxing/scene_jueseshuxing_jueseshengji1/scene_jueseshuxing_jueseshengji1");
            m_effect.setAnimation("animation", false);
        };
        // The figure stays hidden through the delay and for another 0.08 seconds after the flash
        // has started, so it comes into view within the effect.
        play(m_figure, steps().wait(delay).call(flash).wait(kAfterEffect).show());
        return true;
    }

private:
    kxHeroAvatar& m_figure = get<kxHeroAvatar>("figure");
    kxUIAnimation& m_effect = get<kxUIAnimation>("effect");
    ERankType m_type{};
};

// The hub of the leaderboards: a strip of their cards.
class kxRankWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/rank/rank", .entrance = Entrance::BackEffect, .fullScreen = true, .name = "wndRank"};

    kxRankWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
        Node &left = get("spriteLeft"), &right = get("spriteRight");
        for (Node* arrow : {&left, &right}) kxUIEffect::runFadeToAction(*arrow);
        m_strip.setEdgeMasks({.left = &left, .right = &right});
        for (GameEvent event : {Event_Update_Rank, Event_RankAward_Ack})
            registerEvent(*this, event, [this] { refresh(); });
    }

    void refresh() {
        constexpr double kNextCard = 0.16;
        std::vector<RankTop> tops = shownTops();
        // Cards are built anew just when their number changes. Otherwise the existing ones are
        // filled again by index.
        if (std::ssize(tops) != m_strip.count()) {
            m_strip.removeAll();
            while (m_strip.count() < std::ssize(tops)) m_strip.add(make<kxRankItem>());
        }
        // The delay grows just after a card that has a figure. If the second of four cards has
        // none, the delays passed are 0, 0.16, 0.16 and 0.32, so the gap is not noticeable.
        double delay = 0;
        for (int i = 0; i < m_strip.count(); ++i) {
            // The cast holds because the strip is filled with kxRankItem alone.
            auto& card = static_cast<kxRankItem&>(*m_strip.at(i));
            card.refresh(tops[i]);
            if (card.appear(delay)) delay += kNextCard;
        }
    }

private:
    void fetch() override { send(GS_Rank_Top_Req{}); }

    // The inner type list sets both the choice and the order of the cards, whatever the order of
    // the data. RoleLevel and Arena are not in it and get no card. Without data the result is
    // empty.
    static std::vector<RankTop> shownTops() {
        using enum ERankType;
        std::vector<RankTop> shown;
        if (auto tops = gameData<RankTopList>())
            for (ERankType type : {FV, Force, Idle, Pata, HeroSoul})
                for (const RankTop& top : *tops)
                    if (top.RankType == type) shown.push_back(top);
        return shown;
    }

    kxTableViewHelper& m_strip = get<kxTableViewHelper>("list");
};

}  // namespace

void showRankWnd() { open<kxRankWnd>(); }

}  // namespace kx
