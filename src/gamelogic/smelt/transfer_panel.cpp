/*
 * Runs the panel on which the player picks two heroes and pays diamonds to exchange their
 * training. A tap on either side opens the picker, whose choice is stored in that side. Confirming
 * checks both sides and sends their keys to the server. The answer comes back as
 * Event_HeroChuangongSuccess, which plays the effect and then redraws both cards from
 * kHeroHandler.
 */
#include "gamecore/player/smelt.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/smelt/panel.h"
#include "network/msg_smelt.h"

namespace kx {

namespace {

// One side of the transfer: the hero's figure, his card and his skills.
struct kxHeroChuanG_Card {
    // Null empties the side: the slot appears in place of the hero, and the rest of the card is
    // left untouched.
    void refresh(kxHeroHandler::Held chosen) {
        hero = std::move(chosen);
        get(node, "slot").setVisible(!hero);
        get(node, "hero").setVisible(hero != nullptr);
        if (!hero) return;
        bindOwnHero(node, hero->HeroBaseInfo);
        get<Label>(node, "lbXiulian").setText(str("修炼", hero->Xiulian.Level, "级"));
        auto& figure = get<kxHeroAvatar>(node, "figure");
        figure.refresh(heldKey(*hero));
        figure.setAwake(hero->HeroBaseInfo.Awake > 0);
        // Cells beyond the hero's skills are hidden: with 3 skills and 5 cells, cells 0 to 2 are
        // filled, 3 and 4 disappear.
        for (std::size_t i = 0; kxItem * cell : getAll<kxItem>(node, "skill")) {
            cell->setVisible(i < hero->SkillList.size());
            if (cell->visible()) cell->refresh(view(hero->SkillList[i]));
            ++i;
        }
    }

    Node& node;
    kxHeroHandler::Held hero = {};
};

// Exchanges the level, skills, quality and training of two heroes of the same rarity.
class kxHeroChuangongWnd : public SmeltPanel {
public:
    kxHeroChuangongWnd() : SmeltPanel("layout/smelt/hero_chuangong") {
        for (auto& side : m_sides) {
            auto pick = [this, &side] { onAdd(side); };
            kx::get<SmeltSlot>(side.node, "slot").onTap(pick);
            kx::get<Button>(side.node, "btnHero").onTap(pick);
        }
        get<Label>("lbCost").setText(str(kTransferDiamonds));
        registerEvent(*this, Event_HeroChuangongSuccess, [this] { chuangongAck(); });
    }

private:
    void clear() override {
        for (auto& side : m_sides) side.refresh(nullptr);
        m_idle.setVisible(true);
    }

    // Looks each chosen hero up again by key, so that the card shows what the handler holds now.
    // An empty side stays empty.
    void showPresent() override {
        for (auto& side : m_sides)
            if (side.hero) side.refresh(kHeroHandler.find(heldKey(*side.hero)));
    }

    // A running success effect has to end first, and the middle is shown again because
    // chuangongAck leaves it hidden.
    void onAdd(kxHeroChuanG_Card& side) {
        endSuccess();
        m_middle.setVisible(true);
        std::vector<int> chosen;
        for (const auto& any : m_sides)
            if (any.hero) chosen.push_back(heldKey(*any.hero));
        pickHeroToTransfer([&side](const auto& hero) { side.refresh(hero); }, chosen);
    }

    void onConfirm() override {
        const auto &left = m_sides[0].hero, &right = m_sides[1].hero;
        // The order matters: the first test stops the chain when a side is empty, so the rarity
        // test can dereference both heroes.
        if (refuse(!left || !right, "请选择需要传功的两个武将") ||
            refuse(getRarity(left->HeroBaseInfo) != getRarity(right->HeroBaseInfo), "传功需要双方武将相同资质") ||
            shortOfDiamonds(kTransferDiamonds, Shortage::Go))
            return;
        // Built before the question appears, so the answer applies to the two heroes the player
        // was asked about.
        GS_Smelt_Chuangong_Req request{.SrcHid = heldKey(*left), .DstHid = heldKey(*right)};
        ask(*this, str("确认花费", kTransferDiamonds, "钻石进行武将传功?"), [request] { send(request); });
    }

    // The confirm button is hidden afterwards, since another press would undo the exchange.
    void chuangongAck() {
        constexpr double kEffectTime = 2;
        m_idle.setVisible(false);
        showSuccess(kEffectTime, WithSound::Yes, [this] {
            m_middle.setVisible(false);
            showPresent();
            m_idle.setVisible(true);
        });
    }

    // The left side is index 0 and is sent as SrcHid, the right is index 1 and is sent as DstHid.
    std::array<kxHeroChuanG_Card, 2> m_sides{{{get("left")}, {get("right")}}};
    Node &m_idle = get("idle"), &m_middle = get("middle");
};

}  // namespace

Ref<SmeltPanel> createHeroChuangongWnd() { return make<kxHeroChuangongWnd>(); }

}  // namespace kx
