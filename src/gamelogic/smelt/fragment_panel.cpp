/*
 * Collects stacks of hero fragments in slots, adds up the jade soul they yield and sends them off.
 * The pickers, the emptying of a slot and clear() all end in refreshMaterials(), which replaces
 * m_stacks and redraws the slots and the sum together. Emptied slots stay in m_stacks as entries
 * without a count, and chosen() filters them out before the list goes to the picker or into a
 * request.
 */
#include "gamecore/constants.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/smelt.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/smelt/openers.h"
#include "gamelogic/smelt/panel.h"
#include "network/msg_smelt.h"

namespace kx {

namespace {

// Turns up to five stacks of hero fragments into jade soul.
class kxDecompose_hero : public SmeltPanel {
public:
    kxDecompose_hero() : SmeltPanel("layout/smelt/hero_decompose", RuleType_HeroDecompose) {
        for (std::size_t i = 0; i < m_slots.size(); ++i) m_slots[i]->onTap([this, i] { onMaterialTouch(i); });
        get<Button>("btnClear").onTap([this] { refresh(); });
        get<Button>("btnAutoAdd").onTap([this] {
            refresh();
            showDecomposeHeroSetWnd([this](const auto& stacks) { refreshMaterials(stacks); });
        });
        registerEvent(*this, Event_Smelt_HeroFrag_Ack, [this] {
            constexpr double kEffectTime = 1;
            showSuccess(kEffectTime, WithSound::Yes, [this] { clear(); });
        });
    }

private:
    void clear() override { refreshMaterials({}); }

    void showPresent() override {
        if (keepHeld(m_stacks, kHeroFragHandler)) refreshMaterials(m_stacks);
    }

    // Takes the list by value, because onMaterialTouch() and showPresent() pass m_stacks itself.
    void refreshMaterials(std::vector<HeldCount> stacks) {
        endSuccess();
        m_stacks = std::move(stacks);
        std::int64_t soul = 0;
        for (std::size_t i = 0; i < m_slots.size(); ++i) {
            // With the counts 30, 0 and 10, slots 0 and 2 are filled, while slot 1 and those past
            // the end of the list are empty. The sum then covers two stacks.
            HeldCount stack = i < m_stacks.size() ? m_stacks[i] : HeldCount{};
            m_slots[i]->refresh(stack.Count ? std::optional(goodsView({EResourceType::HeroFrag, stack.Id, stack.Count}))
                                            : std::nullopt);
            if (stack.Count) soul += soulOfFragments(stack);
        }
        get<Label>("lbGain").setText(str(soul));
    }

    std::vector<HeldCount> chosen() const {
        std::vector<HeldCount> stacks = m_stacks;
        std::erase_if(stacks, [](const HeldCount& stack) { return stack.Count == 0; });
        return stacks;
    }

    void onMaterialTouch(std::size_t slot) {
        // A success effect is ended before the slot is tested, since its callback clears the
        // slots.
        endSuccess();
        if (!m_slots[slot]->isFilled())
            return showDecomposeHeroSelWnd(chosen(), [this](const auto& stacks) { refreshMaterials(stacks); });
        // A filled slot has an entry in m_stacks, so at() finds it. Zeroing the entry instead of
        // erasing it keeps the later stacks in their slots.
        m_stacks.at(slot) = {};
        refreshMaterials(m_stacks);
    }

    void onConfirm() override {
        GS_Smelt_HeroFrag_Req request;
        for (auto [id, count] : chosen()) request.FragList.push_back({id, static_cast<int>(count)});
        if (!refuse(request.FragList.empty(), "请选择武将")) send(request);
    }

    std::vector<SmeltSlot*> m_slots = getAll<SmeltSlot>("slot");
    std::vector<HeldCount> m_stacks;  // by slot; an emptied slot has the count 0
};

}  // namespace

Ref<SmeltPanel> createDecomposeHeroWnd() { return make<kxDecompose_hero>(); }

}  // namespace kx
