#pragma once
#include "gamecore/award.h"
#include "gamecore/player/held_list.h"
#include "gamecore/player/member.h"

#include <span>

// The player's currencies, props and items. Fragments, heroes and equipment have their own files.
namespace kx {

// ---- Currencies ----

struct HeldMoney {
    EMoneyType Id{};
    std::int64_t Count = 0;
};
RECORD(HeldMoney, Id, Count)
inline EMoneyType heldKey(const HeldMoney& money) { return money.Id; }
struct MoneyList : HeldRecords<HeldMoney> {
    static constexpr GameEvent event = Event_Update_Money;
};

struct MoneyExchanges {
    EMoneyType MoneyType{};
    int Count = 0;
};
RECORD(MoneyExchanges, MoneyType, Count)
// Today's exchanges.
struct ExchangeList : std::vector<MoneyExchanges> {
    static constexpr GameEvent event = Event_Exchange_Money_Ack;
};

// Diamonds, recruiting tokens and tickets: nobody should pay with these by a hasty tap.
inline constexpr EMoneyType kDear[] = {EMoneyType::Diamond,       EMoneyType::BarSoldier,   EMoneyType::BarGeneral,
                                       EMoneyType::LimitTimeHero, EMoneyType::LimitVipHero, EMoneyType::Turntable,
                                       EMoneyType::Visit};
inline bool isDear(EMoneyType type) { return std::ranges::count(kDear, type) > 0; }

// The currencies held.
struct kxMoneyHandler : HeldList<MoneyList> {
    int exchangesToday(EMoneyType) const;
};
inline Member<kxMoneyHandler> kMoneyHandler;

// ---- Props ----

struct HeldProps {
    int Id = 0;
    std::int64_t Count = 0;
    double ExpireTm = 0;  // server time; 0: never
};
RECORD(HeldProps, Id, Count, ExpireTm)
inline int heldKey(const HeldProps& props) { return props.Id; }
struct PropsList : HeldRecords<HeldProps> {
    static constexpr GameEvent event = Event_Update_Item;
};

// The props held: items that can expire.
struct kxPropsHandler : HeldList<PropsList> {
    bool bhaveExpireTmProps() const;  // some have expired
};
inline Member<kxPropsHandler> kPropsHandler;

// ---- Items ----

struct HeldCount {
    int Id = 0;
    std::int64_t Count = 0;
};
RECORD(HeldCount, Id, Count)
inline int heldKey(const HeldCount& held) { return held.Id; }
struct ItemList : HeldRecords<HeldCount> {
    static constexpr GameEvent event = Event_Update_Item;
};

// The items in the bag, with queries for gems, boxes and head frames.
class kxItemHandler : public HeldList<ItemList> {
public:
    std::int64_t getItemCount(EItemType, std::optional<int> subType = {}) const;
    std::int64_t getItemCount(ECostType kind) const { return getItemCount(EItemType::Cost, static_cast<int>(kind)); }

    std::vector<Held> getGemsAtType(EGemShape) const;  // the best first
    std::map<EGemShape, int> getBestGems() const;      // the highest level held of each shape
    std::vector<Held> getComposeGems() const;          // gems below the top level, lowest first

    bool hasBox() const;                         // one that can be opened
    bool hasHeadFrame(int itemId) const;         // an item held, which unlocks a head frame
    bool hasHeadFrameNotify() const;             // any such item
    bool hasHeadFrameFirstNotify() const;        // one whose frame is still locked
    bool hasHeadFrameItem(int headFrame) const;  // the one that unlocks this frame
    bool hasRedPoint() const;
};
inline Member<kxItemHandler> kItemHandler;

// ---- Any resource ----

// The amount held of a currency, prop, item or fragment; 0 for heroes and equipment.
std::int64_t getResourceByType(EResourceType, int id);
// Whether the player holds every cost. Shows no message.
bool canPay(std::span<const Award> costs);

}  // namespace kx
