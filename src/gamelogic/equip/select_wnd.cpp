/*
 * Lists the bag's pieces that fit a hero's slot, then the catalogue pieces for it, and describes
 * the chosen card. refresh stores hero and slot, and refreshList rebuilds the entries and chooses
 * the first one. Every choice redraws the cards, because refreshData works out the mark of the
 * chosen card. An equipment update while the window is shown rebuilds the list as well, which
 * moves the choice back to the first entry.
 */
#include "gamecore/player/destinations.h"
#include "gamecore/player/fragments.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/equip/openers.h"
#include "gamelogic/equip/sub_detail.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/log.h"

namespace kx {

namespace {

// Shared by the grid and by the padding in getEquipList, which must agree on the length of a line.
constexpr int kPerLine = 4;

bool canCompose(int templateId) {
    return kEquipFragHandler.equipFragCanCompose(templateId, kEquipFragHandler.count(templateId)).can;
}

// A card of the picker. The first catalogue card also draws the separator below the bag's pieces.
struct kxEquipSelectItem : GoodsCell {
    Panel& separator = emplace<Panel>("layout/equip/select_separator");
};

// Chooses what a hero wears in one slot: a fitting piece of the bag, or one of the catalogue to compose or look for.
class kxEquipSelectWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/equip/hero_equipselect",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndEquipSelect"};

    kxEquipSelectWnd() {
        get<Button>("btnSwap").onTap([this] { onEquipUp(); });
        get<Button>("btnCompose").onTap([this] { showFragComposeWnd(m_chosen.templateId, EEquipSlotType::Bag); });
        get<Button>("btnGetway").onTap([this] { showGetWayWnd(EResourceType::EquipFrag, m_chosen.templateId); });
        get<Button>("btnBag").onTap([this] {
            kxLinkHelper::execLink("bag");
            hide();
        });
        // A hidden window can skip the update, as refresh builds the list anew.
        registerEvent(*this, Event_Update_Equip, [this] {
            if (isShow()) refreshList();
        });
    }

    void refresh(int heroTemplateId, EEquipType slot) {
        m_hero = heroTemplateId;
        m_slot = slot;
        refreshList();
    }

private:
    struct Entry {
        int templateId = 0;               // 0: a blank that completes a line
        kxEquipHandler::Held equip = {};  // none: a piece of the catalogue
        bool afterSeparator = false;

        // Held pieces are told apart by EquipId, so two copies of one template are not both
        // marked. A held piece also differs from the catalogue entry with the same template.
        bool isSame(const Entry& other) const {
            return templateId == other.templateId && !equip == !other.equip &&
                   (!equip || equip->EquipId == other.equip->EquipId);
        }
    };

    std::vector<Entry> getEquipList() const {
        const Hero* hero = kxHeroTable.getRecord(m_hero);
        if (!hero) {
            echoWarning("error hero template id: ", m_hero);
            return {};
        }
        // Held pieces come first, and blanks complete their last line so that the catalogue starts
        // on a new one. Six pieces get two blanks, and the catalogue begins at index 8; with four
        // pieces or none, no blank is added.
        std::vector<Entry> entries;
        for (const auto& equip : kEquipHandler.getEquipByHeroPos(m_slot, hero->heroType))
            entries.push_back({equip->TemplateId, equip});
        while (entries.size() % kPerLine) entries.emplace_back();
        std::size_t owned = entries.size();
        // Only the first catalogue entry finds the size still equal to owned, so just one card
        // gets the separator. Without held pieces owned is 0 and there is none.
        for (const Equip* row : kxEquipTable.getNeedShowEquipList(m_slot, *hero))
            entries.push_back({.templateId = row->id, .afterSeparator = owned > 0 && entries.size() == owned});
        return entries;
    }

    void refreshList() {
        std::vector<Entry> entries = getEquipList();
        m_cards.fill(entries, [this](kxEquipSelectItem& card, const Entry& entry) { refreshData(card, entry); });
        m_cards.show(0);
        // The choice comes after the fill and redraws the cards with the new mark. An empty list
        // chooses a blank entry, which hides the details and all three of their buttons.
        choose(entries.empty() ? Entry{} : entries.front());
    }

    void refreshData(kxEquipSelectItem& card, const Entry& entry) {
        card.setVisible(entry.templateId != 0);
        // A blank only takes up its place in the line, so its hidden card needs no contents.
        if (!entry.templateId) return;
        GoodsView goods{.selected = entry.isSame(m_chosen),
                        .fate = kxFateEquipTable.isFateEquip(m_hero, entry.templateId)};
        if (entry.equip) {
            goods.cell = goodsView(entry.equip);
        } else {
            goods.cell = goodsView({EResourceType::EquipFrag, entry.templateId, 0});
            // The number on a catalogue card is that of the held fragments, not of pieces.
            goods.cell.number = str(kEquipFragHandler.count(entry.templateId));
            if (canCompose(entry.templateId)) goods.note = "可合成";
        }
        card.separator.setVisible(entry.afterSeparator);
        // The tap keeps its own copy of the entry, since the vector built in refreshList is local
        // to it.
        card.refresh(goods, [this, entry] { choose(entry); });
    }

    void choose(const Entry& entry) {
        m_chosen = entry;
        m_cards.redraw();
        // A held piece offers the swap. A catalogue piece offers composing if its fragments
        // suffice, else the ways to get them. A blank is neither and offers nothing.
        bool catalogue = entry.templateId && !entry.equip;
        get("layerDetail").setVisible(entry.templateId != 0);
        get("btnSwap").setVisible(entry.equip != nullptr);
        get("btnCompose").setVisible(catalogue && canCompose(entry.templateId));
        get("btnGetway").setVisible(catalogue && !canCompose(entry.templateId));
        if (entry.equip) m_detail.refreshDetail(entry.equip);
        else if (catalogue) m_detail.refreshFragDetail(entry.templateId);
    }

    void onEquipUp() {
        if (!m_chosen.equip) return;
        wearEquip(m_hero, m_slot, m_chosen.equip->EquipId);
        hide();
    }

    Grid<kxEquipSelectItem> m_cards{get("list"), {.perLine = kPerLine, .step = {132, 156}, .empty = &get("empty")}};
    kxEquipSubDetail& m_detail = kxEquipSubDetail::in(get<ScrollView>("scroll"), SubAttributes::Hidden);
    int m_hero = 0;
    EEquipType m_slot{};
    Entry m_chosen;
};

}  // namespace

kxBaseWnd& showEquipSelectWnd(int heroTemplateId, EEquipType slot) {
    return open<kxEquipSelectWnd>(heroTemplateId, slot);
}

}  // namespace kx
