/*
 * Exchanges the upgrades of two pieces of equipment that are shown side by side. Each side keeps
 * its piece and draws it; a tap opens the picker, and the picked piece goes to the side that was
 * tapped. Confirming sends the places of both pieces. The acknowledgement plays an effect first
 * and reads the pieces again when it ends, so the values are updated after the effect.
 */
#include "gamebase/colors.h"
#include "gamecore/constants.h"
#include "gamecore/tables/data_config.h"
#include "gamelogic/equip/gem_block.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/smelt/openers.h"
#include "gamelogic/smelt/panel.h"
#include "network/msg_smelt.h"

namespace kx {

namespace {

// One side of the exchange: the slot and the description of its piece.
struct kxEquipInhritInfoPnl {
    void refresh(kxEquipHandler::Held chosen) {
        piece = std::move(chosen);
        slot.refresh(piece ? std::optional(goodsView(piece)) : std::nullopt);
        get(node, "info").setVisible(piece != nullptr);
        get(node, "hint").setVisible(!piece);
        // A null piece ends here, with the hint in place of the description, before anything is
        // read from it.
        if (!piece) return;
        auto& name = get<Label>(node, "name");
        name.setText(describe(EResourceType::Equip, piece->TemplateId).name);
        kxUtil::setColorName(name, piece->Quality);
        get<Label>(node, "level").setText(str(piece->Level));
        get<Label>(node, "temper").setText(str('+', piece->CLevel));
        get<GemBlock>(node, "gems").refresh(piece);
    }
    // Needs a piece. onConfirm() tests both sides before it calls this.
    EquipSlotRef where() const { return equipSlotRef(kEquipHandler.isEquipOnHero(piece->EquipId), piece->EquipId); }

    // Has to be declared before the slot, whose initializer searches this node. Members are
    // initialized in the order of their declaration.
    Node& node;
    SmeltSlot& slot = get<SmeltSlot>(node, "slot");
    kxEquipHandler::Held piece = {};
};

// Exchanges all upgrades of two pieces except their quality.
class kxEquipInherit : public SmeltPanel {
public:
    kxEquipInherit() : SmeltPanel("layout/smelt/equip_inherit", RuleType_EquipInherit) {
        // The captured reference stays valid, because the sides live in an array inside the panel
        // and don't move.
        for (auto& side : m_sides) side.slot.onTap([this, &side] { onAddEquip(side); });
        registerEvent(*this, Event_EquipInherit_Ack, [this] { onInheritAck(); });
    }

private:
    void clear() override {
        for (auto& side : m_sides) side.refresh(nullptr);
        m_idle.setVisible(true);
    }

    void showPresent() override {
        // Looks each piece up again by its id, so that the side shows the present levels and gems
        // and not those from the time it was picked. An empty side stays empty.
        for (auto& side : m_sides)
            if (side.piece) side.refresh(kEquipHandler.getEquipById(side.piece->EquipId));
    }

    void onAddEquip(kxEquipInhritInfoPnl& side) {
        endSuccess();
        // Follows endSuccess(), because the callback of the effect hides this button. Choosing a
        // piece is what brings it back after an exchange.
        m_confirm.setVisible(true);
        std::vector<std::string> chosen;
        // The ids of both sides go to the picker, including the one that is about to be replaced.
        for (const auto& any : m_sides)
            if (any.piece) chosen.push_back(any.piece->EquipId);
        showEquipInheritSelWnd(chosen, [&side](const auto& piece) { side.refresh(piece); });
    }

    void onConfirm() override {
        // The left piece is sent as the source and the right one as the destination.
        auto& [left, right] = m_sides;
        if (!refuse(!left.piece || !right.piece, "请选择传承装备"))
            send(GS_Smelt_EquipInherit_Req{.SrcSlot = left.where(), .DstSlot = right.where()});
    }

    // The confirm button is hidden afterwards, since another press would undo the exchange.
    void onInheritAck() {
        constexpr double kEffectTime = 2;
        m_idle.setVisible(false);
        showSuccess(kEffectTime, WithSound::Yes, [this] {
            m_confirm.setVisible(false);
            showPresent();
            m_idle.setVisible(true);
        });
    }

    std::array<kxEquipInhritInfoPnl, 2> m_sides{{{get("left")}, {get("right")}}};
    Node &m_idle = get("idle"), &m_confirm = get("btnConfirm");
};

}  // namespace

Ref<SmeltPanel> createEquipInheritWnd() { return make<kxEquipInherit>(); }

}  // namespace kx
