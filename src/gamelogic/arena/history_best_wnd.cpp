/*
 * Presents a new best rank beside the rank held before the fight, with the awards won and the
 * daily honour that belongs to each rank. It reads the stored fight outcome and arena data, starts
 * the celebration with its sound, and then reveals the blocks. The finish button plays the
 * celebration's exit before the window hides.
 */
#include "gamecore/player/arena.h"
#include "gamecore/tables/arena.h"
#include "gamelogic/arena/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// Celebrates a rank that is better than any the player has held.
class kxArenaHistoryBestWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/arena/arena_historybest",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndArenaHistory"};

    kxArenaHistoryBestWnd() {
        // Hiding is handed over as a callback; calling it directly here would cut the exit short.
        get<Button>("btnFinish").onTap([this] { m_celebration.leave([this] { hide(); }); });
    }

    void refresh() {
        auto arena = gameData<ArenaInfo>();
        if (!arena) return;
        // The earlier rank is oldRank, the one held before the fight, and not oldBestRank, which
        // decides whether this window opens.
        showDetails(gameDataOrEmpty<ArenaOutcome>()->oldRank, arena->BestRank);
        m_celebration.enter();
        g_Audio.playSound(AudioDefine::UI_HERO_STAR);
        Node* const blocks[] = {&get("nodeRank"), &get("nodeAward"), &get("nodeDaily"), &get("btnFinish")};
        for (Node* block : blocks) block->setVisible(true);
        // The array gives the blocks in reading order, with the finish button last.
        reveal(blocks);
    }

private:
    void showDetails(int before, int best) {
        get<Label>("rankBefore").setText(str(before));
        get<Label>("rankNow").setText(str(best));
        fillAwards(get("awards"), gameDataOrEmpty<ArenaOutcome>()->AwardList, {.name = false});
        get<Label>("dailyBefore").setText(str(arenaDailyHonour(before)));
        get<Label>("dailyNow").setText(str(arenaDailyHonour(best)));
    }

    Celebration m_celebration{get("effect"), get("content"), success(EChenggongType::ArenaHistory)};
};

}  // namespace

void showArenaHistoryBestWnd() { open<kxArenaHistoryBestWnd>(); }

}  // namespace kx
