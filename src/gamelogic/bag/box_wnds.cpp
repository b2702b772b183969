// The window that chooses among the contents of a choice box, and the preview of any box.
#include "gamecore/tables/player.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/bag/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/tip_common.h"
#include "network/answer.h"
#include "network/msg_bag.h"

namespace kx {

namespace {

// An element of a box's contents is an award, or the id of a pool.
std::optional<Award> awardOf(const std::vector<int>& element) {
    // An award needs three numbers: type, id and count. A shorter element gives no award, and the
    // preview window reads its first number as a pool.
    if (element.size() < 3) return {};
    return Award{static_cast<EResourceType>(element[0]), element[1], element[2]};
}

// One of the contents of a choice box, with its counter.
struct kxBagBoxPreviewItem : Panel {
    kxBagBoxPreviewItem() : Panel("layout/bag/tb_selboxviewitem") {
        for (int by : {-1, 1}) {
            auto& button = get<Button>(by < 0 ? "btnDec" : "btnAdd");
            // The step goes through the member onStep at the time of the tap, so the window can
            // bind it after the cell is built. The same step serves a tap and a held button.
            auto step = [this, by] { onStep(by); };
            button.onTap(step);
            button.setHold({.onHold = step});
        }
    }
    kxItem& item = get<kxItem>("item");
    Label& count = get<Label>("lbCount");
    // Must be set before a button is used, as calling an empty std::function throws; the window
    // binds it whenever it fills the cell.
    std::function<void(int by)> onStep;
};

// Lets the player choose how many of his choice boxes give each of their contents.
class kxBagBoxPreview : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/bag/boxopen",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .fillFirst = true,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndBagBoxPreView"};

    kxBagBoxPreview() {
        get<Button>("btnOpen").onTap([this] { onOpen(); });
    }

    void refresh(const Item& box, std::int64_t held) {
        previewBoxId = box.id;
        // Places from an earlier box mean nothing in this one, so the choices are dropped before
        // the total and the cells are drawn.
        m_choices.clear();
        // The limit is applied in 64 bits before the cast, so a very large stack cannot overflow
        // the int.
        m_most = static_cast<int>(std::min<std::int64_t>(held, kMostBoxesAtOnce));
        get<Label>("title").setText(box.name);
        get<Label>("lbOwned").setText(str("当前拥有：", held));
        showTotal();

        std::vector<std::pair<int, Award>> contents;
        // The place counts each element from 1, including those that are no award. If the second
        // element is skipped, the third still has place 3, as the request identifies a choice by
        // its place in the box.
        for (int place = 1; const auto& element : box.box) {
            if (auto award = awardOf(element)) contents.emplace_back(place, *award);
            ++place;
        }
        m_grid.fill(contents, [this](kxBagBoxPreviewItem& cell, const std::pair<int, Award>& content) {
            auto [place, award] = content;
            CellView goods = goodsView(award);
            if (award.Type == EResourceType::Hero && kHeroHandler.find(award.Id)) goods.level = "已拥有";
            cell.item.refresh(goods);
            cell.count.setText(str(chosen(place)));
            // The place is captured by value, and the cell by reference so that its counter can be
            // redrawn without filling the grid again.
            cell.onStep = [this, &cell, place](int by) {
                step(place, by);
                cell.count.setText(str(chosen(place)));
            };
        });
    }

private:
    // The iterator holds only until m_choices gains or loses an entry.
    auto choiceAt(int place) {
        return std::ranges::find(m_choices, place, [](const BoxChoice& choice) { return choice[0]; });
    }
    // A choice is a pair of place and count, so back() is the count; a place not yet chosen counts
    // as 0.
    int chosen(int place) { return choiceAt(place) == m_choices.end() ? 0 : choiceAt(place)->back(); }

    int getSelectItemCount() const {
        int total = 0;
        for (auto [place, count] : m_choices) total += count;
        return total;
    }

    void step(int place, int by) {
        // Adding past the limit is refused with a message, while taking from 0 is silently
        // ignored. With a limit of 3, two of place 1 and one of place 2 block any further addition
        // until one is taken back.
        if (by > 0 ? refuse(getSelectItemCount() >= m_most, "已达最大选择数量") : chosen(place) == 0) return;
        auto choice = choiceAt(place);
        // Only an addition gets here without an entry, because taking away from a count of 0 has
        // already returned. New entries therefore start at a positive count.
        if (choice == m_choices.end()) m_choices.push_back({place, by});
        else if ((choice->back() += by) == 0) m_choices.erase(choice);
        showTotal();
    }

    void showTotal() { get<Label>("lbSelected").setText(str(getSelectItemCount(), '/', m_most)); }

    void onOpen() {
        if (refuse(m_choices.empty(), "请选择物品")) return;
        // The window stays open after sending; the answer closes it.
        send(GS_Bag_SelectBoxOpen_Req{.TemplateId = previewBoxId, .OpenList = m_choices});
    }

    Grid<kxBagBoxPreviewItem> m_grid{get("list"), {.perLine = 4, .step = {212, 214}}};
    std::vector<BoxChoice> m_choices;  // in the order of choosing; an entry whose count falls to 0 is removed
    int m_most = 0;
    int previewBoxId = -1;
};
// Applies the changes to the player's holdings before the window is hidden.
ANSWER(GS_Bag_SelectBoxOpen_Ack, applyDelta, hide<kxBagBoxPreview>)

// Lists what a box may contain, heroes and their fragments first.
class kxBoxPreViewWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/bag/boxpreview",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndBoxPreView"};

    void refresh(const Item& box) {
        get<Label>("title").setText(box.name);
        get<Label>("lbDesc").setText(box.desc);
        get<kxItem>("box").refreshAward({EResourceType::Item, box.id, 1}, {.name = false, .number = false});
        std::vector<Award> contents;
        for (const auto& element : box.box) {
            if (auto award = awardOf(element)) contents.push_back(*award);
            else if (!element.empty())
                for (const RandBoxContent& row : kxRandBoxTable.getRecords(element.front()))
                    if (row.preview) contents.push_back({row.type, row.id, row.count});
        }
        // The stable variant keeps the table's order within both groups.
        std::ranges::stable_partition(contents, [](const Award& award) {
            return award.Type == EResourceType::Hero || award.Type == EResourceType::HeroFrag;
        });
        m_grid.fill(contents, [](Content& cell, const Award& award) { cell.show(award); });
    }

private:
    // A cell whose tap opens its tip.
    struct Content : GoodsCell {
        void show(const Award& award) {
            refresh({.cell = goodsView(award)});
            // The cell is refreshed without a tap handler of its own; the item inside takes the
            // tap and opens the tip.
            m_item.setItemTouch(ItemTouch::Tap);
        }
    };

    // The tip is a window of its own and would otherwise stay on screen after the preview has
    // gone.
    void onHide() override { hide<kxTipCommonWnd>(); }

    Grid<Content> m_grid{get("list"), {.perLine = 6, .step = {136, 146}}};
};

}  // namespace

void showBagBoxPreViewWnd(const Item& box, std::int64_t held) { open<kxBagBoxPreview>(box, held); }
void showBoxPreViewWnd(const Item& box) { open<kxBoxPreViewWnd>(box); }

}  // namespace kx
