/*
 * Fills the rows of the friends window and connects their buttons to requests. The constructors
 * attach the tap handlers once, and refresh then puts a person into the row through setPlayer.
 * Handlers ask the row for its player at the moment of the tap, so a row can be refilled without
 * attaching them again.
 */
#include "gamelogic/friends/friend_rows.h"

#include "gamebase/text_util.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/friends/openers.h"
#include "gamelogic/shared/openers.h"
#include "network/msg_friends.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

namespace kx {

template<class Request> static void sendsForPlayer(PersonRow& row, std::string_view button) {
    row.get<Button>(button).onTap([&row] { send(Request{.PlayerId = row.player().RoleId}); });
}

static void opensCardAs(PersonRow& row, EFormationTip variant) {
    row.onTap([&row, variant] { askTipPlayer(row.player().RoleId, row.player().ServerId, variant); });
}

// done picks the wording and the check mark, possible decides whether the button works. A
// collected gift has done true and possible false, so it reads "已领取" with a grey check.
static void showGift(Button& button, Sprite& marker, std::string_view icon, std::string_view verb, bool done,
                     bool possible) {
    button.setEnabled(possible);
    button.setTitle(str(done ? "已" : "", verb));
    setPicture(marker, done ? "frames/check" : icon);
    marker.setGrey(!possible);
}

kxFriendItem::kxFriendItem() : PersonRow("layout/friends/tb_friend") {
    opensCardAs(*this, EFormationTip::Friend);
    sendsForPlayer<GS_Friends_ActionGain_Req>(*this, "btnMe");
    sendsForPlayer<GS_Friends_ActionGive_Req>(*this, "btnHim");
}

void kxFriendItem::refresh(const FriendsDetail& detail) {
    setPlayer(detail.RoleBaseInfo);
    showLastLogin(get<Label>("lbLogin"), detail.RoleStateInfo);
    auto& collect = get<Button>("btnMe");
    // With None there is nothing to collect and the button is hidden. Waiting makes it usable, and
    // Collected leaves it visible but disabled.
    collect.setVisible(detail.ActionMe != FriendGift::None);
    showGift(collect, get<Sprite>("sp_actionMe"), "icons/peach", "领取", detail.ActionMe == FriendGift::Collected,
             detail.ActionMe == FriendGift::Waiting);
    bool given = detail.ActionHim != ECommonState::NO;
    showGift(get<Button>("btnHim"), get<Sprite>("sp_actionHim"), "icons/gifts", "赠送", given, !given);
}

kxFriendRecommendItem::kxFriendRecommendItem() : PersonRow("layout/friends/tb_friendtuijian_item") {
    opensCardAs(*this, EFormationTip::Stranger);
    auto& add = get<Button>("btnAdd");
    add.onTap([this, &add] { applyAsFriend(add, player().RoleId); });
}

void kxFriendRecommendItem::refresh(const FriendCandidate& candidate) {
    setPlayer(candidate.RoleBaseInfo);
    showLastLogin(get<Label>("lbLogin"), candidate.RoleStateInfo);
    // This must follow setPlayer, because player() would otherwise still be the row's previous
    // person.
    get<Button>("btnAdd").setEnabled(!kFriendHandler.bInAddFriendsList(player().RoleId));
}

kxFriendApplyItem::kxFriendApplyItem() : PersonRow("layout/friends/tb_friendreq_item") {
    opensCardAs(*this, EFormationTip::Friend);
    sendsForPlayer<GS_Friends_ApplyPass_Req>(*this, "btnAgree");
    sendsForPlayer<GS_Friends_ApplyRefuse_Req>(*this, "btnRefuse");
}

void kxFriendApplyItem::refresh(const FriendApplication& application) {
    setPlayer(application.RoleBaseInfo);
    // An application time ahead of the server time counts as zero: 100 - 103 gives -3, which
    // becomes 0.
    setValue(kxUtil::getPassTimeShort(std::max(kTimeHandler.getServerTime() - application.ApplyTm, 0.0)));
}

void kxFriendShieldItem::refresh(const BlockRecord& record) {
    // A block record has no RoleBaseInfo, so the person is put together from its separate fields.
    setPlayer({.RoleId = record.roleId, .RoleName = record.name, .Level = record.level, .HeadId = record.headId});
}

}  // namespace kx
