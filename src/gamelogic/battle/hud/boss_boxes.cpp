/*
 * Turns the left side's damage to a big boss into a draining bar, a text and falling boxes.
 * refresh() picks the award table by the battle's mode and clears what the last battle left;
 * update() then compares the damage with that table. m_lastBoxCount counts the thresholds reached
 * and so decides the bar's section and colour. Without a table only the bar and the text follow
 * the damage, measured against the friend boss's target.
 */
#include "gamebase/text_util.h"
#include "gamecore/combat/battle.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/legion.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/legion.h"
#include "gamelogic/battle/hud/hud_part.h"
#include "gamelogic/shared/panel.h"
#include "platform/draw/pictures.h"
#include "platform/sprite.h"
#include "platform/sys/random.h"
#include "platform/ui/bar.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr double kFallSeconds = 1, kFlightSeconds = 1;
constexpr double kLeastPercent = 0.99;  // the bar is never quite empty
constexpr int kColours = 5, kSwerve = 200, kMiddleCell = 5;

// The damage panel of the world, guild and friend bosses. For the first two a box drops at each damage threshold, and a
// touch sends it to the counter; the boxes are only for show. A friend boss has one damage target for all fights.
class kxCombatBox : public HudPart {
public:
    explicit kxCombatBox(Node& wnd) : m_root(get(wnd, "nodeBox")) {
        for (int n = 1; n <= std::ssize(m_boxes); ++n) {
            // The layout's positions are kept before any box has moved; fall() lands on them and
            // onBox() starts its curve from them.
            m_places.push_back(box(n).position());
            box(n).onTap([this, n] { onBox(n); });
        }
    }

    void refresh(const Battle& battle) override {
        m_root.setVisible(battle.mode.boss.big);
        for (Button* one : m_boxes) {
            // Steps left over from the last battle could still move a box or raise the counter
            // after this reset.
            stopSteps(*one);
            one->setVisible(false);
        }
        m_lastBoxCount = m_collectBox = 0;
        // An unset value differs from every number, so the first update() draws even at 0 damage.
        m_hurt.reset();
        m_count.setText("0");

        m_table = nullptr;
        if (battle.mode.id == COMBAT_TYPE_WORLDBOSS) {
            m_table = &kxWorldBossHurtAwardTable;
            m_bossId = gameDataOrEmpty<WorldBossDetail>()->BossId;
        } else if (battle.mode.id == COMBAT_TYPE_LEGIONBOSS) {
            m_table = &kxLegionBossHurtAwardTable;
            m_bossId = kLegionHandler.BossId;
        }
        m_counter.setVisible(m_table != nullptr);

        const kxHero* boss = battle.getBossHero();
        get<Label>(m_root, "lbBossName").setText(boss ? boss->heroRecord.name : "");
        // Without a boss the boxes would fall from the middle cell of the right side.
        m_bossPlace = boss ? boss->getFixPosition() : getCombatHeroPos(ForceType::Right, kMiddleCell);
    }

    void update(const Battle& battle) override {
        // After the finish the panel keeps its last figures.
        if (!m_root.visible() || battle.getCurrStateId() == Battle::State::Finish) return;
        auto hurt = static_cast<std::int64_t>(battle.left.getBigBossHitHpStat());
        if (std::exchange(m_hurt, hurt) == hurt) return;
        if (!m_table) {
            FriendBossInfo boss = kFriendHandler.curBossInfo.value_or(FriendBossInfo());
            // The damage of earlier fights counts too: 300 before and 200 now, of a target of
            // 1000, leave the bar at 50%.
            return refreshProgress(hurt + boss.BossHurt, 0, {boss.TargetHurt});
        }
        while (m_lastBoxCount < m_table->getBoxCount(m_bossId, hurt)) fall(++m_lastBoxCount);
        // This must follow the loop, which brings m_lastBoxCount up to date and drops one box for
        // each threshold passed, even if a single hit passes several.
        refreshProgress(hurt, m_table->getLastHurt(m_bossId, m_lastBoxCount),
                        m_table->getNextHurtAndIcon(m_bossId, m_lastBoxCount));
    }

private:
    // Boxes are numbered from 1 here and in the table calls, while the vectors start at 0.
    Button& box(int n) { return *m_boxes[static_cast<std::size_t>(n) - 1]; }
    Point place(int n) const { return m_places[static_cast<std::size_t>(n) - 1]; }

