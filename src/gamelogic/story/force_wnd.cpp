#include "gamelogic/story/force_wnd.h"

#include "gamebase/fill_text.h"
#include "gamebase/layout.h"
#include "gamecore/event.h"
#include "gamecore/player/cell_view.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/function_unlock.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/money_panel.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/story/level_wnds.h"
#include "gamelogic/story/openers.h"
#include "network/login.h"

namespace kx {

void showForceWnd() { open<kxForceWnd>(); }
static const Destination kForce({"force"}, showForceWnd);

namespace {

constexpr double kSlide = 0.35;
constexpr Point kAside{740, 0};

std::string headOf(const Force& chapter) { return str("image/icon/forcehero/", chapter.showAvatar, ".png"); }

// Who leads the enemies of a level.
std::string leaderOf(const ForceLevel& level) {
    const LineUp* team = level.npcList.empty() ? nullptr : kxForceNpcTable.getRecord(level.npcList.front());
    if (!team) return {};
    int leader = team->boss ? team->p[static_cast<std::size_t>(team->boss) - 1] : *std::ranges::max_element(team->p);
    const Hero* hero = kxHeroTable.getRecord(leader);
    return hero ? str(hero->name, "  Lv.", team->boss ? team->bossLvl : team->lv) : std::string();
}

bool refuseClosed(int chapter) {
    const Force* row = kxForceTable.getRecord(chapter);
    return refuse(!kForceHandler.isForceUnLock(chapter), fillText("主公%d级解锁", row ? row->roleLvl : 0));
}

}  // namespace

// ---- The chapters of a city ----

struct kxForceWnd::CityTip : Panel {
    static constexpr std::size_t kMost = 5;
    CityTip() : Panel("layout/force_maptip") { setAnchor({0.5, 0.5}); }

