/*
 * Composes gems: the slots collect them, a preview lists what may come out, and the result appears
 * when the effect ends. Changes to decomposeGemList are followed by showSlots(), directly or
 * through refreshMaterials(), which redraws the slots, the clear button and the preview from the
 * list. The acknowledgement looks up the window and hands the awards to its panel. clear() empties
 * the slots but leaves the result alone, so the new gem can still be seen until other gems are
 * chosen.
 */
#include "gamecore/constants.h"
#include "gamecore/player/smelt.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/smelt/openers.h"
#include "gamelogic/smelt/panel.h"
#include "network/answer.h"
#include "network/msg_smelt.h"

namespace kx {

namespace {

// Five gem slots around the result. Slot k shows entry k of `decomposeGemList`; emptying a slot leaves a null entry
// until the next gem is picked.
class GemComposePanel : public SmeltPanel {
public:
    GemComposePanel() : SmeltPanel("layout/smelt/gem_compose", RuleType_GemsDecompose) {
        for (std::size_t i = 0; i < m_slots.size(); ++i) m_slots[i]->onTap([this, i] { onMaterialTouch(i); });
        m_clear.onTap([this] { refresh(); });
        get<Button>("btnAutoAdd").onTap([this] {
            // The effect is ended before the list is filled, because its callback calls clear()
            // and would empty the new choice.
            endSuccess();
            decomposeGemList = fiveLowestGems();
            if (refuse(decomposeGemList.empty(), "没有宝石可自动添加")) clear();
            else refreshMaterials();
        });
        get<Button>("btnFastCompose").onTap([this] {
            refresh();
            showDecomposeGemSetWnd();
        });
        showResult({});
    }

    void onComposed(const std::vector<Award>& awards) {
        constexpr double kEffectTime = 1;
        // The awards are captured by value, since they are needed only after the effect. If there
        // are none, the slots are still cleared and the result stays as it was.
        showSuccess(kEffectTime, WithSound::Yes, [this, awards] {
            if (!awards.empty()) showResult(awards.front());
            clear();
        });
    }

private:
    void clear() override {
        decomposeGemList.clear();
        showSlots();
    }

    void showPresent() override {
        // Null entries are kept, as they mark emptied slots. A gem whose lookup now gives nothing
        // or another object is erased, and the gems behind it move up.
        if (std::erase_if(decomposeGemList, [](const auto& gem) { return gem && kItemHandler.find(gem->Id) != gem; }))
            showSlots();
    }

    void refreshMaterials() {
        showResult({});
        showSlots();
    }

    void onMaterialTouch(std::size_t slot) {
        endSuccess();
        if (!m_slots[slot]->isFilled())
            return showDecomposeGemSelWnd(decomposeGemList, [this](const auto& gem) { onGemSelected(gem); });
        decomposeGemList.at(slot) = nullptr;
        showSlots();
    }

    void onGemSelected(const kxItemHandler::Held& gem) {
        endSuccess();
        // Closes the gaps before the new gem is added: A, null, C and a picked D become A, C, D.
        std::erase(decomposeGemList, nullptr);
        decomposeGemList.push_back(gem);
        refreshMaterials();
    }

    std::vector<int> chosenIds() const {
        std::vector<int> ids;
        for (const auto& gem : decomposeGemList)
            if (gem) ids.push_back(gem->Id);
        return ids;
    }

    void showSlots() {
        for (std::size_t i = 0; i < m_slots.size(); ++i) {
            auto gem = i < decomposeGemList.size() ? decomposeGemList[i] : nullptr;
            m_slots[i]->refresh(gem ? std::optional(goodsView({EResourceType::Item, gem->Id, 0})) : std::nullopt);
        }
        // Asks for the ids and not for the size of the list, because a list of nothing but null
        // entries is an empty choice too.
        m_clear.setEnabled(!chosenIds().empty());
        refreshMayGetGems();
    }

    // Shows the possible results: gems of the next level and the chosen shapes, but only kinds that the player holds.
    void refreshMayGetGems() {
        std::vector<int> chosen = chosenIds();
        get("mayGet").setVisible(chosen.size() >= MAX_MAT_NUM_GEM);
        std::vector<Award> possible;
        for (const auto& held : kItemHandler.all()) {
            const Item* gem = kxItemTable.getRecord(held->Id);
            // subType serves as the level here. A chosen gem with subType 3 makes a held gem with
            // subType 4 possible if both have the same gemShape; a held gem of another shape needs
            // a chosen gem of that shape.
            auto canBecomeGem = [gem](int id) {
                const Item* used = kxItemTable.getRecord(id);
                return used->subType + 1 == gem->subType && used->gemShape == gem->gemShape;
            };
            // The null test has to come first, because canBecomeGem reads the record. any_of lists
            // a held entry once, even if several chosen gems lead to it.
            if (gem && gem->type == EItemType::Gem && std::ranges::any_of(chosen, canBecomeGem))
                possible.push_back({EResourceType::Item, gem->id, 1});
        }
        fillAwards(get("awards"), possible, {.name = false, .number = false});
    }

    void showResult(std::optional<Award> gem) {
        auto& cell = get<kxItem>("result");
        // An empty value leaves the content of the cell as it is and just hides it behind the
        // placeholder.
        if (gem) cell.refresh(goodsView(*gem));
        cell.setVisible(gem.has_value());
        get("placeholder").setVisible(!gem);
    }

    void onConfirm() override {
        std::vector<int> chosen = chosenIds();
        // Emptied slots don't count towards the required number, since chosenIds() has left them
        // out.
        if (!refuse(chosen.size() < MAX_MAT_NUM_GEM, "合成宝石数量不足"))
            send(GS_Smelt_GemCompose_Req{.GemList = chosen});
    }

    std::vector<kxItemHandler::Held> decomposeGemList;
    std::vector<SmeltSlot*> m_slots = getAll<SmeltSlot>("slot");
    Button& m_clear = get<Button>("btnClear");
};

// The window in which five gems of one level are composed into one of the next level.
class kxDecompose_gem : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/smelt/gems_decompose",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .fullScreen = true,
                                  .name = "wndDecomposeGem"};

    kxDecompose_gem() { createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold}); }
    void refresh() { compose.refresh(); }
    void onUncovered() override { compose.comeBack(); }

    GemComposePanel& compose = get("panels").emplace<GemComposePanel>();
};

void showComposedGem(const Answer& answer) {
    // Without the window there is nothing to animate, and the awards are not shown here.
    if (auto* wnd = found<kxDecompose_gem>()) wnd->compose.onComposed(answer.get<std::vector<Award>>("AwardList"));
}
AwardRule afterGemEffect() { return {true, true, 2}; }
ANSWER(GS_Smelt_GemCompose_Ack, applyDelta(afterGemEffect), showComposedGem)

}  // namespace

void showDecomposeGemWnd() { open<kxDecompose_gem>(); }

}  // namespace kx
