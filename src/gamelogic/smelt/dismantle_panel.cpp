/*
 * Dismantles a single piece of equipment: a picked piece goes into the slot after an effect, its
 * gains are asked for, and the confirm button sends it off. m_piece is the choice itself, while
 * the slot shows it one second later. Answers with gains reach one handler, which offers them to
 * the fast dismantling window first and to this panel only if that window does not take them.
 */
#include "gamecore/constants.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/smelt/openers.h"
#include "gamelogic/smelt/option_wnds.h"
#include "gamelogic/smelt/pickers.h"
#include "network/answer.h"
#include "network/msg_smelt.h"

namespace kx {

namespace {

constexpr double kEffectTime = 1;

// Turns one piece of the bag back into its fragments and what was spent on it.
class kxDecomposeEquip_chaijie : public SmeltPanel {
public:
    kxDecomposeEquip_chaijie() : SmeltPanel("layout/smelt/equip_chaijie", RuleType_EquipDecompose) {
        m_slot.onTap([this] {
            if (m_slot.isFilled()) refresh();
            else showDecomposeEquipSelWnd([this](const auto& piece) { refreshMaterials(piece); });
        });
        get<Button>("btnAutoAdd").onTap([this] {
            refresh();
            if (!refuse(kEquipHandler.all().size() == 0, "没有可拆解的装备")) showEquipFastChaijieWnd();
        });
        registerEvent(*this, Event_EquipDemergeConfirm_Ack,
                      [this] { showSuccess(kEffectTime, WithSound::No, [this] { clear(); }); });
    }

    void refreshMaterials(const kxEquipHandler::Held& piece) {
        refresh();
        // Set after refresh(), so that a reset there can't drop the new piece. From here on
        // onConfirm() accepts the piece, although the slot is not filled until the effect has
        // ended.
        m_piece = piece;
        playEffect();
        after(kEffectTime, [this] {
            m_slot.refresh(goodsView(m_piece));
            if (!isAwaited<GS_Smelt_EquipDemergeConfirm_Req>())  // after it, the piece is gone
                send(GS_Smelt_EquipDemergeCalc_Req{.EquipList = {m_piece->EquipId}});
        });
    }

    void refreshGetItems(const std::vector<Award>& awards) {
        // The slot may have been emptied while the request was under way; the gains are then
        // dropped.
        if (m_slot.isFilled()) m_gains.refreshGetItems(awards);
    }

private:
    void clear() override {
        m_piece = nullptr;
        m_slot.refresh({});
        m_gains.refreshGetItems();
    }

    void showPresent() override {
        // Compares the held object and not just the id. If the lookup gives nothing or another
        // object for this id, the choice is out of date and the panel starts over.
        if (m_piece && kEquipHandler.find(m_piece->EquipId) != m_piece) refresh();
    }

    void onConfirm() override {
        if (!refuse(!m_piece, "请选择拆解装备"))
            send(GS_Smelt_EquipDemergeConfirm_Req{.EquipList = {m_piece->EquipId}});
    }

    SmeltSlot& m_slot = get<SmeltSlot>("slot");
    GainsStrip m_gains{get("gains")};
    kxEquipHandler::Held m_piece;
};

constexpr auto dismantlePanel = foundPanel<kxDecomposeEquipOptions, kxDecomposeEquip_chaijie>;

ANSWER(GS_Smelt_EquipDemergeCalc_Ack, [](const Answer& answer) {
    if (showFastDismantleGains(answer)) return;
    if (auto* panel = dismantlePanel()) panel->refreshGetItems(answer.get<std::vector<Award>>("AwardList"));
})

}  // namespace

Ref<SmeltPanel> createDecomposeEquipChaijieWnd() { return make<kxDecomposeEquip_chaijie>(); }

void showDecomposeEquipChaijieWnd(const kxEquipHandler::Held& piece) {
    // The window is opened first, because the panel is looked up in it afterwards. With a null
    // piece the panel opens without a new choice.
    showDecomposeEquipOptionsWnd(EquipSmelting::Dismantle);
    if (auto* panel = dismantlePanel(); panel && piece) panel->refreshMaterials(piece);
}

}  // namespace kx
