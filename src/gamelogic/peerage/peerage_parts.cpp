/*
 * Turns rank rows and attribute bonuses into the texts and pictures that the peerage's windows
 * show. bindRank fills whichever controls a layout offers, so one function serves full panels and
 * small cards. BonusSummary adds up a list of bonuses, prints the totals through bonusText and
 * fits the tip's frame to them; the totals are worked out afresh on each refresh.
 */
#include "gamelogic/peerage/peerage_parts.h"

#include "gamebase/fill_text.h"
#include "gamecore/tables/resources.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

#include <cmath>

namespace kx {

// From 1,000,000 on the rest is cut off: 1,234,567 gives "123万". Below that one decimal is kept:
// 56,789 gives "5.7万". Exactly 10,000 is still written in full.
static std::string shortened(int value) {
    constexpr int kWan = 10'000, kWholeFrom = 1'000'000;
    if (value >= kWholeFrom) return str(value / kWan, "万");
    return value > kWan ? fillText("%.1f万", static_cast<double>(value) / kWan) : str(value);
}

std::string getPeerageName(int rank) {
    const Peerage* row = kxPeerageTable.getRecord(rank);
    return row ? row->name : "";
}

void bindRank(Node& node, const Peerage& rank, LargeValues values) {
    // A missing node and a node of another type both end as null here and are skipped.
    if (auto* emblem = dynamic_cast<Sprite*>(node.find("emblem"))) setPicture(*emblem, rank.icon);
    if (auto* name = dynamic_cast<Label*>(node.find("rankName"))) name->setText(rank.name);
    auto labels = getAll<Label>(node, "attr");
    for (std::size_t i = 0; i < labels.size(); ++i) {
        // Set both ways, since a reused node may have shown a rank with fewer attributes.
        // Attributes beyond the layout's labels are not shown.
        labels[i]->setVisible(i < rank.attr.size());
        if (i >= rank.attr.size()) continue;
        auto [type, value] = rank.attr[i];
        labels[i]->setText(
            str(getItemPropStr(type), '+', values == LargeValues::InFull ? str(value) : shortened(value)));
    }
}

std::string bonusText(const AttrBonus& bonus) {
    // Percentages are stored as fractions, so 0.06 reads "6%". Other values lose their decimals:
    // 400.7 reads "400".
    return str(
        getItemPropStr(bonus.type), '+',
        bonus.addition == EAttrAdditionType::Percent ? str(bonus.value * 100, '%') : str(std::floor(bonus.value)));
}

BonusSummary::BonusSummary(Node& controls) : m_tip(get(controls, "attrTip")) {
    get<Button>(controls, "btnAttr").onTap([&tip = m_tip] { tip.setVisible(true); });
    get<Button>(m_tip, "outside").onTap([&tip = m_tip] { tip.setVisible(false); });
}

void BonusSummary::refresh(std::span<const AttrBonus> bonuses) {
    std::vector<AttrBonus> totals;
    for (const AttrBonus& bonus : bonuses) {
        if (bonus.type == EAttrType{}) continue;
        // Flat and percentage bonuses of one type stay apart, because 400 points and 6% cannot be
        // added.
        auto total = std::ranges::find_if(
            totals, [&](const AttrBonus& sum) { return sum.type == bonus.type && sum.addition == bonus.addition; });
        if (total == totals.end()) totals.push_back(bonus);
        else total->value += bonus.value;
    }
    auto lines = getAll<Label>(m_tip, "line");
    for (std::size_t i = 0; i < lines.size(); ++i) lines[i]->setText(i < totals.size() ? bonusText(totals[i]) : "");
    get(m_tip, "nothing").setVisible(totals.empty());
    // Two totals share a row: three need (3 + 1) / 2 = 2 rows. With none, one row is kept for
    // "nothing". The layout needs at least one "line", whose parent gives the row height.
    std::size_t rows = std::max<std::size_t>((totals.size() + 1) / 2, 1);
    m_frame.fit(static_cast<double>(rows) * lines.front()->parent()->size().height);
}

}  // namespace kx
