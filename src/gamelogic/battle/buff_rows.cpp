/*
 * Builds the rows that one tab of the buff list shows for one team. buffListRows picks the source
 * that belongs to the tab. Attribute sources go through attributeRows, which sorts them under a
 * heading for fixed and one for percent bonuses; the tab All first adds its four sources together
 * with merged. Buffs take a path of their own through textRows and do not appear under All.
 */
#include "gamelogic/battle/buff_rows.h"

#include "gamebase/fill_text.h"
#include "gamecore/player/heroes.h"
#include "gamecore/tables/buffs.h"
#include "network/msg_fight.h"

namespace kx {
namespace {

using Rows = std::vector<BuffListRow>;

// Sums the bonuses of each kind, in the order in which the kinds first appear.
std::vector<AttrBonus> merged(const TeamBonuses& team) {
    std::vector<AttrBonus> sums;
    for (const AttrSource* source : {&team.Formation, &team.Support, &team.Peerage, &team.HeadFrame})
        for (const AttrBonus& bonus : source->AttrList) {
            auto same = std::ranges::find_if(
                sums, [&](const AttrBonus& sum) { return sum.type == bonus.type && sum.addition == bonus.addition; });
            // Type and addition together form the key: fixed 100 from Formation and fixed 50 of
            // the same type from Support become 150, while a percent bonus of that type keeps its
            // own entry.
            if (same == sums.end()) sums.push_back(bonus);
            else same->value += bonus.value;
        }
    return sums;
}

Rows attributeRows(const std::vector<AttrBonus>& bonuses) {
    constexpr std::pair<EAttrAdditionType, const char*> kGroups[] = {{EAttrAdditionType::Fixed, "固定值加成"},
                                                                     {EAttrAdditionType::Percent, "百分比加成"}};
    Rows rows;
    for (auto [addition, title] : kGroups) {
        int count = 0;
        for (const AttrBonus& bonus : bonuses) {
            if (bonus.addition != addition) continue;
            // The heading waits for the first bonus of its group, so a group without bonuses
            // leaves no trace and an empty list gives no rows.
            if (count == 0) rows.push_back({BuffListRow::Title, title});
            std::string text = kxHeroHelper::getAttributeString(bonus);
            // Bonuses are laid out two to a row: even counts open a row, odd ones fill its second
            // half. Three bonuses give two rows, the last with an empty second.
            if (count++ % 2 == 0) rows.push_back({BuffListRow::Attributes, text});
            else rows.back().second = text;
        }
    }
    return rows;
}

Rows textRows(const std::vector<std::vector<double>>& buffs) {
    Rows rows;
    for (std::vector<double> buff : buffs) {
        // The copy is padded with zeros to id, share and number, so a short entry can be read
        // without a check: {12, 0.15} becomes id 12 with the values 15 and 0. Ids without a record
        // are skipped.
        buff.resize(3);
        if (const HeroBuff* row = kxHeroBuffTable.getRecord(static_cast<int>(buff[0])))
            rows.push_back({BuffListRow::Text, fillText(row->description, buff[1] * 100, buff[2])});
    }
    return rows;
}

}  // namespace

Rows buffListRows(EBuffListTab tab, const TeamBonuses& team) {
    switch (tab) {
        case EBuffListTab::All: return attributeRows(merged(team));
        case EBuffListTab::Tech: return attributeRows(team.Formation.AttrList);
        case EBuffListTab::Support: return attributeRows(team.Support.AttrList);
        case EBuffListTab::Buff: return textRows(team.BuffList);
        case EBuffListTab::Peerage: return attributeRows(team.Peerage.AttrList);
        case EBuffListTab::HeadFrame: return attributeRows(team.HeadFrame.AttrList);
    }
    return {};
}

}  // namespace kx
