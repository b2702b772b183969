/*
 * Lets the player tick buffs for a guild boss fight, adds up their price and sends the fight
 * request with the choice. The choice starts with the buffs that are already paid for; they stay
 * ticked and cost nothing more. Each tap changes the choice and recomputes ticks, prices and total
 * together, so the total that is checked before the fight matches what is on show.
 */
#include "gamecore/tables/buffs.h"
#include "gamelogic/battle/line_up/embattle_wnd.h"
#include "gamelogic/legion/common.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// Sells buffs for one fight against the guild boss, and starts that fight. The line-up window opens it.
class kxLegionBossBuffWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc = legionPopUp("layout/legion/legion_bossbuff", "wndLegionBossBuff");

    kxLegionBossBuffWnd() {
        closeOutside();
        const auto& offers = kLegionBaseTable->boss.combatBuff;
        auto rows = getAll<Button>("btnSelect");
        for (std::size_t i = 0; i < std::min(offers.size(), rows.size()); ++i) {
            Button& row = *rows[i];
            if (const HeroBuff* buff = kxHeroBuffTable.getRecord(offers[i].buffId)) {
                setPicture(kx::get<Sprite>(row, "spriteIcon"), buff->icon);
                kx::get<Label>(row, "lbName").setText(buff->name);
                kx::get<Label>(row, "lbDesc").setText(buff->description);
            }
            row.onTap([this, id = offers[i].buffId] { onSelect(id); });
            m_rows.emplace_back(&row, offers[i]);
        }
        get<Button>("btnFight").onTap([this] { onFight(); });
    }

    void refresh() {
        // Starts from the paid buffs, so an unpaid choice from an earlier opening is dropped.
        m_select = kLegionHandler.PaidBuffs;
        refreshSel();
    }

private:
    static bool isPaid(int buffId) { return std::ranges::count(kLegionHandler.PaidBuffs, buffId) > 0; }

    void onSelect(int buffId) {
        if (refuse(isPaid(buffId), "已购买，本场战斗生效")) return;
        // erase() returns how many it removed. With 0 the buff wasn't chosen yet and is added, so
        // one tap ticks it and the next unticks it.
        if (!std::erase(m_select, buffId)) m_select.push_back(buffId);
        refreshSel();
    }

    void refreshSel() {
        m_costMoney = 0;
        for (const auto& [row, offer] : m_rows) {
            bool chosen = std::ranges::count(m_select, offer.buffId) > 0;
            row->setSelected(chosen);
            kx::get(*row, "spriteTick").setVisible(chosen);
            // If a paid buff and one for 100 are chosen, the total is 0 + 100. An unchosen one
            // shows its price but isn't added.
            int price = isPaid(offer.buffId) ? 0 : offer.costDiamond;
            kx::get<Label>(*row, "lbPrice").setText(str(price));
            if (chosen) m_costMoney += price;
        }
        get<Label>("lbCost").setText(str(m_costMoney));
        get<Button>("btnFight").setDear(m_costMoney > 0);
    }

    void onFight() {
        // If diamonds are short, nothing is sent and the choice stays.
        if (shortOfDiamonds(m_costMoney, Shortage::Go)) return;
        // The list holds the paid buffs as well as the new ones. Both windows then close without
        // waiting for the answer.
        send(GS_LegionBoss_FightStart_Req{.BuffList = m_select});
        hide<kxEmbattleWnd>();
        hide();
    }

    std::vector<std::pair<Button*, LegionBase::Boss::CombatBuff>> m_rows;
    std::vector<int> m_select;  // in the order of choosing
    int m_costMoney = 0;
};

}  // namespace

void showLegionBossBuff() { open<kxLegionBossBuffWnd>(); }

}  // namespace kx
