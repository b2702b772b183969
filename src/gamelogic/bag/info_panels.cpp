/*
 * Draws the details of the selected bag entry in one of three panels: equipment, equipment
 * fragments, and everything else. BagInfoPanel::refresh stores the entry and calls fill, which
 * writes the labels and decides which buttons show. The button handlers are set once in the
 * constructors and read m_entry when tapped, so they act on the entry filled last. Most taps lead
 * to another window, but a single random box is opened with a request straight away.
 */
#include "gamelogic/bag/info_panels.h"

#include "gamebase/text_util.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/bag/openers.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/equip/openers.h"
#include "gamelogic/equip/sub_detail.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/smelt/openers.h"
#include "network/msg_bag.h"
#include "platform/ui/scroll_view.h"

namespace kx {

namespace {

// Fills "layout/bag/info_head".
void showHead(Panel& panel, const Award& stack) {
    showNamed(panel.get<kxItem>("icon"), panel.get<Label>("name"), goodsView({stack.Type, stack.Id, 0}));
    panel.get<Label>("count").setText(str(stack.Count));
}

// Describes a piece of equipment, which can be dismantled or upgraded from here.
class kxBagEquipInfoPanel : public BagInfoPanel {
public:
    kxBagEquipInfoPanel() : BagInfoPanel("layout/bag/info_equip") {
        get<Button>("btnOpen").onTap([this] { showBagEquipUpWnd(m_entry.equip); });
        get<Button>("btnResolve").onTap([this] {
            // A true result means that dismantling is still locked for the player, so the window
            // stays closed. Upgrading has no such check here.
            if (!kxFunHelper::isLockAndTip(EFuncType::SmeltEquipDemerge)) showDecomposeEquipChaijieWnd(m_entry.equip);
        });
    }

private:
    void fill() override { m_detail.refreshDetail(m_entry.equip); }
    kxEquipSubDetail& m_detail = kxEquipSubDetail::in(get<ScrollView>("scroll"), SubAttributes::Hidden);
};

// Describes equipment fragments. Its button composes them or, with too few, shows where to get more.
class kxBagFragInfoPanel : public BagInfoPanel {
public:
    kxBagFragInfoPanel() : BagInfoPanel("layout/bag/info_frag") {
        // The handler tests isEnough() again at the tap, by the same rule that chose the button's
        // title in fill. With 30 fragments of 50 it shows the sources and passes them 50 as the
        // number needed.
        m_open.onTap([this] {
            if (isEnough()) showFragComposeWnd(m_entry.goods.Id, EEquipSlotType::Bag);
            else showGetWayWnd(EResourceType::EquipFrag, m_entry.goods.Id, nullptr, fragNum());
        });
    }

private:
    int fragNum() const { return kxEquipTable.getEquipComposeNeeds(m_entry.goods.Id).frag; }
    bool isEnough() const { return m_entry.goods.Count >= fragNum(); }

    void fill() override {
        const Equip* row = kxEquipTable.getRecord(m_entry.goods.Id);
        // An id without a table row hides the whole panel. It shows again at the next entry that
        // has one.
        setVisible(row != nullptr);
        if (!row) return;
        showHead(*this, m_entry.goods);
        // showHead has just written the held count into this label; here it is only marked as
        // enough or not.
        setEnough(get<Label>("count"), isEnough());
        get<Label>("need").setText(str(fragNum()));
        get<Label>("limit").setText(heroTypeNames(*row));
        get<Label>("fates").setText(kxFateEquipTable.getFateName(row->id));
        get<Label>("desc").setText(row->desc);
        m_open.setTitle(isEnough() ? "合成" : "获取");
    }

    // This member is set after the base constructor has loaded the layout and before the
    // constructor's body runs, which already uses it.
    Button& m_open = get<Button>("btnOpen");
};

// Describes an item, a prop or a currency, with the button that opens or sells it.
class kxBagOtherInfoPanel : public BagInfoPanel {
public:
    kxBagOtherInfoPanel() : BagInfoPanel("layout/bag/info_other") {
        m_open.onTap([this] { onOpen(); });
        get<Button>("btnSell").onTap([this] {
            // m_price is the price from the last fill. fill hides the button for goods without a
            // price, and this check holds the same rule at the tap.
            if (!refuse(m_price <= 0, "此商品不可出售")) showBagItemSellWnd(m_entry.goods);
        });
    }

private:
    void fill() override {
        const Award& stack = m_entry.goods;
        auto resource = g_DataConfig.getResourceRecord(stack.Type, stack.Id);
        setVisible(resource.has_value());
        if (!resource) return;
        // Ids are looked up in the item table only for items, since a prop or a currency has its
        // row elsewhere. Assigning null otherwise also clears the item of the entry shown before.
        m_item = stack.Type == EResourceType::Item ? kxItemTable.getRecord(stack.Id) : nullptr;
        m_price = resource->sellPrice;

        showHead(*this, stack);
        get<Label>("kind").setText(kindName());
        get<Label>("desc").setText(resource->desc);
        get<Label>("price").setText(str(m_price));
        get("priceGroup").setVisible(m_price > 0);
        get("notForSale").setVisible(m_price <= 0);
        get("expiryGroup").setVisible(stack.Type == EResourceType::Props);
        get<Label>("expiry").setText(expiryText());
        // The attribute list must not be empty, because front() is read from it below.
        bool gem = is(EItemType::Gem) && !m_item->attr.empty();
        get("attrGroup").setVisible(gem);
        if (gem) get<Label>("attr").setText(attrText(m_item->attr.front()));
        const Item* box = composeBoxOf(stack);
        get("piecesGroup").setVisible(box != nullptr);
        if (box) showPieces(*this, *box, stack.Count);
        // This runs after the groups above have been shown or hidden, so it works with their final
        // visibility.
        arrange(get("facts"));

        std::string title = openTitle();
        // An empty title means that there is nothing to open. The open button then disappears and
        // the sell button may show, so the two are not visible together.
        m_open.setVisible(!title.empty());
        m_open.setTitle(title);
        setDot(m_open, isHeadFrame());
        get("btnSell").setVisible(title.empty() && m_price > 0);
    }

