/*
 * Runs two pop-ups about one member of the guild. The first copies the member it is opened with,
 * draws the figures, office and buttons from that copy and sends the friend, challenge and kick
 * requests. Its manage button hides it and hands the same copy to the second, which sends an
 * appointment to an office. The line-up comes separately: a refresh empties the hero slots, and
 * Event_LegionMemberFormationAck fills them from LegionMemberHeroes.
 */
#include "gamecore/player/server_time.h"
#include "gamelogic/legion/common.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/person_row.h"
#include "network/msg_friends.h"

namespace kx {
namespace {

// Shows another member and that member's line-up. The player's office decides which buttons appear.
class kxLegionMemInfoWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc = legionPopUp("layout/legion/legionmeminfo", "wndLegionMemInfo", OnNewData::Close);

    kxLegionMemInfoWnd() {
        get<Button>("btnKick").onTap([this] { onKick(); });
        get<Button>("btnManage").onTap([this] {
            hide();
            showLegionManage(m_member);
        });
        m_friend.onTap([this] {
            // The button stays disabled until the next refresh, so repeated taps send a single
            // request.
            m_friend.setEnabled(false);
            send(GS_Friends_Apply_Req{.PlayerId = id()});
        });
        get<Button>("btnChallenge").onTap([this] {
            send(GS_Friends_FightPreview_Req{.PlayerId = id()});
            hide();
        });
        registerEvent(*this, Event_LegionMemberFormationAck,
                      [this] { showLineUp(*gameDataOrEmpty<LegionMemberHeroes>()); });
        hideWithoutLegion(*this);
    }

    void refresh(const LegionMember& member) {
        // Copied, because the tap handlers need the member long after the caller's reference may
        // have gone.
        m_member = member;
        m_friend.setEnabled(true);
        askTipPlayer(id(), member.RoleBaseInfo.ServerId, EFormationTip::Legion);
        bindPlayer(*this, member.RoleBaseInfo);
        get<Label>("lbFight").setText(str("战力：", member.RoleBaseInfo.FV));
        get<Label>("lbActive").setText(str("军团贡献：", member.Active));
        setLegionOffice(*this, id());
        if (member.RoleStateInfo) showLastLogin(get<Label>("lbLogin"), *member.RoleStateInfo);
        get("btnManage").setVisible(kLegionHandler.getSelfOffice() == ELegionOfficial::Leader);
        get("btnKick").setVisible(kLegionHandler.isOfficer());
        arrange(get("buttons"));
        // Empties the slots, so that the heroes of the member shown before don't linger until the
        // event brings new ones.
        showLineUp({});
    }

private:
    std::int64_t id() const { return m_member.RoleBaseInfo.RoleId; }

    // Fills the slots in order and hides the rest: with 3 heroes and 6 slots, slots 0 to 2 show
    // and 3 to 5 are hidden. Heroes beyond the last slot are left out.
    void showLineUp(std::span<const HeroBaseInfo> heroes) {
        auto slots = getAll<kxItem>("hero");
        for (std::size_t i = 0; i < slots.size(); ++i) {
            if (i < heroes.size()) slots[i]->refresh(view(heroes[i]));
            slots[i]->setVisible(i < heroes.size());
        }
        arrange(get("heroes"));
    }

    void onKick() {
        int kicked = gameDataOrEmpty<LegionDetail>()->LegionSetInfo.KickCount;
        if (refuse(kicked >= kLegionBaseTable->dailyKickLimit, "踢出成员已达上限")) return;
        // Takes the id by value when the question is put, so the kick concerns the member named in
        // it even if m_member changes before the answer.
        ask(*this, fillText("确定要把【%s】踢出军团吗?", m_member.RoleBaseInfo.RoleName), [this, id = id()] {
            hide();
            send(GS_Legion_Kick_Req{.PlayerId = id});
        });
    }

    Button& m_friend = get<Button>("btnFriend");
    LegionMember m_member;
};

// Lets the leader appoint a member to an office.
class kxLegionManageWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc = legionPopUp("layout/legion/legion_manage", "wndLegionManage", OnNewData::Close);

    kxLegionManageWnd() {
        constexpr std::pair<std::string_view, ELegionOfficial> kOffices[] = {{"btnMember", ELegionOfficial::Member},
                                                                             {"btnAdviser", ELegionOfficial::Adviser},
                                                                             {"btnLeader", ELegionOfficial::Leader}};
        for (auto [name, office] : kOffices) get<Button>(name).onTap([this, office] { onLegionOfficial(office); });
        hideWithoutLegion(*this);
    }

    void refresh(const LegionMember& member) {
        m_member = member.RoleBaseInfo;
        bindPlayer(*this, m_member);
        setLegionOffice(*this, m_member.RoleId);
    }

private:
    void onLegionOfficial(ELegionOfficial office) {
        // LeaderChangeCD is a point in server time: at 1000 against a server time of 940, 60 are
        // left. Only the appointment of a leader has to wait for it.
        double left = gameDataOrEmpty<LegionDetail>()->LegionSetInfo.LeaderChangeCD - kTimeHandler.getServerTime();
        if (refuse(office == ELegionOfficial::Leader && left > 0,
                   "军团长更换CD冷却中：" + kxUtil::SprintfHHMMSSNo24(left)))
            return;
        send(GS_Legion_OfficialSet_Req{.PlayerId = m_member.RoleId, .Official = office});
        hide();
    }

    RoleBaseInfo m_member;
};

}  // namespace

void showLegionMemInfo(const LegionMember& member) { open<kxLegionMemInfoWnd>(member); }
void showLegionManage(const LegionMember& member) { open<kxLegionManageWnd>(member); }

}  // namespace kx
