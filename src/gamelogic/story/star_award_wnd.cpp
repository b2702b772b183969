/*
 * Shows the star awards of one chapter and sends the claims for them. The window puts one item
 * into each box place of its layout and passes the chapter on to all of them. A tap on a claim
 * button only sends a request; the items are filled again when Event_Update_Force arrives, for the
 * chapter that was shown last.
 */
#include "gamecore/event.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/story/openers.h"
#include "network/msg_story.h"
#include "platform/ui/layout.h"

namespace kx {

// One star award of a chapter: the stars that it needs and what it gives.
class kxForceAwardItem : public Panel {
public:
    // The box index counts from 1 and goes like that into the request and boxState(). The table's
    // lists count from 0, hence the "- 1" in refresh().
    explicit kxForceAwardItem(int boxIndex) : Panel("layout/story/tb_force_award"), m_boxIndex(boxIndex) {
        m_claim.onClaim([this] { send(GS_Force_LevelAward_Req{.ForceId = m_forceId, .Index = m_boxIndex}); });
    }
    void refresh(int chapter);

private:
    int m_boxIndex, m_forceId = 0;
    ClaimButton& m_claim = get<ClaimButton>("btnGet");
};

void kxForceAwardItem::refresh(int chapter) {
    static const Force kNone;
    m_forceId = chapter;
    const Force* found = kxForceTable.getRecord(chapter);
    // A chapter that is not in the table is shown through a default row, which is static because
    // the reference needs an object to bind to.
    const Force& row = found ? *found : kNone;
    int stars = kForceHandler.getStarsByForceId(chapter), need = row.levelNum[m_boxIndex - 1];
    fillAwards(get("awards"), row.awardList[m_boxIndex - 1], {.name = false});
    auto& label = get<Label>("lbStars");
    label.setText(str(stars, '/', need));
    // If the layout does not define the colour, the default Color is used.
    label.setTint(layoutColor(stars >= need ? "good" : "body").value_or(Color{}));
    bool claimed = boxState(kForceHandler.getForceAwardByLevelId(chapter), m_boxIndex) == ECommonState::END;
    m_claim.refresh(claimOf(stars >= need, claimed));
}

// The three star awards of a chapter.
class kxForceAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/story/force_award",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndForceAward"};
    kxForceAwardWnd() {
        // The places are numbered in the order in which getAll() returns them: the list is still
        // empty for the first, which gets 1, and the second gets 2.
        for (Node* place : getAll("box"))
            m_items.push_back(&place->emplace<kxForceAwardItem>(static_cast<int>(m_items.size()) + 1));
        registerEvent(*this, Event_Update_Force, [this] { refresh(m_forceId); });
    }
    void refresh(int chapter) {
        m_forceId = chapter;
        for (kxForceAwardItem* item : m_items) item->refresh(chapter);
    }

private:
    int m_forceId = -1;
    std::vector<kxForceAwardItem*> m_items;
};

void showForceAwardWnd(int chapter) { open<kxForceAwardWnd>(chapter); }

}  // namespace kx
