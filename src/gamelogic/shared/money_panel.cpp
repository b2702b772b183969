/*
 * Fills a row of currency cells and keeps their amounts up to date. setMoneyTypeList assigns
 * currencies to cells, and the registered events lead through onWealthChanged to refresh, which
 * sets an amount at once or counts it up. A cell holds both its true amount and the one shown,
 * since the latter lags behind during a count. Taps look up the currency in kSources to find the
 * window to open.
 */
#include "gamelogic/shared/money_panel.h"

#include "gamebase/text_util.h"
#include "gamecore/constants.h"
#include "gamecore/event.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/vip.h"
#include "gamecore/tables/resources.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/ui_effect.h"
#include "platform/rig/skeletons.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr double kClose = 96;   // the width of the close button
constexpr int kRollSteps = 10;  // An increase is counted up in at most this many steps.
constexpr int kTenDraw = 10;    // The quantity chooser suggests topping up to a multiple of this.

// The window that a currency's add button opens.
enum class More { None, Recharge, Exchange, Batch };
struct Source {
    EMoneyType type;
    More more;
    EBatchType batch{};
};
constexpr Source kSources[] = {
    {EMoneyType::Diamond, More::Recharge},
    {EMoneyType::Gold, More::Exchange},
    {EMoneyType::Tili, More::Exchange},
    {EMoneyType::Sweep, More::Exchange},
    {EMoneyType::Visit, More::Exchange},
    {EMoneyType::BarSoldier, More::Batch, EBatchType::E_BarSoldier},
    {EMoneyType::BarGeneral, More::Batch, EBatchType::E_BarGeneral},
    {EMoneyType::HeroHall, More::Batch, EBatchType::E_HeroHall},
    {EMoneyType::LimitTimeHero, More::Batch, EBatchType::E_LimitTimeHero},
    {EMoneyType::Turntable, More::Batch, EBatchType::E_Turntable},
    {EMoneyType::EquipHole, More::Batch, EBatchType::E_EquipHole},
};
// A currency missing from the table gets More::None, which hides its plus button and makes a tap
// do nothing.
Source sourceOf(EMoneyType type) {
    auto source = std::ranges::find(kSources, type, &Source::type);
    return source == std::end(kSources) ? Source{type, More::None} : *source;
}

std::string amountText(EMoneyType type, std::int64_t amount) {
    return type == EMoneyType::Tili ? str(amount, "/", MAX_TILI_RECOVER) : kxUtil::formatMoney(amount);
}

// Asks for the price of the next exchange: after 2 exchanges, that of the third.
bool isFree(EMoneyType type) {
    return kxMoneyExchangeTable.getCostByIdAndCount(type, kxVipTable.getExchangeMax(type).count + 1) == 0;
}

}  // namespace

kxMoneyPanel::kxMoneyPanel(kxBaseWnd& wnd, std::vector<EMoneyType> types)
    : Panel("layout/shared/moneypanel"), m_wnd(wnd) {
    // A window without a close button leaves its room free, so the cells move right by that width.
    bool alone = !wnd.find("close");
    for (Node* node : getAll("cell")) {
        if (alone) node->setPosition(node->position() + Point{kClose, 0});
        Cell& cell =
            m_cells.emplace_back(node, &kx::get<Sprite>(*node, "moneyIcon"), &kx::get<Label>(*node, "lbMoneyNum"),
                                 &kx::get<Button>(*node, "moneyBtn"), &kx::get<Button>(*node, "moneyAddBtn"));
        if (Ref<Skeleton> glint = createSkeleton("effect/rig/ui_huobiguangxiao/ui_huobiguangxiao")) {
            glint->setPosition({cell.icon->size().width / 2, cell.icon->size().height / 2});
            cell.icon->add(glint);
            // The capture refers to the skeleton itself, not to the local Ref, which is gone after
            // this block. One round takes 3.3 seconds, 1.5 of them visible.
            play(*glint,
                 steps().forever(
                     steps().show().call([&glint = *glint] { glint.play("animation"); }).wait(1.5).hide().wait(1.8)));
        }
        // m_cells still grows in this loop and may move its elements, so the callbacks keep an
        // index instead of the reference. They read the type when touched, and so follow a later
        // setMoneyTypeList.
        auto i = m_cells.size() - 1;
        cell.add->onTap([this, i] { onAddMoney(m_cells[i].type); });
        cell.button->onTap([this, i] { onAddMoney(m_cells[i].type); });
        cell.button->setHold({.after = 0.3,
                              .every = HoldSpec::once,
                              .onHold = [this, i] { showTips(m_cells[i]); },
                              .onEnd = [this] { m_tips.setVisible(false); },
                              .tapAfter = false});
    }
    m_tips.setVisible(false);
    setMoneyTypeList(std::move(types));
    for (GameEvent event :
         {Event_Update_Money, Event_Update_VipActivity, Event_Vip_LevelPack_Ack, Event_Vip_DailyAward_Ack})
        registerEvent(*this, event, [this] { onWealthChanged(); });
}

