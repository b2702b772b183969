#pragma once
#include "gamecore/player/role_info.h"
#include "gamelogic/shared/panel.h"

namespace kx {

class Label;

void showLastLogin(Label&, const RoleStateInfo&);  // "在线" in green, or how long ago it was

// Opens another player's card, in the friend or the stranger variant. The player's own id only shows a toast.
void showPlayerCard(const RoleBaseInfo&);

// A player in a list: rankings, records, members, friends. Its layout is put together from the parts `person-row`,
// `place` and `person` of the styles; whatever else a list shows, its own row adds:
//
//     <person-row w="962" h="92"><place x="14"/><person x="108"/><text name="value" right="40"/></person-row>
//
//     struct BossRankRow : PersonRow {
//         BossRankRow() : PersonRow("layout/world_boss/tb_rank") {}
//
// Each operation fills the controls that the layout has and skips the others.
class PersonRow : public Panel {
public:
    explicit PersonRow(std::string_view layout);

    // Fills the controls of `bindPlayer`, and highlights the own row. A player without id and name leaves the
    // place empty, and shows "nobody".
    void setPlayer(const RoleBaseInfo&);
    void setSelf();
    void setRank(int rank);           // medals for the first three; below 1: "unranked"
    void setValue(std::string text);  // "value"

    void opensCard();  // a tap on the row, or on its button "look", shows the player's card
    void onTap(std::function<void()>);
    const RoleBaseInfo& player() const { return m_player; }

private:
    void showIf(std::string_view name, bool shown);

    RoleBaseInfo m_player;
};

}  // namespace kx
