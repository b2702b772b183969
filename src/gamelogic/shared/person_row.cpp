/*
 * Fills the rows that show a player in a list, and opens that player's card on a tap. `setPlayer`
 * stores the player and switches the optional parts, while `setRank` and `setValue` fill in what
 * the list itself knows. `opensCard` builds on `onTap`, whose handler first searches the row's
 * node tree for a button under the finger. The stored player is read at the time of the tap, so a
 * row can be filled again without new handlers.
 */
#include "gamelogic/shared/person_row.h"

#include "gamebase/text_util.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/openers.h"
#include "platform/sprite.h"
#include "platform/ui/layout.h"

namespace kx {

static constexpr std::string_view kMedals[] = {"image/common/1st.png", "image/common/2nd.png", "image/common/3rd.png"};

void showLastLogin(Label& label, const RoleStateInfo& state) {
    bool online = state.State == ERoleState::Online;
    TextStyle style = label.style();
    // If the layout knows no such colour, the label keeps the one it has.
    style.color = layoutColor(online ? "good" : "label").value_or(style.color);
    label.setStyle(style);
    // A login time slightly ahead of the server's clock would give a negative span, so it counts
    // as 0.
    label.setText(online ? "在线"
                         : kxUtil::getPassTimeShort(std::max(kTimeHandler.getServerTime() - state.LoginTm, 0.0)));
}

void showPlayerCard(const RoleBaseInfo& player) {
    if (!player.RoleId) return;
    if (player.RoleId == g_Self.getPlayerId()) return g_Self.tipTouchSelf();
    bool isFriend = kFriendHandler.isFriendByRoleId(player.RoleId);
    askTipPlayer(player.RoleId, player.ServerId, isFriend ? EFormationTip::Friend : EFormationTip::Stranger);
}

// Searches the tree depth first. A hidden node ends the search for its whole subtree, and `except`
// is left out because the row's own touch area lies in the same tree and would match every tap.
static bool isOnButton(const Node& node, Point finger, const Button& except) {
    if (!node.visible() || &node == &except) return false;
    if (auto* button = dynamic_cast<const Button*>(&node); button && button->touch() && button->reaches(finger))
        return true;
    return std::ranges::any_of(node.children(),
                               [&](const Ref<Node>& child) { return isOnButton(*child, finger, except); });
}

PersonRow::PersonRow(std::string_view layout) : Panel(layout) {}

void PersonRow::setPlayer(const RoleBaseInfo& player) {
    m_player = player;
    // A name alone is enough to count as a player. `own` also requires `there`, so an empty place
    // is not highlighted even if the own id is still 0.
    bool there = player.RoleId || !player.RoleName.empty(), own = there && player.RoleId == g_Self.getPlayerId();
    if (there) bindPlayer(*this, player);
    showIf("person", there);
    showIf("nobody", !there);
    showIf("look", there && !own);
    showIf("vipMark", player.VipLevel > 0);
    showIf("ground", !own);
    showIf("ownGround", own);
}

// Without stored role data the row gets a default player, and so shows "nobody".
void PersonRow::setSelf() {
    auto self = gameData<RoleBaseInfo>();
    setPlayer(self ? *self : RoleBaseInfo());
}

// Rank 2 shows the picture `kMedals[1]`, rank 4 the number, and rank 0 "unranked".
void PersonRow::setRank(int rank) {
    bool medal = rank >= 1 && rank <= std::ssize(kMedals);
    showIf("medal", medal);
    showIf("rank", rank >= 1 && !medal);
    showIf("unranked", rank < 1);
    if (medal) setPicture(get<Sprite>("medal"), kMedals[rank - 1]);
    else get<Label>("rank").setText(str(rank));
}

void PersonRow::setValue(std::string text) { get<Label>("value").setText(std::move(text)); }

void PersonRow::opensCard() {
    auto show = [this] { showPlayerCard(m_player); };
    onTap(show);
    // The button needs its own handler, because the row's handler ignores taps that land on it.
    if (auto* look = dynamic_cast<Button*>(find("look"))) look->onTap(show);
}

void PersonRow::onTap(std::function<void()> tapped) {
    auto& touch = get<Button>("touch");
    touch.setVisible(true);
    // Buttons in a list do not swallow touches, so the row must ignore taps on its own buttons.
    touch.on(ButtonEvent::ReleaseInside, [this, &touch, tapped = std::move(tapped)](Point finger) {
        if (!isOnButton(*this, finger, touch)) tapped();
    });
}

void PersonRow::showIf(std::string_view name, bool shown) {
    if (Node* part = find(name)) part->setVisible(shown);
}

}  // namespace kx
