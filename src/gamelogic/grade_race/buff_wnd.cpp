#include "gamecore/event.h"
#include "gamecore/tables/buffs.h"
#include "gamecore/tables/grade_race.h"
#include "gamelogic/grade_race/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_grade_race.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// The reel has five buffs and the row "none", then the first three again. Three rows are in sight, so that row 8 in the
// middle looks like row 2: there a lap ends and the next begins.
constexpr int kNoneRow = 6, kLapBegins = 2, kLapEnds = 8, kLaps = 4;
constexpr double kRowHeight = 90, kSecondsPerRow = kRowHeight / (35 * 30);

int rowOf(int buffId) {
    const auto& buffs = kGradeBaseTable->upgrade.buffList;
    auto found = std::ranges::find(buffs, buffId);
    int row = found == buffs.end() ? kNoneRow : std::min(static_cast<int>(found - buffs.begin()) + 1, kNoneRow);
    return row < kLapBegins ? row + kNoneRow : row;
}

// A reel that rolls to the buff which the server has drawn for the promotion series.
class kxGradeBuffWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/grade_race/grade_buff",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndGradeBuff"};

    kxGradeBuffWnd() {
        const auto& [cost, buffs] = kGradeBaseTable->upgrade;
        get<Label>("lbCost").setText(str(cost));
        std::size_t i = 0;
        for (Label* row : getAll<Label>("row"))
            if (std::size_t buff = i++ % kNoneRow; buff < buffs.size() && buff + 1 != kNoneRow)
                row->setText(kxHeroBuffTable.getBuffDesc(buffs[buff]));

        get<Button>("btnAgain").onTap([] {
            if (!shortOfDiamonds(kGradeBaseTable->upgrade.buffCost)) send(GS_GradeRace_UpgradeBuff_Req{});
        });
        get<Button>("btnAccept").onTap([this] {
            kGradeHandler.applyBuff();
            hide();
        });
        // A draw whose answer arrives after Accept has been paid for, so it is applied at once.
        registerEvent(*this, Event_UpgradeBuff_Ack, [this] { isShow() ? refresh() : kGradeHandler.applyBuff(); });
    }

    void refresh() {
        stopSteps(m_strip);
        m_strip.setPosition(placeOf(m_row));
        Steps way = roll(m_row, kLapEnds);
        m_row = rowOf(kGradeHandler.buffId);
        way.repeat(kLaps - 1, roll(kLapBegins, kLapEnds)).then(roll(kLapBegins, m_row));
        playScene(m_strip, std::move(way), [this, end = placeOf(m_row)] { m_strip.setPosition(end); });
    }

private:
    Point placeOf(int row) const { return m_top + Point{0, (row - kLapBegins) * kRowHeight}; }

    Steps roll(int from, int to) {
        return steps()
            .call([this, from] { m_strip.setPosition(placeOf(from)); })
            .moveTo(placeOf(to), (to - from) * kSecondsPerRow);
    }

    Node& m_strip = get("strip");
    Point m_top = m_strip.position();
    int m_row = kNoneRow;  // the row on which the reel stops
};

}  // namespace

void showGradeBuffWnd() { open<kxGradeBuffWnd>(); }

}  // namespace kx
