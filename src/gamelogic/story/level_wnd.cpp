/*
 * Shows one big level with its awards and offers to fight or sweep it. The button handlers are set
 * up once and read m_level when tapped, so refresh() has to store the level before they are of
 * use. When the answer to a fight preview arrives, the pop-up hides, and for a big level the
 * line-up opens.
 */
#include "gamecore/event.h"
#include "gamecore/tables/force.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/star_row.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/story/chapter_stars.h"
#include "gamelogic/story/openers.h"

namespace kx {

// The pop-up of a big level: its awards, and buttons to fight or sweep it.
class kxLevelWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/story/level",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndLevel"};
    kxLevelWnd();
    void refresh(const ForceLevel&);

private:
    void onPreview(int level);
    int m_level = 0;
};

void showLevelWnd(const ForceLevel& level) { open<kxLevelWnd>(level); }

kxLevelWnd::kxLevelWnd() {
    get<Button>("btnFight").onTap([this] { fightStory(m_level); });
    get<Button>("sweepOnce").onTap([this] { sweepStory(m_level, 1); });
    get<Button>("sweepTen").onTap([this] { sweepStory(m_level, 10); });
    registerEvent(*this, Event_GS_Force_FightPreview_Ack,
                  [this] { onPreview(static_cast<int>(g_LastEventParam1.value_or(0))); });
}

void kxLevelWnd::refresh(const ForceLevel& level) {
    m_level = level.id;
    get<Label>("title").setText(str(levelLabel(level.id), ' ', level.name));
    get<Label>("desc").setText(level.desc);
    showLevelStars(get<StarRow>("stars"), level.id);
    fillAwards(get("awards"), level.awardList, {.name = false});
    // The hint stands in for the sweep buttons while a level with a symbol cannot be swept; a
    // level without one shows neither. The buttons are arranged after this is settled.
    bool sweeps = kForceHandler.getForceCanFightSweep(level.id).sweep;
    get("sweeps").setVisible(sweeps);
    get("hint").setVisible(!sweeps && level.symbol);
    arrange(get("buttons"));
}

// Runs for every story preview, whichever window asked. For an ordinary level the answer itself opens the line-up.
void kxLevelWnd::onPreview(int level) {
    // Works with the level from the answer, since m_level may be a different one if another window
    // asked.
    hide();
    if (kxForceLevelTable.isBigLevel(level)) showEmbattleNormal(EMBATTLE_TYPE_FORCE, level, 0);
}

}  // namespace kx
