/*
 * Fills the story tab: a list of chapters on one side and the details of the selected one on the
 * other. Both parts are drawn from m_selected, so a selection sets it first and then refreshes
 * them. Opening the tab selects a chapter anew and sends the figure there, while an update of the
 * story data only redraws and keeps the player's selection.
 */
#include "gamelogic/story/story_tab.h"

#include "gamecore/event.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/story/force_wnd.h"
#include "gamelogic/story/map/force_map.h"
#include "gamelogic/story/openers.h"
#include "platform/draw/pictures.h"

namespace kx {

kxForceStoryItem::kxForceStoryItem() : Panel("layout/story/tb_force_story") {
    btnTouch.setTapDistance(kTapInList);
    // The row's button lets touches through, so that a drag that begins on a row can still scroll
    // the list.
    btnTouch.setSwallows(false);
}

void kxForceStoryItem::refresh(const Force& chapter, bool selected) {
    btnTouch.setTitle(str(chapter.id, '.', chapter.name));
    btnTouch.setSelected(selected);
    bool reached = chapter.id <= kForceHandler.getCurForceId();
    // A chapter can be reached but not yet unlocked; it then has no lock picture, but its title is
    // dimmed. The selected title is at full strength in either case.
    btnTouch.title().setOpacity((reached && kForceHandler.isForceUnLock(chapter.id)) || selected ? 255 : 150);
    get("spriteLocks").setVisible(!reached);
    get("spritePass").setVisible(kForceHandler.isForcePass(chapter.id));
    get("spritePerfect").setVisible(kForceHandler.isForcePerfect(chapter.id));
    setDot(btnTouch, kForceHandler.hasForceAwardNotify(chapter.id));
}

kxForceStoryWnd_Story::kxForceStoryWnd_Story(kxForceWnd& wnd)
    : ForceTab("layout/story/force_story", wnd), m_list(get("layerContent"), {.scrollFrom = 8}) {
    get<Button>("btnMain").onTap([this] { m_wnd.doSelectTab(EForceTab::Main); });
    // The buttons read m_selected when they are tapped, so they need no new handler after a
    // selection.
    get<Button>("btnAward").onTap([this] { showForceAwardWnd(m_selected); });
    get<Button>("btnEnter").onTap([this] { showForceLevelWnd(m_selected); });
    registerEvent(*this, Event_Update_Force, [this] {
        refreshSelectItem();
        refreshDetail();
    });
}

void kxForceStoryWnd_Story::refresh() {
    int chapter = kForceHandler.getCurForceId();
    // If the current chapter is still locked, the one before it is selected: with chapter 5
    // reached but locked, that is 4.
    select(kForceHandler.isForceUnLock(chapter) ? chapter : chapter - 1);
    m_list.show(m_selected);  // the next chapter is the last row in sight
}

// The player can enter the chapter also where the figure cannot go.
void kxForceStoryWnd_Story::select(int chapter) {
    // This must come first, as both refreshes below read it.
    m_selected = chapter;
    m_wnd.forceMap.heroAvatar.moveToPoint(kxForceTable.getMapRecord(chapter), {},
                                          kxForceMapAvatar::Arrival::WithEffect);
    refreshSelectItem();
    refreshDetail();
}

void kxForceStoryWnd_Story::refreshSelectItem() {
    std::vector<const Force*> shown;
    for (const Force& chapter : kxForceTable)
        if (chapter.id <= kForceHandler.getCurForceId() + 1) shown.push_back(&chapter);
    constexpr double kRow = 70;
    // The frame follows the number of rows: three rows need a height of 210.
    m_frame.fit(kRow * static_cast<double>(shown.size()));
    m_list.fill(shown, [this](kxForceStoryItem& row, const Force* chapter) {
        row.refresh(*chapter, chapter->id == m_selected);
        // The captured pointer leads into the chapter table and not into the local list, so it
        // stays valid after this method returns.
        row.btnTouch.onTap([this, chapter] {
            if (chapter->id <= kForceHandler.getCurForceId()) select(chapter->id);
        });
    });
}

void kxForceStoryWnd_Story::refreshDetail() {
    const Force* chapter = kxForceTable.getRecord(m_selected);
    // For an unknown chapter the details shown before stay as they are.
    if (!chapter) return;
    get<Label>("lbName").setText(chapter->name);
    get<Label>("lbDesc").setText(chapter->desc);
    setPicture(get<Sprite>("spriteChapter"), chapter->head());
    int stars = kForceHandler.getStarsByForceId(chapter->id), all = kxForceTable.getAllStars(chapter->id);
    get<Label>("lbProgress").setText(str(stars, '/', all));
    // A chapter without stars gets an empty bar instead of a division by zero.
    get<Bar>("spriteProgress").setPercent(all > 0 ? percentOf(stars, all, 99.9) : 0);

    // The opened box needs both all the stars and no award left to claim. With 30 of 30 stars and
    // one award waiting, the closed box stays and carries the dot.
    bool waits = kForceHandler.hasForceAwardNotify(chapter->id), done = !waits && stars >= all;
    auto& box = get<Button>("btnAward");
    box.setPicture(ButtonState::Normal,
                   picture(done ? "image/force/force_mainbox1.png" : "image/force/force_mainbox.png"));
    setDot(box, waits);
}

}  // namespace kx