void kxMoneyPanel::setMoneyTypeList(std::vector<EMoneyType> types) {
    // The cells are right-aligned, so unused ones come first.
    auto first = m_cells.size() - std::min(m_cells.size(), types.size());
    // With 4 cells and 2 types, `first` is 2: cells 0 and 1 are hidden, and cells 2 and 3 take
    // types 0 and 1. With more types than cells, `first` is 0 and the surplus types are ignored.
    for (std::size_t i = 0; i < m_cells.size(); ++i) {
        Cell& cell = m_cells[i];
        cell.type = i < first ? EMoneyType{} : types[i - first];
        cell.node->setVisible(i >= first);
        if (i < first) continue;
        setPicture(*cell.icon, kxMoneyTable.getRecord(cell.type)->moneyIcon);
        cell.add->setVisible(sourceOf(cell.type).more != More::None);
        // Never rolls, because the cell's previous amount may belong to another currency.
        refresh(cell, false);
    }
}

void kxMoneyPanel::onWealthChanged() {
    for (Cell& cell : m_cells)
        if (cell.node->visible()) refresh(cell, m_wnd.isShow());
}

void kxMoneyPanel::refresh(Cell& cell, bool roll) {
    // The new total is stored at once, even if the number shown takes a while to reach it.
    std::int64_t before = std::exchange(cell.amount, kMoneyHandler.count(cell.type));
    // The steps below keep this reference to the cell after refresh has returned. That holds
    // because m_cells doesn't grow after the constructor.
    auto show = [&cell](std::int64_t amount) {
        cell.shown = amount;
        cell.number->setText(amountText(cell.type, amount));
    };
    setDot(*cell.add, cell.type == EMoneyType::Diamond ? kVipHandler.hasVipNotify()
                                                       : sourceOf(cell.type).more != More::None && isFree(cell.type));
    std::int64_t more = cell.amount - before;
    // Stops a count still running, as two would write to the same number. The next one starts from
    // the total the stopped one was heading for.
    stopSteps(*cell.node);
    if (!roll || more == 0 || cell.type == EMoneyType::Tili) return show(cell.amount);
    // A gain of 95 makes 10 steps of 9, and the last call adds the missing 5. A gain of 3 makes 3
    // steps of 1. A loss makes no steps, so the new amount appears after the first wait.
    std::int64_t step = std::max<std::int64_t>(more / kRollSteps, 1);
    int count = more <= 0 ? 0 : static_cast<int>(std::min<std::int64_t>(more, kRollSteps));
    show(before);
    play(*cell.node, steps()
                         .wait(0.2)
                         .repeat(count, steps().call([&cell, show, step] { show(cell.shown + step); }).wait(0.1))
                         .call([&cell, show] { show(cell.amount); }));
}

void kxMoneyPanel::onAddMoney(EMoneyType type) {
    Source source = sourceOf(type);
    switch (source.more) {
        case More::None: return;
        case More::Recharge: kxLinkHelper::execLink("vip"); return;
        case More::Exchange: showGoldenTouch(type); return;
        case More::Batch:
            // Holding 23 suggests 7. Holding 20 suggests 10, not 0, because the remainder is then
            // 0.
            showItemBatchWnd(source.batch, static_cast<int>(kTenDraw - kMoneyHandler.count(type) % kTenDraw));
            return;
    }
}

void kxMoneyPanel::showTips(const Cell& cell) {
    const Money& money = *kxMoneyTable.getRecord(cell.type);
    auto write = [this](std::string_view name, const std::string& text) { get<Label>(name).setText(text); };
    write("moneyName", money.name);
    write("moneyDesc", money.desc);
    write("moneyCount", str("已拥有:", cell.amount, cell.type == EMoneyType::Tili ? str("/", MAX_TILI_RECOVER) : ""));
    auto [count, max] = kxVipTable.getExchangeMax(cell.type);
    // The line stays empty for a currency without an exchange record or with both numbers zero.
    // The remainder is kept from falling below 0 if more exchanges were made than `max` allows.
    write("moneyExchange", kxMoneyExchangeTable.getRecord(cell.type) && (count || max)
                               ? str("兑换次数:", std::max(max - count, 0), "/", max)
                               : "");
    write("moneyMax", cell.type == EMoneyType::Tili ? str("最大存储值:", kxVipTable.getTiliMax()) : "");
    // Only the horizontal position follows the cell. The height comes from the layout.
    m_tips.setPosition({cell.node->position().x, m_tips.position().y});
    m_tips.setVisible(true);
}

void kxMoneyPanel::setIconScaleAnim(EMoneyType type) {
    auto cell = std::ranges::find(m_cells, type, &Cell::type);
    // A bounce in progress must end first. Otherwise its enlarged scale would be read below as the
    // normal one, and the icon would stay too big.
    if (cell == m_cells.end() || running(*cell->icon)) return;
    double scale = cell->icon->scale().x;
    play(*cell->icon, steps().scaleTo(1.15 * scale, 0.15).scaleTo(scale, 0.15));
}

}  // namespace kx
