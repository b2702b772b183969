// The confirmation of a purchase, and the shops' answers.
#include "gamecore/player/fragments.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/holdings.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/equip_growth.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/shop/openers.h"
#include "gamelogic/shop/shop_item.h"
#include "network/answer.h"
#include "network/msg_shop.h"
#include "platform/log.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// Percentages are stored as fractions: 0.15 is shown as 15 with a percent sign, while other values
// are shown as they are.
std::string attributeText(const EquipAttr& attribute, double value) {
    bool percent = attribute.addition == EAttrAdditionType::Percent;
    return str(getItemPropStr(attribute.type), '+', percent ? value * 100 : value, percent ? "%" : "");
}

// Uses the last entry of the list, scaled by the rate of the item's quality. A base of 100 at a
// rate of 1.5 gives 150; without a quality record the base stands unchanged.
std::string mainAttribute(const Equip& equip) {
    if (equip.mainAttr.empty()) return "";
    const EquipQualityUpgrade* quality = kxEquipQualityUpgradeTable.getRecord(equip.qualityUpId, equip.quality);
    return attributeText(equip.mainAttr.back(), equip.mainAttr.back().base * (quality ? quality->attrRate : 1));
}

std::string subAttribute(const Equip& equip) {
    if (equip.subAttr.empty()) return "";
    return attributeText(equip.subAttr.back(), equip.subAttr.back().base);
}

// The number comes from the same source whether or not the player has the hero; only the wording
// differs. Goods that are not fragments give an empty text, which also clears the label of the
// previous goods.
std::string fragmentsNeeded(const Award& goods) {
    if (goods.Type == EResourceType::EquipFrag)
        return str("合成需要:", kxEquipTable.getEquipComposeNeeds(goods.Id).frag);
    if (goods.Type != EResourceType::HeroFrag) return "";
    return str(kHeroHandler.find(goods.Id) ? "升星需要:" : "合成需要:", kHeroFragHandler.getHeroComposeNeeds(goods.Id));
}

// Describes the goods of a slot and asks whether to buy them. It stays open until the purchase is answered.
class kxShopBuyConfirmWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shop/shopbuyconfirm",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndShopBuyConfirm"};
    // The money event marks the price anew, so the label follows a balance that changes while the
    // question is open.
    kxShopBuyConfirmWnd() {
        get<Button>("btnBuy").onTap([this] { onBuy(); });
        registerEvent(*this, Event_Update_Money, [this] { markPrice(); });
    }

    // Runs at each opening on the same window, so every label is set again or its group hidden.
    // The slot is copied because the purchase needs it after this call has returned.
    void refresh(const ShopSlot& slot, EShopType shop) {
        m_slot = slot;
        m_shop = shop;
        const Award& goods = slot.SlotGoods;
        Resource resource = describe(goods.Type, goods.Id);
        bindGoods(*this, slot);
        markPrice();
        get<Button>("btnBuy").setDear(isDear(slot.MoneyType));
        get<Label>("count").setText(str(goods.Count));
        get<Label>("held").setText(str("拥有:", getResourceByType(goods.Type, goods.Id)));
        get<Label>("need").setText(fragmentsNeeded(goods));
        get<Label>("desc").setText(resource.desc);
        // A rarity of 0 gives an empty path instead of the name of a picture.
        setPicture(get<Sprite>("rarity"),
                   resource.rarity ? str("image/herodetail/herodetail_rarity", resource.rarity, ".png") : "");

        bool isEquip = goods.Type == EResourceType::Equip || goods.Type == EResourceType::EquipFrag;
        // Fragments are looked up by the same id as the equipment they make, so both show its
        // attributes. For other goods `equip` stays null and the group is hidden.
        const Equip* equip = isEquip ? kxEquipTable.getRecord(goods.Id) : nullptr;
        get("equip").setVisible(equip);
        // Comes after the group's visibility is set and before the early return, so that goods
        // without equipment are arranged too.
        arrange(get("facts"));
        if (!equip) return;
        get<Label>("mainAttr").setText(mainAttribute(*equip));
        get<Label>("subAttr").setText(subAttribute(*equip));
        get<Label>("fate").setText(str("缘分：", kxFateEquipTable.getFateName(goods.Id)));
    }

private:
    // Having exactly the price is enough. The label and the button share this test, so they cannot
    // disagree.
    bool canAfford() const { return kMoneyHandler.count(m_slot.MoneyType) >= m_slot.SalePrice; }
    void markPrice() { setEnough(get<Label>("price"), canAfford()); }
    // Checks the balance again at the tap and sends only the shop and the slot's index. The window
    // does not close here; the answer hides it.
    void onBuy() {
        if (refuse(!canAfford(), str(kxMoneyTable.getRecord(m_slot.MoneyType)->name, "数量不足"))) return;
        send(GS_Shop_Buy_Req{.ShopType = m_shop, .ShopIndex = m_slot.ShopIndex});
    }

    ShopSlot m_slot;
    EShopType m_shop{};
};

// An answer without a shop object is logged and leaves the stored shop as it was.
void takeShop(const Answer& answer) {
    if (!answer["ShopDetail"].isObject()) return echoWarning("warning: invalid shopDetail");
    kShopHandler.updateShopDetail(answer.get<ShopDetail>("ShopDetail"));
}

}  // namespace

// The description does not set `fillFirst`, so `open` shows the window first and then passes both
// arguments to `refresh`.
void showShopBuyConfirm(const ShopSlot& slot, EShopType shop) { open<kxShopBuyConfirmWnd>(slot, shop); }

// New goods also close the confirmation, because its slot no longer exists.
ANSWER(GS_Shop_Data_Ack, hide<kxShopBuyConfirmWnd>, takeShop)
ANSWER(GS_Shop_Buy_Ack, hide<kxShopBuyConfirmWnd>, takeShop, applyDelta)
ANSWER(GS_Shop_Reflush_Ack, takeShop, applyDelta)

}  // namespace kx
