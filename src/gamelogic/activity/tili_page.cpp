/*
 * Shows the day's meals and lets the player eat one in its hours or make up a missed one for
 * diamonds. `refresh` runs every second and redraws the cards through `refreshMeal`, which gets
 * the state of a meal from `MealTime`. The same type serves `explain`, which answers a tap on a
 * card with a hint.
 */
#include "gamebase/fill_text.h"
#include "gamebase/text_util.h"
#include "gamecore/bubble.h"
#include "gamecore/player/activity_info.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/activity/pages.h"
#include "gamelogic/shared/each_second.h"
#include "network/msg_activity.h"

namespace kx {
namespace {

// Whether a meal is still to come, being served or missed. Only the time of day counts, in the server's zone.
struct MealTime {
    explicit MealTime(const TiliMeal& meal) {
        double zone = kTimeHandler.getTimeZoneDelt();
        auto clock = [zone](double time) { return kxUtil::SprintfHHMMSS(time + zone); };
        // The times are compared as text, which gives the right order as long as they have a fixed
        // width with leading zeros. An uneaten meal from 12:00 to 14:00 is served at 13:05 and
        // missed at 14:30. Start and end must fall on the same day.
        std::string now = clock(kTimeHandler.getServerTime()), start = clock(meal.StartTm), end = clock(meal.EndTm);
        toCome = now < start;
        served = !meal.State && start < now && now < end;
        missed = !meal.State && end < now;
        hours = fillText("进餐时间:%s-%s", kxUtil::SprintfHHMM(meal.StartTm + zone),
                         kxUtil::SprintfHHMM(meal.EndTm + zone));
    }
    bool toCome, served, missed;
    std::string hours;
};

void explain(const TiliMeal& meal) {
    // Worked out again at the tap, so the hint goes by the current time and not by the last
    // redraw. An uneaten meal that is being served gets no hint.
    MealTime time(meal);
    if (time.toCome) g_Bubble.bubbleInfo(time.hours + "请准点过来进餐哦！");
    else if (time.missed) g_Bubble.bubbleInfo(time.hours + "亦可钻石补领哦！");
    else if (meal.State) g_Bubble.bubbleInfo(time.hours + "下次再来哦！");
}

void refreshMeal(Node& card, const TiliMeal& meal, int position) {
    MealTime time(meal);
    get<Label>(card, "lbTili").setText(fillText("体力%d点", meal.Tili));
    get<Label>(card, "lbEatTime").setText(time.hours);
    get<Label>(card, "lbMoney").setText(str(meal.Cost, "补领"));
    get(card, "lbEatTime").setVisible(time.toCome && !meal.State);
    get(card, "spriteGeted").setVisible(meal.State != 0);
    for (auto name : {"btnEat", "served"}) get(card, name).setVisible(time.served);
    for (auto name : {"spriteOutdate", "btnEatOutdate"}) get(card, name).setVisible(time.missed);
    get<Button>(card, "btnTouch").onTap([meal] { explain(meal); });
    get<Button>(card, "btnEat").onTap([] { send(GS_Activity_Tili_Req{}); });
    // The repair names its meal by a position that counts from 1, whereas the request to eat
    // carries none.
    get<Button>(card, "btnEatOutdate").onTap([position] { send(GS_Activity_TiliRepair_Req{.Index = position}); });
}

// The page of the day's three meals, which give stamina.
class kxActivityWnd_Tili : public LayoutPage {
public:
    explicit kxActivityWnd_Tili(Node& layer) : LayoutPage(layer, "layout/activity/activity_tili") {
        eachSecond(m_panel, [this] { refresh(); });  // a meal begins and ends while the page is open
    }

    void refresh() override {
        auto meals = activityInfo()->DailyTili.TiliList;
        auto cards = m_panel.getAll("meal");
        // Stops at the shorter of the two lists, so a missing card or meal is not accessed.
        for (std::size_t i = 0; i < std::min(meals.size(), cards.size()); ++i)
            refreshMeal(*cards[i], meals[i], static_cast<int>(i) + 1);
    }
};

}  // namespace

std::unique_ptr<TabPage> createActivityWnd_Tili(Node& layer, ActivityHost&) {
    return std::make_unique<kxActivityWnd_Tili>(layer);
}

}  // namespace kx
