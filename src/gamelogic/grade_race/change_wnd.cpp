#include "gamelogic/grade_race/grade_parts.h"
#include "gamelogic/grade_race/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// Announces a promotion or a demotion. The race's window beneath shows the new grade only when this one has closed.
class kxGradeChangeWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/grade_race/grade_change",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndGradeChange"};

    kxGradeChangeWnd() {
        get<Button>("btnTouch").onTap([this] {
            hide();
            kGradeHandler.applyConfirmed();
        });
    }

    void refresh(const GradeUpgradeInfo& change) {
        auto [before, after] = change.GradeChange;
        bool down = before > after;
        get("nodeUp").setVisible(!down);
        get("nodeDown").setVisible(down);
        get("spriteArrow").setGrey(down);
        get<Label>("lbDesc").setText(down ? "由于您当前积分低于当前段位积分，您不幸掉段"
                                          : "您凭借出色的本领一路过关斩将，成功晋级");
        bindGrade(get("nodeBefore"), before);
        bindGrade(get("nodeAfter"), after);
    }
};

// The larger variant, for a change into or out of the last grade of a tier.
struct kxGradeChangeBigWnd : kxGradeChangeWnd {
    static constexpr WndDesc desc{.layout = "layout/grade_race/grade_changebig",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndGradeChangeBig"};
};

}  // namespace

void showGradeChangeWnd(const GradeUpgradeInfo& change) { open<kxGradeChangeWnd>(change); }
void showGradeChangeBigWnd(const GradeUpgradeInfo& change) { open<kxGradeChangeBigWnd>(change); }

}  // namespace kx
