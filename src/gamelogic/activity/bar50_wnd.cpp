/*
 * Shows one box per chapter award and lets the player claim those whose chapter is passed. Each
 * box is drawn from the award table together with the player's claims and progress, and a tap goes
 * through onAward, which either explains a refusal or sends the request. The boxes are redrawn on
 * opening and whenever Event_Activity_Ack arrives, so nothing is marked as taken before the data
 * says so.
 */
#include "gamebase/fill_text.h"
#include "gamecore/audio.h"
#include "gamecore/player/activity.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/activity.h"
#include "gamecore/tables/force.h"
#include "gamelogic/activity/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/animated_wnd.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_activity.h"

namespace kx {
namespace {

void onAward(int chapter) {
    // The first refusal that applies ends the check, so the player sees a single message. An award
    // already taken is reported before the chapter is looked at.
    if (refuse(kActivityHandler.isBar50Getted(chapter), "奖励已领取") ||
        refuse(!kForceHandler.isForcePass(chapter), fillText("通关%d章可领取", chapter)))
        return;
    send(GS_Activity_ForceAward_Req{.ForceId = chapter});
}

void refreshBox(Node& box, const ForceAward& row) {
    // A box is in one of three states: taken, claimable, or still locked, when neither flag is set
    // and the hint shows.
    bool taken = kActivityHandler.isBar50Getted(row.fid), claimable = !taken && kForceHandler.isForcePass(row.fid);
    if (!row.awardList.empty()) {
        // The box has room for one award, so only the first of the row is pictured.
        const Award& award = row.awardList[0];
        get<kxItem>(box, "spriteAward").refreshAward(award, {.name = false, .number = false});
        get<Label>(box, "lbText").setText(str(view(award).name.text, 'x', award.Count));
    }
    get<Label>(box, "lbPass").setText(fillText("第%d章", row.fid));
    get(box, "spriteAward").setGrey(taken);
    get(box, "taken").setVisible(taken);
    get(box, "lbHint").setVisible(!taken && !claimable);
    for (auto name : {"nodeEffect", "spriteText", "claimable"}) get(box, name).setVisible(claimable);
    // The button stays active in all three states, so that a tap on a locked box can say what is
    // required. The row belongs to the table, which lets the lambda hold a reference.
    get<Button>(box, "btnAward").onTap([&row] { onAward(row.fid); });
}

// The window that offers an award for clearing each of the first chapters.
class kxBar50Wnd : public AnimatedWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/activity/bar50", .kind = EWinType::Pop_OnlyDark, .name = "wndBar50"};
    kxBar50Wnd() : AnimatedWnd("animation/huodong/50lianchou_xunyou1/50lianchou_xunyou1") {
        registerEvent(*this, Event_Activity_Ack, [this] { refreshBoxes(); });
    }

    void refresh() {
        constexpr double kEntrance = 0.5;
        g_Audio.playSound(AudioDefine::UI_NEWHERO);
        refreshBoxes();
        auto story = gameData<ForceInfo>();
        int level = story ? story->LevelId : 0;
        get<Label>("lbCurLevel").setText(str(chapterOfLevel(level), '-', numberOfLevel(level)));
        // The contents stay hidden for the first half second, while the window's animation plays,
        // and then appear.
        m_layer.setVisible(false);
        play(m_layer, steps().wait(kEntrance).show());
    }

private:
    void refreshBoxes() {
        // Boxes are matched to rows by their order in the layout, counting from 1. A box without a
        // row is left as the layout made it.
        int position = 0;
        for (Node* box : getAll("box"))
            if (const ForceAward* row = kxForceAwardTable.getRecord(++position)) refreshBox(*box, *row);
    }
};

}  // namespace

void showBar50Wnd() { open<kxBar50Wnd>(); }

}  // namespace kx
