#include "gamecore/combat/battle.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/icons.h"
#include "gamelogic/battle/hud/hud_part.h"
#include "gamelogic/battle/hud/sliding_bar.h"
#include "gamelogic/shared/faces.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// The player who owns the side's current wave; null if the wave has no named player.
const BattleRole* playerOf(const kxCombatPlayer& side) {
    if (side.curSection < 1 || side.curSection > side.maxSection()) return nullptr;
    const auto& role = side.teamList[static_cast<std::size_t>(side.curSection) - 1].RoleBaseInfo;
    const BattleRole& player = role ? *role : side.role();
    return player.RoleName.empty() ? nullptr : &player;
}

// The bar above the field: both players and their teams' total HP. Enemies without a player are represented by their
// boss or their strongest unit. The boss HUD or the damage panel replaces the enemy's HP bar.
class RecordBar : public HudPart {
public:
    explicit RecordBar(Node& wnd) : m_root(get(wnd, "layerRecord")) {}

    void refresh(const Battle& battle) override {
        m_root.setVisible(!battle.script);
        m_ownHp.jumpTo(battle.left.getCurrHpPercent());
        m_enemyHp.jumpTo(battle.right.getCurrHpPercent());
        refreshRecord(battle);
    }

    void moment(const Battle& battle, Moment what, const kxHero*) override {
        if (what == Moment::NextWave) refreshRecord(battle);
    }

    void update(const Battle& battle) override {
        m_ownHp.show(battle.left.getCurrHpPercent());
        if (m_enemyTeam.visible()) m_enemyHp.show(battle.right.getCurrHpPercent());
    }

private:
    void refreshRecord(const Battle& battle) {
        if (const BattleRole* own = playerOf(battle.left)) bindPlayer(m_own, *own);
        else if (auto self = gameData<RoleBaseInfo>()) bindPlayer(m_own, *self);

        const kxHero* boss = battle.getBossHero();
        m_enemyTeam.setVisible(!boss && !battle.mode.boss.big);
        const Units& enemies = battle.right.heros;
        if (const BattleRole* enemy = playerOf(battle.right); enemy && !boss) bindPlayer(m_enemy, *enemy);
        else if (!enemies.empty()) showLeader(boss ? *boss : *std::ranges::max(enemies, {}, &kxHero::fv));
    }

    void showLeader(const kxHero& leader) {
        setPicture(get<Sprite>(m_enemy, "head"), kxIconHelper::getHeroSurnamePath(leader.avatarId));
        setPicture(get<Sprite>(m_enemy, "headFrame"), str("image/frame/rim_", view(leader.entry).name.quality));
        get<Label>(m_enemy, "level").setText(str(leader.entry.Level));
        get<Label>(m_enemy, "roleName").setText(leader.heroRecord.name);
        auto fightValue = leader.side.role().FV;
        get<Label>(m_enemy, "fightValue").setText(fightValue ? str(fightValue) : "");
    }

    Node& m_root;
    Node &m_own = get(m_root, "own"), &m_enemy = get(m_root, "enemy"), &m_enemyTeam = get(m_enemy, "team");
    SlidingBar m_ownHp{get<Bar>(m_own, "hp")}, m_enemyHp{get<Bar>(m_enemy, "hp")};
};

}  // namespace

std::unique_ptr<HudPart> recordBar(Node& wnd) { return std::make_unique<RecordBar>(wnd); }

}  // namespace kx
