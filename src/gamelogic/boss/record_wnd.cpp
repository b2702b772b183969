/*
 * Shows a list of fights on the left and, for the selected one, the figures of both sides' units
 * on the right. A tap on a row goes to selectItems, which keeps the fight's time, works out its
 * statistics, refills the right side and redraws the left one. The rows learn whether they are
 * selected by comparing their time with the kept one, so the time has to be set before the redraw.
 */
#include "gamebase/text_util.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/battle/results/fight_stats.h"
#include "gamelogic/boss/damage.h"
#include "gamelogic/boss/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// A row of the list of fights.
struct kxBossRecordLeftItem : Panel {
    kxBossRecordLeftItem() : Panel("layout/boss/tb_bossrecord_left") {}

    void refresh(const BossRecord& record, bool selected) {
        bindPlayer(*this, record.RoleBaseInfo);
        get<Label>("lbHurt").setText(str("伤害：", record.Hurt));
        // The age is held at zero or more: a record stamped 102 at server time 100 would otherwise
        // be -2 seconds old.
        get<Label>("lbTime").setText(kxUtil::getPassTime(std::max(kTimeHandler.getServerTime() - record.Time, 0.0)));
        button.setSelected(selected);
        get("spriteSelect").setVisible(selected);
    }

    Button& button = get<Button>("btnTouch");
};

// One unit's damage dealt, damage taken and healing in the selected fight.
struct kxBossRecordRightItem : Panel {
    kxBossRecordRightItem() : Panel("layout/boss/tb_bossrecord_right") {}

    void refresh(const FighterStats& fighter, const FightStats& fight, bool own) {
        auto& hero = get<kxItem>("hero");
        hero.refresh(view(fighter.hero, false));
        // Units that fell in the fight are shown in grey.
        hero.setGrey(fighter.dead);
        get("own").setVisible(own);
        get("enemy").setVisible(!own);
        int column = 0;
        // The order fixes the columns: number1 and bar1 are damage dealt, 2 is damage taken, 3 is
        // healing.
        for (auto figure : {&FighterStats::dealt, &FighterStats::taken, &FighterStats::healed}) {
            ++column;
            get<Label>(str("number", column)).setText(str(std::llround(fighter.*figure)));
            // Each figure is scaled by the fight's highest value of the same kind, so healing is
            // not dwarfed by damage. With 500 against a highest of 1000 the bar is half full; the
            // highest itself stops at 99.
            get<Bar>(str("bar", column)).setPercent(percentOf(fighter.*figure, fight.most(figure), kFullestBossBar));
        }
    }
};

// Lists the recent fights against a boss of any kind, with each unit's statistics for the selected fight.
class kxBossRecordWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/boss/boss_record",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndBossRecord"};

    void refresh(const std::vector<BossRecord>& records) {
        get("layerDetail").setVisible(!records.empty());
        // The rows must exist before selectItems redraws them. Until then they are drawn with the
        // previous selection.
        m_records.fill(records, [this](kxBossRecordLeftItem& row, const BossRecord& record) {
            row.refresh(record, record.Time == m_selectedTime);
            // The record is captured by value, so the handler does not depend on the caller's
            // list, which may be gone by the time of the tap.
            row.button.onTap([this, record] { selectItems(record); });
        });
        // The first record is selected on opening. An empty list selects a blank record, which
        // replaces what was selected before.
        selectItems(records.empty() ? BossRecord() : records.front());
    }

private:
    void selectItems(BossRecord record) {  // a copy: redrawing replaces the handler that holds the original
        m_selectedTime = record.Time;
        m_fight = recordedFightStats(record.ResultInfo.root());
        // The flag tells the player's own units from the enemy's; own units are listed first.
        std::vector<std::pair<FighterStats, bool>> units;
        for (const FighterStats& fighter : m_fight.own.fighters) units.emplace_back(fighter, true);
        for (const FighterStats& fighter : m_fight.enemy.fighters) units.emplace_back(fighter, false);
        // The rows scale their bars by m_fight, so it has to be assigned before they are filled.
        m_units.fill(units, [this](kxBossRecordRightItem& row, const auto& unit) {
            row.refresh(unit.first, m_fight, unit.second);
        });
        m_records.redraw();
    }

    double m_selectedTime = 0;  // a record has no other identity
    FightStats m_fight;
    Grid<kxBossRecordLeftItem> m_records{get("layerLeft"), {.empty = &get("lbHint")}};
    Grid<kxBossRecordRightItem> m_units{get("layerRight")};
};

}  // namespace

void showBossRecordWnd(const std::vector<BossRecord>& records) { open<kxBossRecordWnd>(records); }

}  // namespace kx
