/*
 * Shows the cities in a grid beside the details of the chosen one, and asks the server for that
 * city when the player opens it. refresh() copies the stored tour, fills the grid from it and
 * selects the current city. A tap on a cell goes through onTouch(), which either explains a lock
 * or moves the selection. The cells read m_tour and m_chosen while they are drawn, so both must be
 * set before the grid is redrawn.
 */
#include "gamecore/player/visit.h"
#include "gamecore/tables/challenge.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/visit/city_look.h"
#include "gamelogic/visit/openers.h"
#include "network/msg_visit.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr int kShownAhead = 2;  // the next city, locked, and one without a name

// A city in the list: its icon, name and stars.
struct kxVisitItem : Panel {
    kxVisitItem() : Panel("layout/visit/tb_visit") {}

    void refresh(const VisitCity& city, const VisitInfo& tour, bool chosen) {
        showVisitCity(*this, city, tour.starsOf(city.id));
        // With the tour at city 3, cities 1 to 3 are open, 4 is grey and 5 is unknown.
        bool unknown = city.id > tour.VisitId + 1;
        auto& icon = get<Sprite>("spriteIcon");
        // Must follow showVisitCity(), which has just set the city's own picture.
        if (unknown) setPicture(icon, "image/icon/visit/0.png");
        icon.setGrey(city.id == tour.VisitId + 1);
        get("layerKnown").setVisible(!unknown);
        get("spriteSelect").setVisible(chosen);
    }
};

// Lists the cities that the player has reached and the next two, and opens the selected one.
class kxVisitWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/visit/visit",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndVisitWnd"};
    kxVisitWnd() {
        get<Button>("btnOpen").onTap([this] { send(GS_Visit_Data_Req{.VisitId = m_chosen}, Wish::Window); });
    }

    void refresh() {
        auto tour = gameData<VisitInfo>();
        const VisitCity* current = tour ? kxVisitTable.getRecord(tour->VisitId) : nullptr;
        get("layerDetail").setVisible(current);
        if (!current) return;
        m_tour = *tour;
        // Capped at the size of the table, because first() may not go beyond the span. At city 3
        // of 10 five are shown, at city 9 all 10. This relies on the rows standing in the order of
        // ids that count from one.
        int shown = std::min(current->id + kShownAhead, kxVisitTable.size());
        m_cities.fill(std::span(kxVisitTable.records()).first(static_cast<std::size_t>(shown)),
                      [this](kxVisitItem& cell, const VisitCity& city) {
                          cell.refresh(city, m_tour, city.id == m_chosen);
                          cell.get<Button>("btnTouch").onTap([this, id = city.id] { onTouch(id); });
                      });
        selectItems(*current);
        // Scrolls by index, which is one less than the id.
        m_cities.show(current->id - 1);
    }

private:
    void onTouch(int id) {
        const VisitCity& city = *kxVisitTable.getRecord(id);
        // Names the condition that is still missing: once the current city has its full stars,
        // that is the main story chapter.
        std::string lock =
            m_tour.Star >= kVisitStars ? str("通过主线", city.mainId, "章解锁") : "需前置城市三星才可解锁";
        // The next city is refused with the reason, one further ahead is ignored, and those
        // already reached can be selected.
        if (!refuse(id == m_tour.VisitId + 1, lock) && id <= m_tour.VisitId) selectItems(city);
    }

    void selectItems(const VisitCity& city) {
        m_chosen = city.id;
        showVisitCity(get("layerDetail"), city, m_tour.starsOf(city.id));
        // The redraw moves the selection mark from the old cell to the new one.
        m_cities.redraw();
    }

    VisitInfo m_tour;
    int m_chosen = 0;
    Grid<kxVisitItem> m_cities{get("layerContent"), {.perLine = 8}};
};

}  // namespace

void showVisitWnd() { open<kxVisitWnd>(); }

}  // namespace kx
