/*
 * Holds three windows that follow one another: the levels of a chapter, the pop-up of a level with
 * a symbol, and the results of a sweep. Both fights and sweeps go through the helpers fight() and
 * sweep(), which check the stamina before they send a request. The windows then react to events:
 * Event_Update_Force rebuilds the list and refreshes the pop-up, and the answer to a fight preview
 * closes the pop-up. curSaoDangLevelId links the windows, as the results window sweeps again
 * whatever level it names.
 */
#include "gamelogic/story/level_wnds.h"

#include "gamebase/fill_text.h"
#include "gamecore/backdrop.h"
#include "gamecore/event.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/money_panel.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/star_row.h"
#include "gamelogic/story/openers.h"
#include "network/msg_fight.h"
#include "network/msg_shared.h"

namespace kx {
namespace {

// A level's id is its chapter times 1000 plus its number, so id 3007 in chapter 3 gives "3-7" and
// the name.
std::string levelTitle(const ForceLevel& level) { return str(level.fid, "-", level.id % 1000, " ", level.name); }

void showStars(StarRow& row, const ForceLevel& level) {
    int stars = kForceHandler.getStarsByLevelId(level.id);
    row.setVisible(level.symbol);
    // The flag marks a star that is not earned: with two stars the three flags are false, false
    // and true.
    row.refresh({{"frames/star", stars < 1}, {"frames/star", stars < 2}, {"frames/star", stars < 3}});
}

void fight(int level) {
    if (!shortOfTili(kStoryStamina)) send(GS_Force_FightPreview_Req{.LevelId = level});
}

void sweep(int level, int count) {
    // Widened before the multiplication, so that the total cost is computed in 64 bits. Ten sweeps
    // have to be affordable together, or none is requested.
    if (shortOfTili(std::int64_t(count) * kStoryStamina)) return;
    // Remembered for the buttons of the results window, which has no level of its own.
    kForceHandler.curSaoDangLevelId = level;
    send(GS_Force_SaoDang_Req{.LevelId = level, .Count = count}, Wish::Window);
}

}  // namespace

void showForceLevelWnd(int chapter, bool) { open<kxForceLevelWnd>(chapter); }
// Hands over the id and not the record, so that the window can look the level up again whenever
// the story's data changes.
void showLevelWnd(const ForceLevel& level) { open<kxLevelWnd>(level.id); }

// ---- The levels of a chapter ----

kxForceLevelWnd::kxForceLevelWnd() {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
    get<Button>("greet").onTap([this] { m_figure.playAnimationOnce("win", "idle"); });
    registerEvent(*this, Event_Update_Force, [this] { refreshLevels(); });
}

void kxForceLevelWnd::refresh(int chapter) {
    m_chapter = chapter;
    // Without a record the heading, backdrop and figure stay as they were, while the levels are
    // still rebuilt.
    if (const Force* row = kxForceTable.getRecord(chapter)) {
        get<Label>("title").setText(str(fillText("第%d章", chapter), " ", row->name));
        get<Label>("desc").setText(row->desc);
        const Hero* hero = kxHeroTable.getRecord(row->showAvatar);
        // A hero without a record falls back to the backdrop of Qun.
        int scene = 8000 + static_cast<int>(hero ? hero->country : ECountryType::Qun);
        if (std::exchange(m_scene, scene) != scene) {
            get("scene").removeChildren();
            get("scene").add(make<Backdrop>(scene));
        }
        m_figure.refreshAvatarIdle(row->showAvatar);
        m_figure.setScale(1.35);
        // The shift starts from the saved layout position, so it does not build up from one
        // chapter to the next.
        m_figure.setPosition(m_figurePlace + Point(row->addPosX, 0));
    }
    refreshLevels();
}

void kxForceLevelWnd::refreshLevels() {
    int next = kForceHandler.getCurForceLevelId(), count = 0, first = 0;
    auto info = gameData<ForceInfo>();
    m_levels.removeAll();
    for (const ForceLevel& level : kxForceLevelTable) {
        if (level.fid != m_chapter) continue;
        // LevelId is the last level passed. Without the story's data no level counts as passed.
        bool passed = info && level.id <= info->LevelId;
        m_levels.add(level.id == next || (passed && level.symbol) ? openRow(level) : closedRow(level, passed));
        // Ends as the index of the last row up to the next level, which relies on ascending ids in
        // the table. In chapter 3 with 3005 next it is 4; the list then scrolls so that row 3,
        // level 3004, touches the top and 3005 follows below it. For the first two rows the list
        // stays at its start.
        if (level.id <= next) first = count;
        ++count;
    }
    m_levels.layout();
    m_levels.showStart();
    // The next level stands under the one before it.
    if (m_chapter == next / 1000 && first > 1)
        if (Node* before = m_levels.at(first - 1)) m_levels.setOffset({0, m_levels.size().height - before->box().y - before->box().height});
    m_stars.refresh(m_chapter);
}

Ref<Panel> kxForceLevelWnd::openRow(const ForceLevel& level) {
    auto row = make<Panel>("layout/tb_force_level");
    row->get<Label>("name").setText(levelTitle(level));
    row->get("chief").setVisible(level.symbol == 1);
    row->get("leader").setVisible(level.symbol == 2);
    showStars(row->get<StarRow>("stars"), level);
    fillAwards(row->get("awards"), level.awardList, {.name = false});
    bool sweeps = kForceHandler.getForceCanFightSweep(level.id).sweep, open = kForceHandler.isForceUnLock(level.fid);
    // Exactly one of the two buttons is visible: challenge for the next level, again for the rest.
    // The title of again depends on whether the level can be swept yet.
    bool next = level.id == kForceHandler.getCurForceLevelId() && !sweeps;
    auto &challenge = row->get<Button>("challenge"), &again = row->get<Button>("again");
    challenge.setVisible(next);
    again.setVisible(!next);
    again.setTitle(sweeps ? "扫荡" : "挑战");
    challenge.setGrey(!open);
    // The handler refers to the level itself, so this must be a row of the table and not a
    // temporary copy. The value of open is fixed when the row is built and renewed when the list
    // is rebuilt.
    auto act = [&level, open] {
        const Force* chapter = kxForceTable.getRecord(level.fid);
        if (refuse(!open, fillText("主公%d级解锁", chapter ? chapter->roleLvl : 0))) return;
        if (level.symbol) showLevelWnd(level);
        else fight(level.id);
    };
    for (Button* button : {&challenge, &again}) {
        button->setTapDistance(kTapInList);
        // Lets the touch through to the list, so that it can be dragged from a button too.
        button->setSwallows(false);
        button->onTap(act);
    }
    return row;
}

Ref<Panel> kxForceLevelWnd::closedRow(const ForceLevel& level, bool passed) {
    auto row = make<Panel>("layout/tb_force_level_closed");
    row->get<Label>("name").setText(levelTitle(level));
    row->get("passed").setVisible(passed);
    row->get("locked").setVisible(!passed);
    row->setGrey(!passed);
    return row;
}

// ---- A great level ----

kxLevelWnd::kxLevelWnd() {
    closeOutside();
    get<Button>("btnFight").onTap([this] { fight(m_level); });
    get<Button>("sweepOnce").onTap([this] { sweep(m_level, 1); });
    get<Button>("sweepTen").onTap([this] { sweep(m_level, 10); });
    registerEvent(*this, Event_Update_Force, [this] { refresh(m_level); });
    registerEvent(*this, Event_GS_Force_FightPreview_Ack, [this] {
        int level = static_cast<int>(g_LastEventParam1.value_or(0));
        hide();
        const ForceLevel* row = kxForceLevelTable.getRecord(level);
        // For a level without a symbol this handler does no more than hide the pop-up.
        if (row && row->symbol) showEmbattleNormal(EMBATTLE_TYPE_FORCE, level, 0);  // others open it at once
    });
}

void kxLevelWnd::refresh(int id) {
    const ForceLevel* level = kxForceLevelTable.getRecord(id);
    // An unknown id leaves both the content and m_level unchanged.
    if (!level) return;
    m_level = id;
    get<Label>("title").setText(levelTitle(*level));
    get<Label>("desc").setText(level->desc);
    showStars(get<StarRow>("stars"), *level);
    fillAwards(get("awards"), level->awardList, {.name = false});
    bool sweeps = kForceHandler.getForceCanFightSweep(id).sweep;
    get("sweeps").setVisible(sweeps);
    get("hint").setVisible(!sweeps && level->symbol);
    arrange(get("buttons"));
}

// ---- Sweeps ----

kxLevelSweepWnd::kxLevelSweepWnd() {
    get<Button>("once").onTap([] { sweep(kForceHandler.curSaoDangLevelId, 1); });
    get<Button>("ten").onTap([] { sweep(kForceHandler.curSaoDangLevelId, 10); });
}

void kxLevelSweepWnd::refresh(const std::vector<std::vector<Award>>& sweeps) {
    constexpr double kStep = 0.05;
    m_list.removeAll();
    Steps steps;
    // The rows are all built now but hidden; the steps collected here reveal them one by one once
    // playScene runs them.
    steps.call([this] {
        m_buttons.setVisible(false);
        get("close").setVisible(false);
    });
    for (std::size_t i = 0; i < sweeps.size(); ++i) {
        auto row = make<Panel>("layout/tb_levelsweep");
        row->get<Label>("title").setText(fillText("第%d次扫荡", static_cast<int>(i) + 1));
        fillAwards(row->get("awards"), sweeps[i]);
        row->setVisible(false);
        m_list.add(row);
        steps.call([this, row, i] {
            row->setVisible(true);
            std::vector<Node*> cells;
            for (kxItem* cell : row->getAll<kxItem>("award")) cells.push_back(cell);
            // The awards appear one after the other. With three of them the wait below is 0.05 *
            // (2 + 3) = 0.25 seconds, so longer rows get more time before the next sweep.
            reveal(cells, kStep, kStep, kStep);
            // Read while the scene plays, when m_list.layout() below has already placed the row.
            // The offset brings the row's lower edge to the bottom of the list.
            Rect place = row->box();
            if (i > 0) m_list.setOffset({0, -place.y}, kStep);
        }).wait(kStep * (2 + static_cast<double>(sweeps[i].size())));
    }
    m_list.layout();
    m_list.showStart();
    playScene(m_list, std::move(steps), [this] {
        // Shows every row again, so that the list is complete even if the scene ends before all
        // its steps have run.
        for (int i = 0; i < m_list.count(); ++i) m_list.at(i)->setVisible(true);
        m_buttons.setVisible(true);
        get("close").setVisible(true);
        get<Label>("stamina").setText(str(kMoneyHandler.count(EMoneyType::Tili)));
    });
}

}  // namespace kx
