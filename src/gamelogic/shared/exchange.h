#pragma once
#include "gamecore/player/operate.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/stepper.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/bar.h"

namespace kx {

// Exchanges diamonds for another currency, one exchange at a time, and shows each result.
class kxGoldenTouchWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/goldentouch",
                                  .kind = EWinType::Pop_Has_MoneyPanel_HeadPanel,
                                  .entrance = Entrance::PopIn};
    kxGoldenTouchWnd();
    void refresh(EMoneyType type);
    // Floats the award. `strike` is the critical multiple; 1 or less means none.
    void violentShow(const std::vector<Award>& awards, int strike);

private:
    void setOptType();
    void onUse();

    Label &m_desc = get<Label>("lbOperateDesc"), &m_limit = get<Label>("lbUsedCount"),
          &m_stamina = get<Label>("lbTili");
    Label &m_cost = get<Label>("lbSrcValue"), &m_gain = get<Label>("lbDstValue");
    kxItem& m_currency = get<kxItem>("dst");
    Button& m_use = get<Button>("btnUse");
    Node& m_result = get("layerBg");
    kxItem& m_award = get<kxItem>("award");
    Label& m_strike = get<Label>("spriteViolent");
    Point m_resultPlace = m_result.position();
    EMoneyType m_type = EMoneyType::Gold;
};

// Lets the player choose how many to buy at once: exchanges of a currency, or units of a good.
class kxItemBatchWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/itembatch",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close};
    kxItemBatchWnd();
    void refresh(EBatchType type, std::optional<int> count = {}, const LimitTimeGood& good = {},
                 const std::string& eventId = {});

private:
    void refreshNum();
    void onConfirm();
    std::int64_t cost() const;
    bool buysGood() const { return m_money == EMoneyType{}; }

    kxItem& m_item = get<kxItem>("item");
    Label &m_name = get<Label>("lbName"), &m_limit = get<Label>("lbSelectNum"), &m_progress = get<Label>("lbProgress"),
          &m_cost = get<Label>("lbMoney");
    Bar& m_bar = get<Bar>("progress");
    Stepper m_stepper{*this, [this] { refreshNum(); }};
    EMoneyType m_money{};  // empty when a good is bought
    LimitTimeGood m_good;
    std::string m_eventId;
};

}  // namespace kx
