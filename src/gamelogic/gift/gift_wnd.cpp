/*
 * Shows a tab for each gift kind that kGiftHandler lists, and takes their dots and "new" marks
 * from the handler's state. The kKinds table ties an EGiftTab to its button, its page factory and
 * the handler members to read, so the window needs no code for a single kind. The tab list is
 * taken once for each window, and the two update events refresh the data while the window is
 * shown.
 */
#include "gamecore/event.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/gift.h"
#include "gamelogic/gift/openers.h"
#include "gamelogic/gift/pages.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/vip/openers.h"
#include "network/msg_pay.h"

namespace kx {
namespace {

// One kind of tab: its button's name, its page, its red dot and its "new" mark.
struct GiftTabKind {
    const char* key;
    std::unique_ptr<TabPage> (*page)(Node&, kxBaseWnd&);
    // For this pointer and the next, null means that the tab has no such mark. addTab tests both
    // before it uses them.
    bool (kxGiftHandler::*dot)() const = nullptr;
    bool kxGiftHandler::* isNew = nullptr;
};
// In the order of EGiftTab. The layout has a button for each.
constexpr GiftTabKind kKinds[] = {
    {"firstBuy", createGiftWnd_FirstBuy, &kxGiftHandler::hasFirstBuyGift},
    {"guanYu", createGiftWnd_GuanYu, nullptr, &kxGiftHandler::firstNewGuanYu},
    {"firstCard", createGiftWnd_FirstCard, &kxGiftHandler::hasFirstCardGift},
    {"twoCard", createGiftWnd_TwoCard, &kxGiftHandler::hasTwoCardGift},
    {"dailyCard", createGiftWnd_DailyCard, &kxGiftHandler::hasDailyCardGift},
    {"growth", createGiftWnd_Growth, &kxGiftHandler::hasGrowthGiftNotify, &kxGiftHandler::firstNewGrowth},
    {"directBuy", createGiftWnd_DirectBuy, nullptr, &kxGiftHandler::firstNewDirect},
};
// The enum counts from 1 and the array from 0, so tab 1 reads kKinds[0]. The index is not checked:
// a tab must have its entry in the table, at the matching place.
const GiftTabKind& kindOf(EGiftTab tab) { return kKinds[static_cast<int>(tab) - 1]; }

// The paid offers that apply to the player, a tab for each. The window is rebuilt when it opens with other tabs.
class kxGiftWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/gift/gift", .entrance = Entrance::BackEffect, .fullScreen = true, .name = "wndGift"};
    static std::vector<std::string> tabKeys() {
        std::vector<std::string> keys;
        for (EGiftTab tab : kGiftHandler.getGiftTabs()) keys.emplace_back(kindOf(tab).key);
        return keys;
    }

    kxGiftWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
        std::vector<Tab> tabs;
        for (EGiftTab tab : m_tabs) tabs.push_back(addTab(kindOf(tab)));
        // Comes after addTab has made the offered tabs' buttons visible, so that the row is laid
        // out with them.
        arrange(get("tabs"));
        initTab(std::move(tabs));
        for (GameEvent event : {Event_Update_VipShopInfo, Event_Update_Operate})
            registerEvent(*this, event, [this] {
                if (isShow()) onData();
            });
    }

    void refresh(std::optional<EGiftTab> tab) {
        // A wanted tab that is not on offer also falls back to the first one. front() needs at
        // least one tab in the list.
        selectTab(kindOf(tab && std::ranges::count(m_tabs, *tab) ? *tab : m_tabs.front()).key);
    }

    void onFrameUpdate(double frameTime) override {
        // Read on each frame because the pages clear these flags directly, without raising an
        // event.
        for (auto [mark, isNew] : m_newMarks) mark->setVisible(kGiftHandler.*isNew);
        kxTabWnd::onFrameUpdate(frameTime);
    }

private:
    void fetch() override { send(GS_Pay_VipShopInfo_Req{}); }

    Tab addTab(const GiftTabKind& kind) {
        Node& button = get(kind.key);
        button.setVisible(true);
        // The qualified name is needed: inside the class, the member get would hide the free
        // function that searches below the button.
        if (kind.isNew) m_newMarks.emplace_back(&kx::get(button, "new"), kind.isNew);
        // The reference to kind may be kept, since it points into kKinds, which outlives the
        // window.
        Tab tab{.key = kind.key, .page = [this, &kind](Node& layer, Button&) { return kind.page(layer, *this); }};
        if (kind.dot) tab.dot = [&kind] { return (kGiftHandler.*kind.dot)(); };
        return tab;
    }

    std::vector<EGiftTab> m_tabs = kGiftHandler.getGiftTabs();
    std::vector<std::pair<Node*, bool kxGiftHandler::*>> m_newMarks;
};

const Destination kGift({"gift"}, [] { showGiftWnd(); });

}  // namespace

void showGiftWnd(std::optional<EGiftTab> tab) { open<kxGiftWnd>(tab); }

void leaveForRecharge(kxBaseWnd& giftWnd) {
    giftWnd.hide();
    showVipWnd();
}

}  // namespace kx
