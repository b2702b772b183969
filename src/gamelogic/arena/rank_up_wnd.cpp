/*
 * Plays one scripted animation of the player's rise in rank and then hides itself. The whole
 * course is built in advance as a chain of steps: the drop, the count, a pause and the exit. The
 * window needs no input and hides at once if the stored ranks show no rise.
 */
#include "gamecore/player/arena.h"
#include "gamelogic/arena/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/digits.h"
#include "platform/draw/pictures.h"

#include <cmath>

namespace kx {
namespace {

// A panel that drops in, counts the player's rank down to the new one, and leaves.
class kxArenaRankUpWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/arena/arena_rankup", .onTop = true, .onNewData = OnNewData::Keep, .name = "wndArenaRankUp"};

    kxArenaRankUpWnd() {
        constexpr double kDigitScale = 0.68 * 1.2;
        m_number->replace(&get("number"));
        m_number->setScale(kDigitScale);
        m_number->setAnchor({0, 0.5});
    }

    void refresh() {
        auto arena = gameData<ArenaInfo>();
        int oldRank = gameDataOrEmpty<ArenaOutcome>()->oldRank;
        // A rise means a smaller number, so an old rank of 50 with a new rank of 50 or 60 hides
        // the window. This check also guarantees that count starts above its target.
        if (!arena || arena->Rank < 1 || oldRank <= arena->Rank) return hide();
        m_number->setText(str(oldRank));
        m_panel.setPosition(above(120));
        Steps way;
        way.moveTo(above(90), 0.15).moveTo(above(70), 0.12).moveTo(above(40), 0.1);
        // The panel swings 40 units below its home and settles 20 below it before the count
        // begins.
        way.moveTo(above(-40), 0.08).moveTo(above(-20), 0.1).wait(0.2);
        way.then(count(oldRank, arena->Rank)).wait(0.6);
        way.moveTo(above(-50), 0.15).moveTo(above(-10), 0.12).moveTo(above(40), 0.1).moveTo(above(100), 0.05);
        play(m_panel, way.call([this] { hide(); }));
    }

private:
    Point above(double units) const { return m_home + Point{0, units}; }

    // Shows one number a frame, in steps large enough to finish within forty frames.
    Steps count(int from, int to) {
        constexpr double kStepShare = 0.025, kFrame = 1 / 30.;
        // Rounding up keeps the step at 1 or more, so the loop ends. From 101 to 50 the share is
        // 51 * 0.025 = 1.275, which gives steps of 2.
        int step = static_cast<int>(std::ceil((from - to) * kStepShare));
        Steps way;
        while (from > to) {
            // The last step is cut to land on the target: with steps of 2 from 101 to 50, it goes
            // from 51 to 50 and not to 49.
            from = std::max(to, from - step);
            // The value is captured by copy, because the calls run long after this loop has
            // changed it.
            way.wait(kFrame).call([this, from] { m_number->setText(str(from)); });
        }
        return way;
    }

    Node& m_panel = get("layerRank");
    // Read once, before any movement, so that repeated showings do not shift the panel. It must
    // stay declared after m_panel, from which it is initialised.
    Point m_home = m_panel.position();
    Ref<Digits> m_number = make<Digits>(picture("font/rank_num_yellow.png"));
};

}  // namespace

void showArenaRankUp() { open<kxArenaRankUpWnd>(); }

}  // namespace kx