    // The bar drains towards the next box, and begins again in another colour.
    void refreshProgress(std::int64_t hurt, std::int64_t last, const HurtAwardTable::Next& next) {
        setPicture(m_nextBox, next.icon);
        m_needHurt.setText(str("总伤害：", kxUtil::formatBossHurt(hurt), '/', kxUtil::formatBossHurt(next.hurt)));
        // Runs through 1 to 5: no box gives 5, one box 1, five boxes 5 and six boxes 1 again.
        // Adding kColours - 1 keeps the remainder from going negative at 0.
        int colour = (m_lastBoxCount + kColours - 1) % kColours + 1;
        m_progress.setPicture(picture(str("image/combat/battleui/boss/progress_x", colour, ".png")));
        auto missing = static_cast<double>(next.hurt - hurt), span = static_cast<double>(next.hurt - last);
        // With the last threshold at 1000, the next at 3000 and 1500 damage, 1500 / 2000 leaves
        // 75%. Damage beyond the goal makes the missing part negative, which the floor catches,
        // and a span of 0 is never divided by.
        m_progress.setPercent(span > 0 ? std::max(kLeastPercent, missing / span * 100) : kLeastPercent);
    }

    void fall(int n) {
        // Thresholds beyond the number of buttons still move the bar and its colour on, but drop
        // nothing.
        if (n > std::ssize(m_boxes)) return;
        Button& falling = box(n);
        falling.setPicture(ButtonState::Normal, picture(m_table->getBoxIcon(m_bossId, n)));
        // The boss's place is in the coordinates of the panel's parent, the box's position in
        // those of its own parent, so it is converted by way of the screen.
        falling.setPosition(falling.parent()->ownPoint(m_root.parent()->screenPoint(m_bossPlace)));
        // A touch during the fall would start the flight while the fall is still moving the box,
        // so touches wait until it has landed.
        falling.setEnabled(false);
        falling.setOpacity(0);
        falling.setVisible(true);
        play(falling, steps()
                          .together({steps().fadeTo(255, kFallSeconds), steps().moveTo(place(n), kFallSeconds)})
                          .call([&falling] { falling.setEnabled(true); }));
    }

    // The box turns into its award and flies to the counter. Odd and even boxes curve to opposite sides.
    void onBox(int n) {
        Button& flying = box(n);
        flying.setPicture(ButtonState::Normal, picture(m_table->getBoxAwardIcon(m_bossId, n)));
        Point counter = flying.parent()->ownPoint(m_count.screenPoint({}));
        int side = n % 2 ? -1 : 1;
        // Both control points take the same side, up to 200 away, so the path bows one way. Box 1
        // has side -1 and swings left, box 2 swings right.
        Point out = place(n) + Point(side * randomBetween(1, kSwerve), randomBetween(1, kSwerve));
        Point in = counter + Point(side * randomBetween(1, kSwerve), randomBetween(-kSwerve, 0));
        // The count rises when a box arrives, not when it is touched.
        play(flying,
             steps()
                 .together({steps().curveTo(out, in, counter, kFlightSeconds), steps().fadeTo(128, kFlightSeconds)})
                 .hide()
                 .call([this] { m_count.setText(str(++m_collectBox)); }));
    }

    Node& m_root;
    Node& m_counter = get(m_root, "spriteBoxCountBg");
    Label &m_count = get<Label>(m_root, "lbBoxCount"), &m_needHurt = get<Label>(m_root, "lbNeedHurt");
    Sprite& m_nextBox = get<Sprite>(m_root, "spriteBox");
    Bar& m_progress = get<Bar>(m_root, "progress");
    std::vector<Button*> m_boxes = getAll<Button>(m_root, "btnBox");
    std::vector<Point> m_places;

    const HurtAwardTable* m_table = nullptr;  // none for the friends' boss
    int m_bossId = 0;
    Point m_bossPlace;
    int m_lastBoxCount = 0, m_collectBox = 0;
    std::optional<std::int64_t> m_hurt;  // as last drawn
};

}  // namespace

std::unique_ptr<HudPart> bossBoxes(Node& wnd) { return std::make_unique<kxCombatBox>(wnd); }

}  // namespace kx