    void refresh(const WorldMapPoint& city) {
        // Around the city, by how many there are.
        static const std::vector<Point> kPlaces[kMost] = {{{0, -184}}, {{-124, -150}, {124, -150}}, {{-160, -50}, {0, -184}, {160, -50}},
            {{-160, 30}, {-124, -150}, {124, -150}, {160, 30}}, {{-160, 70}, {-160, -80}, {0, -184}, {160, -80}, {160, 70}}};
        setPosition(city.place());
        std::vector<const Force*> chapters;
        for (const Force& chapter : kxForceTable)
            if (chapter.bigMapId == city.id && chapter.id <= kForceHandler.getCurForceId()) chapters.push_back(&chapter);
        if (chapters.size() > kMost) chapters.erase(chapters.begin(), chapters.end() - kMost);
        auto slots = getAll("chapter");
        for (std::size_t i = 0; i < slots.size(); ++i) {
            slots[i]->setVisible(i < chapters.size());
            if (!slots[i]->visible()) continue;
            const Force& chapter = *chapters[i];
            slots[i]->setPosition(kPlaces[chapters.size() - 1][i] + Point{size().width / 2, size().height / 2});
            setPicture(kx::get<Sprite>(*slots[i], "head"), headOf(chapter));
            kx::get<Label>(*slots[i], "name").setText(chapter.name);
            setDot(*slots[i], kForceHandler.hasForceAwardNotify(chapter.id));
            kx::get<Button>(*slots[i], "open").onTap([this, id = chapter.id] {
                onChosen();
                showForceLevelWnd(id);
            });
        }
    }
    bool offers(Point screen) {
        return std::ranges::any_of(getAll("chapter"), [screen](Node* slot) { return slot->visible() && slot->holds(screen); });
    }
    std::function<void()> onChosen;
};

// ---- The list of chapters ----

struct kxForceWnd::ChapterRow : Panel {
    ChapterRow() : Panel("layout/tb_force_story") {
        touch.setTapDistance(kTapInList);
        touch.setSwallows(false);
    }
    void refresh(int id, bool chosen) {
        const Force* row = kxForceTable.getRecord(id);
        bool locked = id > kForceHandler.getCurForceId();
        touch.setTitle(str(id, ".", row->name));
        touch.setSelected(chosen);
        get("lock").setVisible(locked);
        get("passed").setVisible(kForceHandler.isForcePass(id));
        touch.setGrey(locked);
        setDot(touch, kForceHandler.hasForceAwardNotify(id));
    }
    Button& touch = get<Button>("touch");
};

// ---- The window ----

void kxForceWnd::Side::rest() {
    left.setPosition(leftPlace);
    right.setPosition(rightPlace);
}

kxForceWnd::kxForceWnd()
    : m_map(get("map").emplace<kxForceMap>()), m_tip(make<CityTip>()), m_sides{{{get("main"), get("mainLeft"), get("mainRight")}, {get("story"), get("storyLeft"), get("storyRight")}}},
      m_chapters(get("chapters"), {.step = {232, 84}, .scrollFrom = 5}) {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
    m_map.setPosition({(kxLayout::DESIGN_WIDTH - m_map.size().width) / 2, 0});
    m_map.land().add(m_tip, 2000);
    m_tip->setVisible(false);
    m_tip->onChosen = [this] { showTip(nullptr); };
    m_map.onPoint = [this](const WorldMapPoint& point) {
        showTip(nullptr);
        m_map.moveToPoint(point, [this, &point] { arrive(point); });
    };
    m_map.onTap = [this](Point at) {
        if (m_tip->visible() && !m_tip->offers(at)) showTip(nullptr);
    };

    get<Button>("march").onTap([this] { marchOut(); });
    get<Button>("list").onTap([this] { select(Story); });
    get<Button>("back").onTap([this] { select(Main); });
    get<Button>("locate").onTap([this] { m_map.lookAtFigure(kxForceMap::kNear); });
    get<Button>("targets").onTap(showForceTargetWnd);
    dot(get("targets"), [] { return kForceHandler.hasForceTargetNotify(); });
    get<Button>("elite").onTap([] { kxLinkHelper::execLink("forceelite"); });
    dot(get("elite"), [] { return kForceEliteHandler.hasRedPoint(); });
    get<Button>("enter").onTap([this] {
        if (!refuseClosed(m_chosen)) showForceLevelWnd(m_chosen);
    });

    for (GameEvent event : {Event_Update_Force, Event_Update_BaseInfo, Event_LevelAward_Ack, Event_Update_TargetAward}) registerEvent(*this, event, [this] { refreshTabs(); });
    registerEvent(*this, Event_BalanceOver_Win, [this] {
        showTip(nullptr);
        if (!isShow() || m_chapter == kForceHandler.getCurForceId()) return;
        hide<kxForceLevelWnd>();  // the story goes on elsewhere
        refresh();
    });
}

void kxForceWnd::onShow() {
    showTip(nullptr);
    m_map.restore();
    m_map.look(m_map.figure(), kxForceMap::kNear, 0);
    select(Main, false);
}

void kxForceWnd::onHide() {
    for (Side& side : m_sides) side.rest();
}

void kxForceWnd::onClose() {
    if (m_tab == Story) select(Main);
    else hide();
}

void kxForceWnd::refresh() {
    m_chapter = kForceHandler.getCurForceId();
    m_map.refresh();
    refreshTabs();
    playScene(*this, steps().wait(0.5), [this] {
        if (isShow()) checkNewChapter();
    });
}

void kxForceWnd::select(Tab tab, bool animate) {
    Side &before = m_sides[m_tab], &now = m_sides[tab];
    bool other = std::exchange(m_tab, tab) != tab;
    refreshTabs();
    if (tab == Story) choose(kForceHandler.isForceUnLock(m_chapter) ? m_chapter : m_chapter - 1);
    m_map.look(m_map.figure(), tab == Main ? kxForceMap::kNear : kxForceMap::kFar, animate ? 0.5 : 0);
    for (Side& side : m_sides) side.rest();
    if (!animate || !other) {
        for (Side& side : m_sides) side.whole.setVisible(&side == &now);
        return;
    }
    auto slide = [](Node& node, Point from, Point to) {
        node.setPosition(from);
        play(node, steps().moveTo(to, kSlide, Ease::sineOut()));
    };
    slide(before.left, before.leftPlace, before.leftPlace - kAside);
    slide(before.right, before.rightPlace, before.rightPlace + kAside);
    playScene(get("tabs"), steps().wait(kSlide), [this, &before, &now, slide] {
        before.whole.setVisible(false);
        before.rest();
        now.whole.setVisible(true);
        slide(now.left, now.leftPlace - kAside, now.leftPlace);
        slide(now.right, now.rightPlace + kAside, now.rightPlace);
    });
}

void kxForceWnd::refreshTabs() {
    if (!kForceHandler.getCurForceId()) return;
    refreshMain();
    refreshStory();
}

// ---- The chapter that the player is in ----

void kxForceWnd::refreshMain() {
    int id = kForceHandler.getCurForceId();
    const Force& chapter = *kxForceTable.getRecord(id);
    const ForceLevel& level = *kxForceLevelTable.getRecord(kForceHandler.getCurForceLevelId());
    get<Label>("chapterTitle").setText(str(fillText("第%d章", id), " ", chapter.name));
    get<Label>("levelName").setText(str(id, "-", level.id % 1000, " ", level.name));
    setPicture(get<Sprite>("chapterHead"), headOf(chapter));
    get<Label>("leader").setText(leaderOf(level));
    get<Label>("cost").setText(str(kStoryStamina));
    bool open = kForceHandler.isForceUnLock(id);
    get("march").setVisible(open);
    get<Label>("opens").setText(open ? "" : fillText("主公%d级解锁", chapter.roleLvl));
    m_stars.refresh(id);

    get("elite").setVisible(!kxFunHelper::isLockNoTip(EFuncType::ForceElite));
    arrange(get("entries"));
    auto tip = kForceHandler.getForceTargetTip();
    get("targetTip").setVisible(!tip.award.empty());
    get<Label>("targetWhen").setText(tip.caption);
    get<Label>("targetAward").setText(tip.award);
    const FunctionUnlock* next = kxFunctionUnlockTable.getNextMainFunction();
    get("nextFunction").setVisible(next);
    if (next) m_next.refresh(str("[color=0xFF9024]", next->name, "[/color]", fillText("完成第%d章解锁", next->unlockVal)));
}

void kxForceWnd::marchOut() {
    int id = kForceHandler.getCurForceId();
    if (refuseClosed(id)) return;
    const WorldMapPoint* city = kxForceTable.getMapRecord(id);
    if (!city || !m_map.moveToPoint(*city, [id] { showForceLevelWnd(id); })) showForceLevelWnd(id);
}

// ---- All chapters ----

void kxForceWnd::refreshStory() {
    std::vector<int> shown;
    for (const Force& chapter : kxForceTable)
        if (chapter.id <= kForceHandler.getCurForceId() + 1) shown.push_back(chapter.id);
    m_chapters.fill(shown, [this](ChapterRow& row, int id) {
        row.refresh(id, id == m_chosen);
        row.touch.onTap([this, id] {
            if (id <= kForceHandler.getCurForceId()) choose(id);
        });
    });
    const Force* chapter = kxForceTable.getRecord(m_chosen);
    if (!chapter) return;
    get<Label>("chosenName").setText(chapter->name);
    get<Label>("chosenDesc").setText(chapter->desc);
    setPicture(get<Sprite>("chosenHead"), headOf(*chapter));
    m_chosenStars.refresh(m_chosen);
}

void kxForceWnd::choose(int chapter) {
    m_chosen = std::max(chapter, 1);
    refreshStory();
    m_chapters.show(m_chosen - 1);
    if (const WorldMapPoint* city = kxForceTable.getMapRecord(m_chosen)) m_map.moveToPoint(*city, [] {});
}

// ---- Cities ----

void kxForceWnd::arrive(const WorldMapPoint& point) {
    constexpr int kRoad = 9, kBoss = 10, kCamp = 11;
    if (point.type == kBoss) kxLinkHelper::execLink("world_boss");
    else if (point.type == kCamp) kxLinkHelper::execLink("idle");
    else if (point.type != kRoad) showTip(&point);
}

void kxForceWnd::showTip(const WorldMapPoint* point) {
    m_tip->setVisible(point);
    get("tabs").setVisible(!point);
    if (point) m_tip->refresh(*point);
}

// ---- A new chapter ----

SeenMark kxForceWnd::presented(int chapter) const {
    return {str(g_Self.getPlayerId(), "_", g_Login.lastServerId, "_force_chaptershow_", chapter), "1"};
}

// It is presented once. Then what the one before has opened, or the way to the new city.
void kxForceWnd::checkNewChapter() {
    m_chapter = kForceHandler.getCurForceId();
    bool first = kForceHandler.getCurForceLevelId() % 1000 == 1 && m_chapter > 1;
    auto announce = [] {
        const FunctionUnlock* opened = kxFunctionUnlockTable.getMainLevelFunction();
        SeenMark mark = opened && opened->showTime == EFunShowTime::Imm ? kSetHandler.newFunction(opened->id) : SeenMark{};  // others wait for the city
        if (!mark.due()) return false;
        mark.see();
        return checkShowNewFuncWnd(*opened);
    };
    if (!first) return void(announce());
    if (!presented(m_chapter).due()) return void(announce());
    showNewForceChapterWnd(m_chapter, [this, announce] {
        presented(m_chapter).see();
        if (!announce() && isShow()) select(Story);
    });
}

}  // namespace kx
