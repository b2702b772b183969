/*
 * Compares the equipment worn by two heroes, row by row, and sends requests to exchange one slot
 * or all of them. refresh() stores the two hero ids, and refreshDetail() redraws everything from
 * kHeroHandler and the table rows of both heroes. A tap changes nothing on screen by itself: it
 * sends a request, and the rows are redrawn when Event_Update_Hero arrives.
 */
#include "gamebase/colors.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_hero.h"

namespace kx {
namespace {

// Swaps equipment between two heroes, slot by slot or all at once.
class kxHeroSwapWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/hero/heroswap",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndHeroSwap"};

    // Each slot is captured by value, because the loop variable is gone when a tap comes. The ids
    // are read through this instead, so a tap uses those of the latest refresh().
    kxHeroSwapWnd() {
        for (EEquipType slot : kEquipSlots) kx::get<Button>(rowOf(slot), "btnSwap").onTap([=, this] { onSwap(slot); });
        m_swapAll.onTap([this] { send(GS_Hero_EquipSwap_Req{.SrcHero = m_defaultId, .DstHero = m_swapId}); });
        registerEvent(*this, Event_Update_Hero, [this] {
            if (isShow()) refreshDetail();
        });
    }

    void refresh(int swapHeroId, int defaultHeroId) {
        m_swapId = swapHeroId;
        m_defaultId = defaultHeroId;
        refreshDetail();
    }

private:
    // The order of the values matters, because refreshDetail() takes the larger of two sides:
    // Empty with Fits gives Fits, Fits with DoesNotFit gives DoesNotFit, and two Empty sides stay
    // Empty, which leaves nothing to swap.
    enum class Side { Empty, Fits, DoesNotFit };  // whether the other hero can wear this side's piece

    Node& rowOf(EEquipType slot) { return get(str("row", static_cast<int>(slot))); }

    void refreshDetail() {
        auto own = kHeroHandler.find(m_defaultId), other = kHeroHandler.find(m_swapId);
        // The window closes once either hero is no longer held, whereas a missing table row leaves
        // it open with its former contents.
        if (!own || !other) return hide();
        const Hero *ownRow = heroRow(m_defaultId), *otherRow = heroRow(m_swapId);
        if (!ownRow || !otherRow) return;
        showHero(get("heroDefault"), own->HeroBaseInfo);
        showHero(get("heroSwap"), other->HeroBaseInfo);

        bool any = false;
        for (EEquipType slot : kEquipSlots) {
            Node& row = rowOf(slot);
            Side left = showPiece(kx::get(row, "default"), *own, slot, *otherRow);
            Side right = showPiece(kx::get(row, "swap"), *other, slot, *ownRow);
            bool possible = std::max(left, right) == Side::Fits;
            kx::get<Button>(row, "btnSwap").setEnabled(possible);
            any |= possible;
        }
        // One slot that can be swapped is enough to enable the button for all.
        m_swapAll.setEnabled(any);
    }

    static void showHero(Node& place, const HeroBaseInfo& hero) {
        kx::get<kxItem>(place, "icon").refresh(view(hero));
        bindHero(place, hero);
    }

    static Side showPiece(Node& place, const HeldHero& wearer, EEquipType slot, const Hero& other) {
        auto piece = kxHeroHandler::getHeroEquipByPos(wearer, slot);
        const Equip* row = piece ? kxEquipTable.getRecord(piece->TemplateId) : nullptr;
        auto& icon = kx::get<kxItem>(place, "icon");
        // Drawing needs both the piece and its table row. Without them the cell gets the look of
        // an empty slot, no level and no touch.
        CellView cell = row ? view(piece) : emptySlotView(slot);
        std::string level = std::exchange(cell.level, {});  // too small to be read on these icons
        kx::get<Label>(place, "level").setText(level.empty() ? "" : str(level, "级"));
        icon.refresh(cell);
        icon.setItemTouch(row ? ItemTouch::Hold : ItemTouch::None);
        QualityName name = row ? kxEquipHandler::getEquipName(*row, piece.get()) : QualityName{"空", 1};
        auto& label = kx::get<Label>(place, "name");
        label.setText(name.text);
        kxUtil::setColorName(label, name.quality);
        if (!piece) return Side::Empty;
        return kxEquipHandler::fits(*piece, slot, other.heroType) ? Side::Fits : Side::DoesNotFit;
    }

    // The request's source slot must not be empty, so the two sides change places if it is.
    void onSwap(EEquipType slot) {
        auto placeOf = [slot](int heroId) {
            auto piece = kHeroHandler.getHeroEquipByPos(heroId, slot);
            return EquipSlotRef{EEquipSlotType::Hero, heroId, piece ? piece->EquipId : ""};
        };
        // If the default hero's slot is empty and the other hero wears a piece there, the source
        // becomes the other hero's slot and the piece moves across.
        GS_Hero_EquipWear_Req request{placeOf(m_defaultId), placeOf(m_swapId)};
        if (request.SrcSlot.EquipId.empty()) std::swap(request.SrcSlot, request.DstSlot);
        send(request);
    }

    Button& m_swapAll = get<Button>("btnSwapAll");
    int m_defaultId = 0, m_swapId = 0;
};

}  // namespace

void showHeroSwapWnd(int swapHeroId, int defaultHeroId) { open<kxHeroSwapWnd>(swapHeroId, defaultHeroId); }

}  // namespace kx
