/*
 * Presents the countries side by side, each with a hero of its own, and lets the player pay to
 * change the pool's country. The constructor fills in what stays fixed, while refresh follows the
 * pool's record and runs again each second and on Event_Update_Bar. A confirmed choice only sends
 * a request; the slots change once the record does.
 */
#include "gamebase/text_util.h"
#include "gamecore/event.h"
#include "gamecore/player/bar.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/bar/bar_parts.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_bar.h"
#include "platform/draw/label.h"
#include "platform/ui/button.h"

#include <cmath>

namespace kx {
namespace {

// Shows the pool's current and next country, and switches to another one at once for diamonds.
class kxBarCountryWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/bar/bar_country",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndBarCountry"};

    kxBarCountryWnd() {
        int number = 0;
        // Slots are counted from 1 in layout order, here and in refresh, so that order must match
        // ECountryType.
        for (Node* slot : getAll("slot")) {
            auto country = static_cast<ECountryType>(++number);
            kx::get<Button>(*slot, "btnChoose").onTap([this, country] { onCountry(country); });
            kx::get<Label>(*slot, "lbCountry").setText(std::string(countryName(country)));
            std::vector<int> best = kxBarPoolCountryTable.getIdListByRarity(ERarityType::S, country);
            if (!best.empty()) bindRecruit(*slot, best.front());
        }
        registerEvent(*this, Event_Update_Bar, [this] { refresh(); });
        eachSecond(*this, [this] { refresh(); });
    }

    void refresh() {
        auto pool = kBarHandler.pool(EBarType::Country);
        // Without a record the window keeps what it showed last.
        if (!pool) return;
        int number = 0;
        for (Node* slot : getAll("slot")) {
            bool current = static_cast<ECountryType>(++number) == pool->Country;
            kx::get(*slot, "selected").setVisible(current);
            kx::get(*slot, "btnChoose").setVisible(!current);
            kx::get<Label>(*slot, "lbPrice").setText(str(pool->ChangeDiamon));
        }
        // Rounded up, so 0.4 s left still reads as one second and the text goes only when the time
        // has run out.
        double left = std::ceil(pool->NextTm - kTimeHandler.getServerTime());
        get<Label>("lbTime").setText(left > 0 ? kxUtil::SprintfHHMMSSNo24(left) + "后切换到" : "");
        get<Label>("lbNext").setText(std::string(countryName(pool->NextCountry)));
    }

private:
    void onCountry(ECountryType country) {
        auto pool = kBarHandler.pool(EBarType::Country);
        if (!pool) return;
        // The price is read at the tap, and the request carries the country alone.
        ask(*this, str("是否花费", pool->ChangeDiamon, "钻石切换到", countryName(country), "阵营?"),
            [country] { send(GS_Bar_SetCountry_Req{.Country = country}); });
    }
};

}  // namespace

void showBarCountryWnd() { open<kxBarCountryWnd>(); }

}  // namespace kx
