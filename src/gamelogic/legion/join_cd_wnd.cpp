/*
 * One window with two uses: a countdown until the player may join a guild again, and a warning
 * before leaving one. The kind given to refresh sets m_counting, which selects the visible layer
 * and decides when the window closes by itself. The countdown compares a fixed end time with the
 * server's clock, so it does not drift if a tick comes late.
 */
#include "gamecore/player/server_time.h"
#include "gamelogic/legion/common.h"
#include "gamelogic/shared/each_second.h"

#include <cmath>

namespace kx {
namespace {

// Counts down the cooldown before the player may join a guild, and offers to clear it for diamonds. As a quit warning,
// it announces that cooldown and asks the player to confirm leaving.
class kxLegionJoinCdClearWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc =
        legionPopUp("layout/legion/legionjoincdclear", "wndLegionJoinCdClear", OnNewData::Close);

    kxLegionJoinCdClearWnd() {
        closeOutside();
        get<Button>("btnNo").onTap([this] { hide(); });
        get<Button>("btnYes").onTap([this] { hideAndSend(GS_Legion_Quit_Req{}); });
        get<Button>("btnClear").onTap([this] { hideAndSend(GS_Legion_ClearJoinCD_Req{}); });
        registerEvent(*this, Event_LegionDetailAck, [this] {
            // The countdown is left out, because it is shown to players without a guild and would
            // be closed by the next guild data.
            if (isShow() && !m_counting && !kLegionHandler.isJoinedLegion()) hide();
        });
        eachSecond(*this, [this] { refreshTime(); });
    }

    void refresh(double seconds, JoinCdKind kind) {
        m_counting = kind != JoinCdKind::QuitWarning;
        // Stored as a point in time: with server time 1000 and 90 seconds left, the end is 1090. A
        // quit warning passes 0 and does not use it.
        m_end = kTimeHandler.getServerTime() + seconds;
        get("layerCooldown").setVisible(m_counting);
        get("layerQuit").setVisible(!m_counting);
        get<Label>("title").setText(m_counting ? "加入冷却" : "退出军团");
        get<Label>("lbQuitHours").setText(fillText("退出后%d小时内无法加入军团", kLegionBaseTable->quitCDHour));
        get<Label>("lbPrice").setText(str(kLegionBaseTable->clearCDDiamond));
        get<Label>("lbLoss").setText(lossOf(gameDataOrEmpty<LegionDetail>()->LegionBaseInfo));
        refreshTime();
    }

private:
    static std::string lossOf(const LegionBaseInfo& guild) {
        // This case comes before the leader's: a sole member who leads has nobody to hand the
        // office to, and the guild is dissolved.
        if (guild.MemberCount <= 1) return "您是最后一名成员，退出后军团解散，名称与等级无法找回";
        bool leads = kLegionHandler.getSelfOffice() == ELegionOfficial::Leader;
        return leads ? "军团长之位将传给职位最高、最活跃的成员" : "";
    }
    void refreshTime() {
        // Rounding up keeps 00:00:01 on display while 0.4 seconds remain, so zero appears only
        // when the cooldown is over.
        double left = std::ceil(m_end - kTimeHandler.getServerTime());
        m_time.setText(kxUtil::SprintfHHMMSSNo24(std::max(left, 0.0)));
        // Without m_counting the quit warning would close at once, as its time is already up.
        if (m_counting && isShow() && left <= 0) hide();
    }
    void hideAndSend(const auto& request) {
        // Hidden before sending, so a second tap cannot send the request twice.
        hide();
        send(request);
    }

    Label& m_time = get<Label>("lbTime");
    double m_end = 0;  // server time
    bool m_counting = false;
};

}  // namespace

void showLegionJoinCdClearWnd(double secondsLeft, JoinCdKind kind) { open<kxLegionJoinCdClearWnd>(secondsLeft, kind); }

}  // namespace kx
