/*
 * Lists the first chapters in table order whose first-pass award is still open, and lets a row
 * claim its own. The window picks the chapters; the rows draw them and send the claim. A row does
 * not remove itself after a claim: Event_Update_Idle runs refresh() again, and a chapter whose
 * state has become END then drops out.
 */
#include "gamecore/event.h"
#include "gamecore/tables/idle.h"
#include "gamelogic/idle/openers.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_idle.h"
#include "platform/sprite.h"

namespace kx {

// A row with a chapter and its first-pass award.
class kxFirstAwardItem : public Panel {
public:
    kxFirstAwardItem() : Panel("layout/idle/tb_first_award") {
        // m_chapter is read at the tap, so a row refreshed for another chapter claims that
        // chapter's award.
        m_claim.onClaim([this] { send(GS_Idle_PassChapterAward_Req{.ChapterId = m_chapter}); });
    }
    void refresh(const IdleChapter& chapter) {
        m_chapter = chapter.id;
        get<Label>("lbDesc").setText(str("第", chapter.id, "章-", chapter.name));
        setPicture(get<Sprite>("view"), str("image/idle/list/", chapter.icon));
        fillAwards(get("awards"), chapter.awardList, {.name = false});
        // The window leaves out END, so whatever is not YES here is shown as not yet passed.
        bool passed = kIdleHandler.getFirstAwardState(chapter.id) == ECommonState::YES;
        m_claim.refresh(passed ? Claim::Claimable : Claim::Locked, "未通关");
    }

private:
    ClaimButton& m_claim = get<ClaimButton>("btnGet");
    int m_chapter = 0;
};

// The lowest chapters whose first-pass award has not been claimed.
class kxFirstAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/idle/first_award", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxFirstAwardWnd() {
        registerEvent(*this, Event_Update_Idle, [this] { refresh(); });
    }
    void refresh() {
        get<Label>("lbPassed").setText(str("当前已通过 第", kIdleHandler.passedChapters(), "章"));
        std::vector<const IdleChapter*> unclaimed;
        // The table order decides which chapters make the list; later ones move up as earlier ones
        // reach END.
        for (const IdleChapter& chapter : kxIdleChapterTable)
            if (unclaimed.size() < kRows && kIdleHandler.getFirstAwardState(chapter.id) != ECommonState::END)
                unclaimed.push_back(&chapter);
        m_rows.fill(unclaimed, [](kxFirstAwardItem& row, const IdleChapter* chapter) { row.refresh(*chapter); });
    }

private:
    static constexpr std::size_t kRows = 10;
    Grid<kxFirstAwardItem> m_rows{get("layerContent"), {.empty = &get("empty")}};
};

void showFirstAwardWnd() { open<kxFirstAwardWnd>(); }

}  // namespace kx
