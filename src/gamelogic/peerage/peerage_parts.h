#pragma once
#include "gamecore/player/peerage.h"
#include "gamecore/tables/peerage.h"
#include "gamelogic/shared/list_frame.h"
#include "gamelogic/shared/window.h"

// Helpers that the peerage's windows share.
namespace kx {

inline const std::vector kPeerageMoney{EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Prestige};

std::string getPeerageName(int rank);  // "" for an unknown rank

// Fills those of "emblem", "rankName" and "attr1" to "attr6" that the layout has.
enum class LargeValues : bool { InFull, Shortened };
void bindRank(Node&, const Peerage&, LargeValues = LargeValues::InFull);

std::string bonusText(const AttrBonus&);  // 物攻+400, 血量+6%

// The totals of some bonuses on a tip, "layout/peerage/bonus_tip", which the button "btnAttr" shows.
class BonusSummary {
public:
    explicit BonusSummary(Node& controls);
    void refresh(std::span<const AttrBonus>);

private:
    Node& m_tip;
    ListFrame m_frame{get(m_tip, "frame"), get(m_tip, "room")};
};

}  // namespace kx
