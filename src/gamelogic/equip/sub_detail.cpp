/*
 * Fills the description of a held piece from its own attributes, or that of a catalogue entry from
 * its table row. Both ways share refreshCommon and refreshSuit, then settle the gem section, and
 * end in fit, because the height depends on what the sections show. If the template has no row, a
 * warning is logged and the former contents stay.
 */
#include "gamelogic/equip/sub_detail.h"

#include "gamebase/colors.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/equip/gem_block.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/text_color.h"
#include "platform/log.h"
#include "platform/ui/layout.h"
#include "platform/ui/scroll_view.h"

#include <cmath>

namespace kx {

namespace {

// The number of worn pieces at which the suit is complete and its icons light up.
constexpr int kSuitPieces = 4;

const Equip* rowOf(int templateId) {
    const Equip* row = kxEquipTable.getRecord(templateId);
    if (!row) echoWarning("kxEquipSubDetail_Detail:refresh invalidId: ", templateId);
    return row;
}

// The attributes of a new piece.
std::vector<std::string> catalogueLines(const std::vector<EquipAttr>& attributes, double rate) {
    std::vector<std::string> lines;
    for (const EquipAttr& attr : attributes) {
        // Fixed values are shown as they are, others as a percentage, both rounded up after the
        // rate. A fixed 101 at a rate of 1.5 gives +152, and a fraction of 0.125 at a rate of 1
        // gives +13%.
        bool flat = attr.addition == EAttrAdditionType::Fixed;
        lines.push_back(
            str(getItemPropStr(attr.type), '+', std::ceil(attr.base * rate * (flat ? 1 : 100)), flat ? "" : "%"));
    }
    return lines;
}

// Labels without a line are blanked, so nothing remains from an earlier piece. Lines beyond the
// number of labels are dropped, and without lines the whole row hides.
void writeLines(Node& row, std::string_view name, const std::vector<std::string>& lines) {
    row.setVisible(!lines.empty());
    std::size_t i = 0;
    for (Label* label : getAll<Label>(row, name)) {
        label->setText(i < lines.size() ? lines[i] : "");
        ++i;
    }
}

}  // namespace

std::string heroTypeNames(const Equip& row) {
    std::string names;
    for (EHeroType type : row.heroType) names += str(EHeroTypeDesc[static_cast<int>(type)], ' ');
    return names;
}

kxEquipSubDetail::kxEquipSubDetail() : Panel("layout/equip/sub_detail") {}

kxEquipSubDetail& kxEquipSubDetail::in(ScrollView& view, SubAttributes subAttributes) {
    auto& detail = view.content().emplace<kxEquipSubDetail>();
    detail.m_view = &view;
    detail.m_subAttributes = subAttributes;
    // The height is scaled along with the width, so fit must multiply by the scale to compare it
    // with the view.
    detail.setScale(view.size().width / detail.size().width);
    return detail;
}

void kxEquipSubDetail::refreshDetail(const std::shared_ptr<const HeldEquip>& equip, std::optional<int> heroTemplateId) {
    const Equip* row = rowOf(equip->TemplateId);
    if (!row) return;
    refreshCommon(*row, goodsView(equip), kxEquipHandler::getAttrLines(equip->AttrInfo.MAttr),
                  kxEquipHandler::getAttrLines(equip->AttrInfo.SAttr));
    refreshSuit(*row, heroTemplateId);
    // Comes before fit, since the gem block may hide itself and so change the height.
    get<GemBlock>("gems").refresh(equip);
    fit();
}

void kxEquipSubDetail::refreshFragDetail(int templateId) {
    const Equip* row = rowOf(templateId);
    if (!row) return;
    // Main attributes are scaled by the rate of the quality in the piece's row, or by 1 if that
    // quality has no row. Secondary attributes are not scaled.
    const EquipQualityUpgrade* quality = kxEquipQualityUpgradeTable.getRecord(row->qualityUpId, row->quality);
    double rate = quality ? quality->attrRate : 1;
    refreshCommon(*row, goodsView({EResourceType::Equip, templateId, 0}), catalogueLines(row->mainAttr, rate),
                  catalogueLines(row->subAttr, 1));
    refreshSuit(*row, {});
    get("gems").setVisible(false);
    fit();
}

void kxEquipSubDetail::refreshCommon(const Equip& row, CellView cell, const std::vector<std::string>& main,
                                     const std::vector<std::string>& sub) {
    // The level moves from the icon to a label of its own. It is read first and then cleared, so
    // that the icon does not repeat it.
    get<Label>("equipLevel").setText(cell.level.empty() ? "" : str("lv.", cell.level));
    cell.level.clear();
    showNamed(get<kxItem>("equipIcon"), get<Label>("equipName"), cell);
    get<Label>("limit").setText(str("限制:", heroTypeNames(row)));
    get<Label>("fates").setText(str("缘分:", kxFateEquipTable.getFateName(row.id)));
    get<Label>("story").setText(row.desc);
    writeLines(get("mainAttrs"), "main", main);
    // Hidden secondary attributes are passed as an empty list, which makes writeLines hide their
    // row.
    writeLines(get("subAttrs"), "sub", m_subAttributes == SubAttributes::Shown ? sub : std::vector<std::string>{});
}

void kxEquipSubDetail::refreshSuit(const Equip& row, std::optional<int> heroTemplateId) {
    const EquipSuit* suit = row.suitId > 0 ? kxEquipSuitTable.getRecord(row.suitId) : nullptr;
    get("suit").setVisible(suit != nullptr);
    if (!suit) return;

    std::vector<const Equip*> pieces = kxEquipTable.getSuitList(row.suitId);
    // Without a hero this is 0, so no icon lights up and no effect is marked as active. The title
    // then also leaves out the count.
    int worn = heroTemplateId ? kHeroHandler.getEmboitement(*heroTemplateId, pieces) : 0;
    get<Label>("suitCount").setText(heroTemplateId ? str("套装:", worn, '/', kSuitPieces) : "套装");
    get<Label>("suitName").setText(suit->name);

    auto cells = getAll<kxItem>("suitPiece");
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->setVisible(i < pieces.size());
        if (i >= pieces.size()) continue;
        auto inSlot = heroTemplateId ? kHeroHandler.getHeroEquipByPos(*heroTemplateId, pieces[i]->type) : nullptr;
        CellView cell = view({EResourceType::Equip, pieces[i]->id, 1}, {.name = false, .number = false});
        cell.light = worn >= kSuitPieces;
        cells[i]->refresh(cell);
        // With a hero, a piece is grey unless he wears exactly that template in its slot. Without
        // one, no piece is grey.
        cells[i]->setGrey(heroTemplateId && (!inSlot || inSlot->TemplateId != pieces[i]->id));
        cells[i]->setShowGetWay({EResourceType::EquipFrag, pieces[i]->id, 0});
    }

    // Runs along with the effects and picks both the label and the threshold: with 3 pieces worn,
    // the lines for 2 and 3 are "good" and the one for 4 is "dim".
    int needed = 2;
    for (const auto* effect : {&suit->effect2, &suit->effect3, &suit->effect4}) {
        auto& line = get<Label>(str("suitEffect", needed));
        line.setText(str("套装", needed, "件:", kxEquipSuitTable.calEquipSuit(*effect)));
        setTextColor(line, worn >= needed ? "good" : "dim");
        ++needed;
    }
}

void kxEquipSubDetail::fit() {
    // The sections are arranged first, because their new height becomes that of the block.
    arrange(m_sections);
    setSize({size().width, m_sections.size().height});
    m_sections.setPosition({size().width / 2, size().height / 2});
    if (!m_view) return;
    // The content is at least as high as the view. A block of 500 at a scale of 1.5 is 750 high;
    // in a view of 1000 it moves up by the remaining 250. One of 1200 makes the content 1200 high
    // and sits at 0.
    float own = size().height * scale().y, room = std::max(own, m_view->size().height);
    m_view->setContentSize({m_view->size().width, room});
    setPosition({0, room - own});
}

}  // namespace kx
