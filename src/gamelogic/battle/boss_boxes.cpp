// Bosses that outlive every fight: how much damage they took, and a box for each threshold passed.
#include "gamebase/text_util.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/legion.h"
#include "gamelogic/battle/hud.h"
#include "gamelogic/shared/panel.h"
#include "platform/draw/pictures.h"
#include "platform/sys/random.h"
#include "platform/ui/bar.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// Seconds for a box to drop and to fly to the counter, and the lowest percentage that the bar
// shows.
constexpr double kFalls = 1, kFlies = 1, kLeast = 0.99;

// Works through one shared index: threshold i in m_rows belongs to box i and to its place in
// m_places. refresh chooses the thresholds, update drops a box as each is reached, and a tap
// collects it.
class Boxes : public HudPart {
public:
    explicit Boxes(Node& wnd) : m_root(get(wnd, "nodeBox")) {
        for (std::size_t i = 0; i < m_boxes.size(); ++i) {
            // The places in the layout are noted before any box moves, since drop sends each box
            // back to its own.
            m_places.push_back(m_boxes[i]->position());
            m_boxes[i]->onTap([this, i] { collect(i); });
        }
    }

    void refresh(const Battle& battle) override {
        m_root.setVisible(battle.mode.boss.big);
        m_rows.clear();
        m_dropped = m_collected = 0;
        for (Button* box : m_boxes) box->setVisible(false);
        // Everything is hidden by now, so a fight without such a boss shows no box. The line below
        // needs at least one hero on the right.
        if (!battle.mode.boss.big || battle.right.heros.empty()) return;
        const kxHero& boss = *battle.right.heros.front();
        // The table of thresholds goes by the boss's own number, not by his unit's.
        auto take = [&](const auto& bosses, auto unit, const Table<HurtAward>& awards) {
            // The two tables keep the unit in different fields, so the caller passes a pointer to
            // the right one. A boss without a row gets no thresholds.
            auto row = std::ranges::find_if(bosses, [&](const auto& one) { return one.*unit == boss.entry.TemplateId; });
            if (row == std::ranges::end(bosses)) return;
            for (const HurtAward& award : awards)
                if (award.bossid == row->bossid) m_rows.push_back(&award);
        };
        if (battle.mode.id == COMBAT_TYPE_WORLDBOSS) take(kxWorldBossTable, &WorldBoss::bossShow, kxWorldBossHurtAwardTable);
        if (battle.mode.id == COMBAT_TYPE_LEGIONBOSS) take(kxLegionBossTable, &LegionBoss::tid, kxLegionBossHurtAwardTable);
        // In rising order update need look only at the next threshold, and m_dropped both counts
        // those passed and indexes the next.
        std::ranges::sort(m_rows, {}, &HurtAward::hurt);
        // With more thresholds than boxes the highest are left out, which keeps m_boxes[i] valid
        // for every row.
        m_rows.resize(std::min(m_rows.size(), m_boxes.size()));
        get(m_root, "counter").setVisible(!m_rows.empty());
        get<Label>(m_root, "count").setText("0");
    }

    void update(const Battle& battle) override {
        if (!battle.mode.boss.big || battle.getCurrStateId() == Battle::State::Finish) return;
        double hurt = battle.left.getBigBossHitHpStat();
        // One blow can pass several thresholds: with 100, 200 and 300, going from 50 to 250 drops
        // two boxes at once.
        for (; m_dropped < m_rows.size() && hurt >= static_cast<double>(m_rows[m_dropped]->hurt); ++m_dropped) drop(m_dropped, battle);
        auto total = static_cast<std::int64_t>(hurt);
        // The text and the bar are renewed only when the whole number changes.
        if (std::exchange(m_shown, total) == total) return;
        double last = m_dropped ? static_cast<double>(m_rows[m_dropped - 1]->hurt) : 0;
        bool more = m_dropped < m_rows.size();
        double next = more ? static_cast<double>(m_rows[m_dropped]->hurt) : 0;
        get<Label>(m_root, "damage").setText(str("总伤害：", kxUtil::formatBossHurt(total), more ? "/" + kxUtil::formatBossHurt(m_rows[m_dropped]->hurt) : ""));
        // The bar shows what is left to the next threshold, so it empties as damage grows: between
        // 100 and 300, a damage of 150 gives 150 / 200, or 75 percent. The divisor can't be 0,
        // since the loop above passes equal thresholds together.
        get<Bar>(m_root, "progress").setPercent(more ? std::max(kLeast, (next - hurt) / (next - last) * 100) : kLeast);
    }

private:
    void drop(std::size_t i, const Battle& battle) {
        Button& box = *m_boxes[i];
        box.setPicture(ButtonState::Normal, picture(m_rows[i]->icon));
        box.setPosition(battle.right.heros.front()->getFixPosition());
        // The box falls from the boss unseen at first and can't be tapped until it has landed, so
        // collect can count on it being at m_places[i].
        box.setEnabled(false);
        box.setOpacity(0);
        box.setVisible(true);
        play(box, steps().together({steps().fadeTo(255, kFalls), steps().moveTo(m_places[i], kFalls)}).call([&box] { box.setEnabled(true); }));
    }

    // It turns into its award and flies to the counter, every other one around the other side.
    void collect(std::size_t i) {
        Button& box = *m_boxes[i];
        const auto& awards = m_rows[i]->awardList;
        if (!awards.empty()) box.setPicture(ButtonState::Normal, picture(describe(awards.front().Type, awards.front().Id).icon));
        Node& counter = get(m_root, "counter");
        double side = i % 2 ? 1 : -1;
        // Random offsets bend the path: x goes 1 to 200 towards the box's side, y lies between low
        // and high.
        auto by = [side](int low, int high) { return Point(side * randomBetween(1, 200), randomBetween(low, high)); };
        // Disabled at once, so a second tap can't count the same box twice. The counter rises when
        // the flight ends, not at the tap.
        box.setEnabled(false);
        play(box, steps().together({steps().curveTo(m_places[i] + by(1, 200), counter.position() + by(-200, 0), counter.position(), kFlies), steps().fadeTo(128, kFlies)})
                      .hide()
                      .call([this] { get<Label>(m_root, "count").setText(str(++m_collected)); }));
    }

    Node& m_root;
    std::vector<Button*> m_boxes = getAll<Button>(m_root, "box");
    std::vector<Point> m_places;
    std::vector<const HurtAward*> m_rows;  // by their thresholds
    std::size_t m_dropped = 0;
    int m_collected = 0;
    std::int64_t m_shown = -1;
};

}  // namespace

std::unique_ptr<HudPart> bossBoxes(Node& wnd) { return std::make_unique<Boxes>(wnd); }

}  // namespace kx
