/*
 * Fills the window of one chapter: its hero and backdrop on one side, its levels as rows on the
 * other. refresh() does all of it, while Event_Update_Force refills the rows and scrolls again
 * just when the story's next level has changed, so that other updates leave the player's place in
 * the list alone. A row's button opens the pop-up for a level with a symbol and starts the fight
 * directly for one without.
 */
#include "gamelogic/story/level_list_wnd.h"

#include "gamebase/fill_text.h"
#include "gamecore/audio.h"
#include "gamecore/backdrop.h"
#include "gamecore/event.h"
#include "gamecore/player/operate.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/hero_art.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/star_row.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/story/openers.h"
#include "platform/draw/pictures.h"

namespace kx {

void showForceLevelWnd(int chapter) { open<kxForceLevelWnd>(chapter); }

// ---- A level ----

kxForceLevelItem::kxForceLevelItem() : Panel("layout/story/tb_force_level") {
    // The button lies in a scrolling list. As it does not swallow the touch, a drag that begins on
    // it can still move the list.
    m_fight.setTapDistance(kTapInList);
    m_fight.setSwallows(false);
    m_fight.onTap([this] { onFight(); });
}

void kxForceLevelItem::refresh(const ForceLevel& level) {
    // Keeps a pointer to the caller's record, which therefore has to outlive the row or the next
    // refresh.
    m_record = &level;
    setTag(level.id);
    auto [fight, passed, sweep] = kForceHandler.getForceCanFightSweep(level.id);
    bool full = passed ? kxForceLevelTable.isBigLevel(level.id) : fight;
    m_open.setVisible(full);
    m_closed.setVisible(!full);
    // Both faces have their own lbName and spriteTag, so these are looked up under the chosen
    // face. The kx:: is needed because the panel's own get would hide the free function. The size
    // taken here is what refreshLevels adds up.
    Node& face = full ? m_open : m_closed;
    setSize(face.size());
    kx::get<Label>(face, "lbName").setText(levelLabel(level.id) + level.name);
    setPicture(kx::get<Sprite>(face, "spriteTag"), kxForceLevelTable.getRecordTagPath(level.id));
    if (!full) {
        get("passed").setVisible(passed);
        get("locked").setVisible(!passed);
        get("line").setGrey(!passed);
        return;
    }
    get("next").setVisible(!passed);
    fillAwards(get("awards"), level.awardList, {.name = false});
    showLevelStars(get<StarRow>("spriteStars"), level.id);
    get("threeStars").setVisible(sweep);
    get("doubleDrop").setVisible(kOperateHandler.isOperateDoubleDrop(EFuncType::Force));
    // A level that is passed but cannot be swept yet keeps the title for a fight, with the quiet
    // look of a passed one.
    m_fight.setTitle(sweep ? "扫荡" : "挑战");
    setLook(m_fight, passed ? ButtonLook::Quiet : ButtonLook::Red);
    m_fight.setGrey(!kForceHandler.isForceUnLock(level.fid));
}

void kxForceLevelItem::onFight() {
    int chapter = m_record->fid;
    std::string needs = fillText("玩家%d级解锁", kxForceTable.getRoleLevel(chapter));
    // Repeats the check behind the grey button and tells the player which level the chapter needs.
    if (refuse(!kForceHandler.isForceUnLock(chapter), needs)) return;
    if (m_record->symbol) showLevelWnd(*m_record);
    else fightStory(m_record->id);
}

// ---- The chapter ----

kxForceLevelWnd::kxForceLevelWnd() {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
    get<Button>("btnTouch").onTap([this] { onHero(); });
    registerEvent(*this, Event_Update_Force, [this] {
        refreshLevels();
        // m_next holds the level of the last scroll, so an update that leaves the next level as it
        // was does not move the list.
        if (m_next != kForceHandler.getCurForceLevelId()) showNext();
    });
}

void kxForceLevelWnd::refresh(int chapter) {
    m_forceId = chapter;
    if (const Force* row = kxForceTable.getRecord(chapter)) refreshHero(*row);
    refreshLevels();
    showNext();
}

void kxForceLevelWnd::refreshHero(const Force& chapter) {
    constexpr int kKingdomScenes = 8000;  // plus a kingdom's number gives its scene
    if (const Hero* hero = kxHeroTable.getRecord(chapter.showAvatar)) {
        int scene = kKingdomScenes + static_cast<int>(hero->country);
        // A kingdom with the number 2 gives scene 8002. The backdrop is rebuilt on a change only,
        // and as m_scene starts at 0, the first hero found builds one.
        if (std::exchange(m_scene, scene) != scene) {
            get("nodeScene").removeChildren();
            get("nodeScene").emplace<Backdrop>(scene);
        }
    }
    // Carried over the change of avatar, so that each hero is shown at the layout's scale.
    Point scale = m_hero.scale();
    m_hero.refreshAvatarIdle(chapter.showAvatar);
    m_hero.setScale(scale);
    m_hero.setAnimation("idle", true);
    // Counts from the layout position saved at construction; counting from the present one would
    // add up the shifts of successive chapters.
    m_hero.setPosition(m_heroPlace + Point(chapter.addPosX, 0));
    std::string caption = kxHeroTable.getAvatarDescPath(chapter.showAvatar);
    if (caption.empty()) caption = str("image/icon/herodesc/", chapter.showAvatar, ".png");  // only the name
    get<Sprite>("spriteDesc").setTexture(picture(caption));
    get<Label>("lbName").setText(chapter.name);
}

void kxForceLevelWnd::refreshLevels() {
    // Rows are reused: surplus ones go from the end, missing ones are appended, and then each is
    // refilled.
    auto levels = kxForceLevelTable.getRecordsByFid(m_forceId);
    int count = static_cast<int>(levels.size());
    while (m_list.count() > count) m_list.removeAt(m_list.count() - 1);
    while (m_list.count() < count) m_list.add(make<kxForceLevelItem>());
    double height = 0;
    for (int i = 0; i < count; ++i) {
        // The refresh sets the row's size, so the height can be added only after it. The total
        // must be known before the frame is fitted and the rows are laid out.
        static_cast<kxForceLevelItem*>(m_list.at(i))->refresh(levels[i]);
        height += m_list.at(i)->size().height;
    }
    m_frame.fit(height);
    m_list.layout();
    m_stars.refresh(m_forceId);
}

// Scrolls the next level to the top if it might be out of sight.
void kxForceLevelWnd::showNext() {
    m_next = kForceHandler.getCurForceLevelId();
    m_list.showStart();
    int count = m_list.count(), focus = std::min(numberOfLevel(m_next), count);
    // Stays at the start for another chapter, for a list of up to four rows and for the first
    // three levels. Otherwise the row's top edge is brought to the list's top: in a list 500 high,
    // a row at y 100 with height 80 needs an offset of 320, as 180 + 320 = 500.
    if (m_forceId != chapterOfLevel(m_next) || count <= 4 || focus <= 3) return;
    Rect row = m_list.at(focus - 1)->box();
    m_list.setOffset({0, m_list.size().height - row.y - row.height});
}

void kxForceLevelWnd::onHero() {
    m_hero.playAnimationOnce("show", "idle");
    g_Audio.playSound(kxHeroAvatarTable.getAvatarSoundPath(m_hero.getAvatarId(), EAvatarSoundType::Click));
}

}  // namespace kx