    // The null test is part of the answer, so a true result also tells the caller that m_item can
    // be dereferenced.
    bool is(EItemType type) const { return m_item && m_item->type == type; }
    bool isHeadFrame() const {
        return is(EItemType::Cost) && m_item->subType == static_cast<int>(ECostType::HeadFrame);
    }

    const char* kindName() const {
        if (m_entry.goods.Type == EResourceType::Money) return "货币类";
        if (is(EItemType::RandBox) || is(EItemType::SelectBox)) return "宝箱类";
        // Whatever matched nothing above ends as a material, props included.
        return is(EItemType::Gem) ? "宝石类" : "材料类";
    }

    std::string expiryText() const {
        // Zero stands for no expiry and has to be tested first; the subtraction below would make
        // it negative and report the entry as expired.
        if (m_entry.expires == 0) return "永久";
        double left = m_entry.expires - kTimeHandler.getServerTime();
        // With an expiry of 1000 and a server time of 940, 60 is left and is formatted. At exactly
        // 1000 nothing is left, so the entry counts as expired.
        return left > 0 ? kxUtil::getExpireTime(left) : "已过期";
    }

    static std::string attrText(const AttrBonus& attr) {
        bool flat = attr.addition == EAttrAdditionType::Fixed;
        // A fixed bonus is written as it is, while any other is a fraction turned into a
        // percentage: 0.05 becomes "+5%".
        return str(getItemPropStr(attr.type), " +", flat ? attr.value : attr.value * 100, flat ? "" : "%");
    }

    // The title of the open button; empty if the entry cannot be opened.
    std::string openTitle() const {
        // The player's unlocked frames are looked up by frame id, not by item id, hence the
        // conversion. A frame that is already unlocked can only be converted.
        if (isHeadFrame())
            return g_Self.isHeadFrameUnLocker(kxHeadFrameTable.getHeadFrameId(m_item->id)) ? "转换" : "激活";
        if (composeBoxOf(m_entry.goods)) return m_entry.goods.Count >= m_item->boxCost ? "合成" : "获取途径";
        return is(EItemType::RandBox) || is(EItemType::SelectBox) ? "开启" : "";
    }

    void onOpen() {
        const Award& stack = m_entry.goods;
        if (isHeadFrame()) {
            activateHeadFrame(stack.Id);
        } else if (is(EItemType::RandBox)) {
            // A count is asked for only if there is a choice to make; a single box is opened at
            // once.
            if (stack.Count > 1) showBagBoxOpenWnd(stack);
            else send(GS_Bag_RandBoxOpen_Req{.TemplateId = stack.Id, .Count = 1});
        } else if (is(EItemType::SelectBox)) {
            showBagBoxPreViewWnd(*m_item, stack.Count);
        } else if (const Item* box = composeBoxOf(stack)) {
            // With too few pieces the sources are shown instead, with the cost of one box as the
            // number needed.
            if (stack.Count >= box->boxCost) showComposeBoxWnd(stack);
            else showGetWayWnd(EResourceType::Item, stack.Id, nullptr, box->boxCost);
        }
    }

    Button& m_open = get<Button>("btnOpen");
    const Item* m_item = nullptr;  // null for props and currencies
    int m_price = 0;
};

}  // namespace

// The factories return the base type, so the panel classes can stay private to this file.
Ref<BagInfoPanel> createBagEquipInfoPanel() { return make<kxBagEquipInfoPanel>(); }
Ref<BagInfoPanel> createBagFragInfoPanel() { return make<kxBagFragInfoPanel>(); }
Ref<BagInfoPanel> createBagOtherInfoPanel() { return make<kxBagOtherInfoPanel>(); }

}  // namespace kx
