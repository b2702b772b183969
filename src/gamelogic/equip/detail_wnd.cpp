/*
 * Shows one piece of equipment under a row of tabs, whose pages are made when first selected and
 * then kept. New data enters through refreshDetail() and a change of tab through onTouch(); both
 * lead to doSelectTab(), which falls back to the description if the piece does not allow the tab.
 * A host may call onTouch() before there is a piece: the tab is remembered and its page appears
 * with the first refreshDetail(). The header and the currency bar are optional, and without them
 * those steps are skipped.
 */
#include "gamelogic/equip/detail_wnd.h"

#include "gamecore/player/equip_rules.h"
#include "gamecore/player/fun_helper.h"
#include "gamelogic/equip/sub_detail.h"
#include "gamelogic/equip/tab.h"
#include "gamelogic/shared/money_panel.h"
#include "gamelogic/shared/ui_effect.h"
#include "platform/ui/scroll_view.h"

namespace kx {

namespace {

// The first tab: the description of the piece.
class kxEquipDetail_Detail : public EquipTab {
public:
    kxEquipDetail_Detail() : EquipTab("layout/equip/tab_detail") {}

private:
    void fill(const Equip&) override {
        // Has to come before the measuring below, which needs the height of the new text.
        m_detail.refreshDetail(m_equip, m_hero);
        m_view.showStart();
        // The picture fills the place below a short description.
        double text = m_detail.size().height * m_detail.scale().y;
        // In a view 400 high with a picture of 150, a text of 250 still leaves the picture visible
        // and one of 251 hides it.
        m_workshop.setVisible(text + m_workshop.size().height <= m_view.size().height);
    }

    ScrollView& m_view = get<ScrollView>("scroll");
    Node& m_workshop = get("workshop");
    kxEquipSubDetail& m_detail = kxEquipSubDetail::in(m_view);
};

// How one tab differs from the others.
struct TabKind {
    EEquipDetailTab tab;
    std::string_view button;
    Ref<EquipTab> (*create)();
    bool (kxEquipHandler::*due)(const HeldEquip&) const = nullptr;  // whether its button is marked
    EMoneyType currency = {};  // shown in the currency bar beside diamonds and gold
};

using enum EEquipDetailTab;
// A row's place must be its tab's enum value minus one, because placeOf() indexes both this table
// and m_pages. A row out of order would open another tab's page.
constexpr TabKind kTabs[] = {
    {Detail, "tabDetail", createEquipDetail},
    {Upgrade, "tabUpgrade", createEquipDetail_Upgrade, &kxEquipHandler::getEquipCanUpgrade},
    {Jinjie, "tabJinjie", createEquipDetail_Jinjie, &kxEquipHandler::getEquipCanJueXing, EMoneyType::EquipSoul},
    {Enchant, "tabEnchant", createEquipDetail_Enchant, &kxEquipHandler::getEquipCanEnchant, EMoneyType::EquipHole},
    {Cuilian, "tabCuilian", createEquipDetail_Cuilian, &kxEquipHandler::getEquipCanCuilian, EMoneyType::EquipCuilian},
    {StarUp, "tabStarUp", createEquipDetail_Star, &kxEquipHandler::getEquipCanStarUp},
};

// Value 3 gives place 2. A value of 0 would wrap round to a huge index.
std::size_t placeOf(EEquipDetailTab tab) { return static_cast<std::size_t>(tab) - 1; }

}  // namespace

Ref<EquipTab> createEquipDetail() { return make<kxEquipDetail_Detail>(); }

kxEquipDetailWnd::kxEquipDetailWnd(Node* header, kxMoneyPanel* money)
    : Panel("layout/equip/equipDetail"), m_header(header), m_money(money) {
    for (const TabKind& kind : kTabs) {
        auto& button = get<Button>(kind.button);
        button.on(ButtonEvent::End, [this, tab = kind.tab](Point) { onTouch(tab); });
        // The arrow's animation is started once here; visibleNotify() later just shows or hides
        // the arrow.
        if (Node* arrow = button.find("upgradeTag")) kxUIEffect::createNotifyTagScaleAction(*arrow);
    }
}

void kxEquipDetailWnd::refreshDetail(int heroTemplateId, std::shared_ptr<const HeldEquip> equip) {
    // A null piece changes nothing, and the previous one stays on show.
    if (!equip) return;
    m_hero = heroTemplateId;
    m_equip = std::move(equip);
    doSelectTab();
    visibleNotify();
    if (!m_header) return;
    CellView cell = view(m_equip);
    if (m_equip->Star <= 0) cell.stars.clear();
    kx::get<kxItem>(*m_header, "equipItem").refresh(cell);
}

void kxEquipDetailWnd::onTouch(EEquipDetailTab tab) {
    m_tab = tab;
    if (m_equip) doSelectTab();
    // Runs after doSelectTab(), which may have changed m_tab, so the bar matches the tab that is
    // really open.
    setEquipDetailTabMoney();
}

void kxEquipDetailWnd::setEquipDetailTabMoney() {
    if (!m_money) return;
    std::vector types{EMoneyType::Diamond, EMoneyType::Gold};
    // A value-initialised currency means that the tab has none of its own: Upgrade shows two
    // currencies, Enchant three.
    if (EMoneyType own = kTabs[placeOf(m_tab)].currency; own != EMoneyType{}) types.push_back(own);
    m_money->setMoneyTypeList(std::move(types));
}

void kxEquipDetailWnd::doSelectTab() {
    if (!allowsTab(*m_equip, m_tab)) {
        m_tab = Detail;
        // refreshDetail() does not set the currency bar itself, so the fallback has to, or the bar
        // would keep the currency of the tab just left.
        setEquipDetailTabMoney();
    }
    // A reference to the slot, so that assigning the new page below also stores it. The slots are
    // plain pointers, hence a page must stay in "tabPages" as long as the panel uses it.
    EquipTab*& current = m_pages[placeOf(m_tab)];
    if (!current) {
        Ref<EquipTab> page = kTabs[placeOf(m_tab)].create();
        get("tabPages").add(page);
        current = page.get();
    }
    for (const TabKind& kind : kTabs) {
        get<Button>(kind.button).setSelected(kind.tab == m_tab);
        if (EquipTab* page = m_pages[placeOf(kind.tab)]) page->setVisible(kind.tab == m_tab);
    }
    // Just the open page gets the new data; a hidden one catches up when it is selected.
    current->refresh(m_hero, m_equip);
}

void kxEquipDetailWnd::visibleNotify() {
    for (const TabKind& kind : kTabs) {
        auto& button = get<Button>(kind.button);
        button.setVisible(allowsTab(*m_equip, kind.tab) && !kxFunHelper::isLockNoTip(functionOfTab(kind.tab)));
        // The first tab has no such function and is thus never marked.
        bool due = kind.due && (kEquipHandler.*kind.due)(*m_equip);
        if (Node* arrow = button.find("upgradeTag")) arrow->setVisible(due);
        else setDot(button, due);
    }
    arrange(get("tabButtons"));
}

}  // namespace kx
