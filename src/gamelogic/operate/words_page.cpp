/*
 * Lets the player trade sets of word items for awards. The page first draws a strip of the plan's
 * words with the number held of each, then one row per offer. A row works out for itself whether
 * its set is complete and whether the offer is used up, and its button sends the request with the
 * plan's uuid and the offer's own index. Both strips go through the same drawing routine and
 * differ only in the callback that adjusts a cell.
 */
#include "gamecore/player/holdings.h"
#include "gamelogic/operate/plan_page.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_operate.h"

namespace kx {
namespace {

bool hasWord(int word) { return kItemHandler.enough(word, 1); }

// Shows the words in the cells "word1" and so on, as many as fit. `decorate` adjusts each cell before it is drawn.
void showWords(Node& row, const std::vector<int>& words, void (*decorate)(CellView&, int word)) {
    auto cells = getAll<kxItem>(row, "word");
    for (std::size_t i = 0; i < cells.size(); ++i) {
        // With five cells and three words the last two cells are hidden; words beyond the last
        // cell are left out.
        cells[i]->setVisible(i < words.size());
        if (i >= words.size()) continue;
        CellView cell = view(Award{EResourceType::Item, words[i], 1}, {.name = false, .number = false});
        // Must come before the refresh, which draws from the finished view.
        decorate(cell, words[i]);
        cells[i]->refresh(cell);
    }
    arrange(row);
}

// The row of one set of words and the award that it is exchanged for.
struct kxOperateJiZiItem : Panel {
    kxOperateJiZiItem() : Panel("layout/operate/tb_operate_jizi") {}

    void refresh(const WordOffer& offer, int number, const std::string& uuid) {
        showWords(get("words"), offer.Props, [](CellView& cell, int word) { cell.grey = !hasWord(word); });
        fillAwards(get("awards"), offer.AwardList, {.name = false});
        setGrey(isUsedUp(offer));
        get<Label>("lbExchange").setText(offer.LimitNum ? timesLeft(offer) : "");
        bindReminder(*this, PlanReminder::ofWords(uuid, number));
        // all_of is true for an empty list, so without the first test an offer that names no words
        // would count as complete.
        bool complete = !offer.Props.empty() && std::ranges::all_of(offer.Props, hasWord);
        auto& take = get<Button>("btnGet");
        take.setEnabled(!isUsedUp(offer));
        showInstead(take, isUsedUp(offer) ? "已兑换" : "", complete ? "" : "未集齐");
        if (complete && !isUsedUp(offer)) {
            take.setTitle("兑换");
            setLook(take, ButtonLook::Gold);
        }
        // Copies the offer, the uuid and the completeness just drawn, because the references
        // belong to the caller and end before a tap can come.
        take.onTap([=] {
            if (refuse(!complete, kTooFewItems)) return;
            send(GS_Operate_JiZi_Req{.UUID = uuid, .Index = offer.Index});
        });
    }
};

// The collect-words page: the words that the player holds, and the sets that can be exchanged.
class kxOperateWnd_JiZi : public PlanPageOf<JiZiPlan> {
public:
    kxOperateWnd_JiZi(Node& layer, const PlanTab& tab)
        : PlanPageOf(layer, "layout/operate/operate_jizi", tab, &OperateInfo::JiZiList) {}

private:
    void show(const JiZiPlan& plan) override {
        showWords(get("heldWords"), plan.Props,
                  [](CellView& cell, int word) { cell.number = str(kItemHandler.count(word)); });
        std::vector<std::pair<WordOffer, int>> rows;
        // The number counts from 1 in list order and serves the reminder; the request uses
        // offer.Index instead.
        for (const WordOffer& offer : plan.ExchangeList) rows.emplace_back(offer, static_cast<int>(rows.size()) + 1);
        m_rows.fill(rows, [this](kxOperateJiZiItem& row, const auto& entry) {
            row.refresh(entry.first, entry.second, uuid());
        });
    }

    Grid<kxOperateJiZiItem> m_rows{get("layerContent"), {.empty = &get("empty")}};
};

}  // namespace

std::unique_ptr<PlanPage> createOperateWnd_JiZi(Node& layer, const PlanTab& tab) {
    return std::make_unique<kxOperateWnd_JiZi>(layer, tab);
}

}  // namespace kx
