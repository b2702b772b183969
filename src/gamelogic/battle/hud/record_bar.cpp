/*
 * Shows both players and their teams' total HP in a PvP fight. `refresh` decides whether the bar
 * appears and fills it in; `update` then lets the HP bars follow the battle.
 */
#include "gamecore/combat/battle.h"
#include "gamelogic/battle/hud/hud_part.h"
#include "gamelogic/battle/hud/sliding_bar.h"
#include "gamelogic/shared/faces.h"

namespace kx {
namespace {

// The bar above the field of a fight between players: both of them, and their teams' total HP.
class RecordBar : public HudPart {
public:
    explicit RecordBar(Node& wnd) : m_root(get(wnd, "layerRecord")) {}

    void refresh(const Battle& battle) override {
        // An opponent without a name also keeps the bar hidden, and `update` then skips its work.
        m_root.setVisible(battle.mode.pvp && !battle.right.role().RoleName.empty());
        if (!m_root.visible()) return;
        bindPlayer(m_own, battle.left.role());
        bindPlayer(m_enemy, battle.right.role());
        // Jumps, so that a new battle does not start with the bars sliding from the values of the
        // last one.
        m_ownHp.jumpTo(battle.left.getCurrHpPercent());
        m_enemyHp.jumpTo(battle.right.getCurrHpPercent());
    }

    void update(const Battle& battle) override {
        if (!m_root.visible()) return;
        m_ownHp.show(battle.left.getCurrHpPercent());
        m_enemyHp.show(battle.right.getCurrHpPercent());
    }

private:
    Node& m_root;
    Node &m_own = get(m_root, "own"), &m_enemy = get(m_root, "enemy");
    SlidingBar m_ownHp{get<Bar>(m_own, "hp")}, m_enemyHp{get<Bar>(m_enemy, "hp")};
};

}  // namespace

std::unique_ptr<HudPart> recordBar(Node& wnd) { return std::make_unique<RecordBar>(wnd); }

}  // namespace kx
