/*
 * Draws a floor's map from a BgzInfo record and animates the view over it. The constructor builds
 * the cells once and keys them by position; a refresh only changes their look and moves the
 * guards, arrow and box to the current stage. Scrolling moves the whole map layer, with viewOf
 * giving its position for a stage. Taps on guards and box go out through onRoad and onBox, which
 * the owner must set before a tap can arrive.
 */
#include "gamelogic/bgz/bgz_panel.h"

#include "gamelogic/shared/panel.h"
#include "platform/sprite.h"

namespace kx {

using namespace bgz;

static constexpr double kPanWaits = 1, kPanTakes = 2, kAdvanceWaits = 1, kAdvanceTakes = 1, kNextGuard = 0.3;
static constexpr Point kAboveGuard{0, 150};

// A cell of the map: a leaf, a box on a leaf, a lotus, or the lotus seat.
class kxBgzItem : public Panel {
public:
    kxBgzItem() : Panel("layout/bgz/tb_bgz") {}

    void refresh(EBgzType kind) {
        using enum EBgzType;
        // An unchanged kind returns early, so a running effect does not start over at every
        // refresh. A new item counts as a plain leaf, so its first refresh to LotusLeaf does
        // nothing and relies on the layout looking that way.
        if (std::exchange(m_kind, kind) == kind) return;
        get("spriteLeaf").setVisible(kind != Lotus && kind != LotusSeat);
        auto& effect = get<kxUIAnimation>("effect");
        if (kind == LotusLeaf) return effect.free();
        effect.refreshBone("effect/rig/ui_jinghuashuiyue_shijian/ui_jinghuashuiyue_shijian");
        effect.setAnimation(kind == Lotus       ? "hehua1"
                            : kind == LotusSeat ? "lianhuazuo"
                            : kind == Box       ? "baoxiang2"
                                                : "baoxiang1",
                            true);
    }

private:
    EBgzType m_kind = EBgzType::LotusLeaf;
};

kxBgzPanel::kxBgzPanel(Node& mapLayer)
    : m_layer(mapLayer), m_earth(get(mapLayer, "layerEarth")), m_arrow(get(mapLayer, "arrow_up")),
      m_box(get<Button>(mapLayer, "btnPassAward")), m_guards(getAll(mapLayer, "guard")) {
    // The start one past the last stage is added by hand, because refreshCells also looks up the
    // cell at the end of the final stage.
    std::vector<Cell> cells{stageStart(kBgzStages)};
    for (int stage = 0; stage < kBgzStages; ++stage) std::ranges::copy(stageCells(stage), std::back_inserter(cells));
    Node& leaves = get(m_earth, "layerCells");
    for (Cell cell : cells) {
        auto item = make<kxBgzItem>();
        item->setPosition(cell.place());
        leaves.add(item, -cell.row);  // lower ones lie in front
        m_cells[cell] = item.get();
    }
    int road = 0;
    // The capture raises the count and keeps its own copy, so the first guard reports road 1, the
    // second road 2. The handler reads onRoad through this at the time of the tap; the panel must
    // therefore stay at its address.
    for (Node* guard : m_guards) get<Button>(*guard, "btnRoad").onTap([this, road = ++road] { onRoad(road); });
    m_box.onTap([this] { onBox(); });
}

void kxBgzPanel::refresh(const BgzInfo& info) {
    refreshCells(info);
    int stage = info.stage(), right = info.rightRoad(stage), road = 0;
    for (Node* guard : m_guards) {
        // The count rises here, before the next line uses it, and also for hidden guards: the
        // third guard is road 3 even if the first two are gone.
        guard->setVisible(info.isGuarded(++road));
        guard->setPosition(guardCell(stage, road).place());
        if (!guard->visible()) continue;
        auto& figure = get<kxUIAnimation>(*guard, "enemyAvatar");
        int hero = std::ranges::find(info.MapRoad, road, &BgzRoad::Road)->NpcInfo.HeadId;
        if (figure.refreshHeroTemplateId(hero)) figure.setAnimation("idle", true);
    }
    // A right road of 0 gives no arrow. The arrow also goes once the box is there, as the road has
    // then been cleared.
    m_arrow.setVisible(right && !info.hasBox());
    if (right) m_arrow.setPosition(guardCell(stage, right).place() + kAboveGuard);
    m_box.parent()->setPosition(stageStart(stage + 1).place());
    m_box.setVisible(info.hasBox());
}

// A lotus marks each road that has proved wrong, in the current stage and in those already passed.
void kxBgzPanel::refreshCells(const BgzInfo& info) {
    using enum EBgzType;
    for (int stage = 0; stage < kBgzStages; ++stage) {
        bool present = stage == info.stage();
        for (int road = 1; road <= kBgzRoads; ++road) {
            // At stage 3, the roads of stages 0 to 2 are settled, and of stage 3 those without a
            // guard. Later stages keep plain leaves.
            bool settled = stage < info.stage() || (present && !info.isGuarded(road));
            m_cells[guardCell(stage, road)]->refresh(settled && road != info.rightRoad(stage) ? Lotus : LotusLeaf);
        }
        // The end of a stage is the start of the next. A waiting box takes precedence over the
        // seat at the end of the last stage.
        EBgzType end = stage + 1 == kBgzStages ? LotusSeat : LotusLeaf;
        m_cells[stageStart(stage + 1)]->refresh(present && info.hasBox() ? Box : end);
    }
}

// The layer moves opposite to the stage: with a rest of (100, 50) and a stage start at (40, 300)
// it goes to (60, -250), which brings that start to where the layer's origin lies at rest.
Point kxBgzPanel::viewOf(int stage) const { return m_rest - stageStart(stage).place(); }

void kxBgzPanel::pan(int stage) {
    m_layer.setPosition(viewOf(kBgzStages - 1));
    play(m_layer, steps().wait(kPanWaits).moveTo(viewOf(stage), kPanTakes, Ease::inOut(2)));
}

// Pass the record of the stage to be entered. The scroll is played on the layer, apart from the
// returned steps, so these wait the same 1 + 1 seconds before the guards appear. With three guards
// the last one's turn comes at 2 + 3 * 0.3 = 2.9 seconds. The first step hides guards that a
// refresh may just have shown.
Steps kxBgzPanel::advance(const BgzInfo& info) {
    Point view = viewOf(info.stage());
    Steps way = steps().call([this, view] {
        for (Node* guard : m_guards) guard->setVisible(false);
        m_arrow.setVisible(false);
        play(m_layer, steps().wait(kAdvanceWaits).moveTo(view, kAdvanceTakes, Ease::inOut(2)));
    });
    way.wait(kAdvanceWaits + kAdvanceTakes);
    int road = 0;
    for (Node* guard : m_guards)
        way.wait(kNextGuard).call([guard, stands = info.isGuarded(++road)] { guard->setVisible(stands); });
    return way;
}

void kxBgzPanel::flash(int stage, int road) {
    auto& effect = get<kxUIAnimation>(m_earth, "effectAvatar");
    effect.setPosition(guardCell(stage, road).place());
    effect.setVisible(true);
    effect.setAnimation("animation", false);
}

// The digit of a stage is the number of its right road, so road 3 shows bgz_num3. With greyPassed
// and a MapStep of 4, the first four digits are grey.
void showClueDigits(Node& wnd, const BgzInfo& info, bool greyPassed) {
    for (int stage = 0; stage < kBgzStages; ++stage) {
        auto& digit = get<Sprite>(wnd, str("digit", stage + 1));
        setPicture(digit, str("image/bgz/bgz_num", info.rightRoad(stage), ".png"));
        digit.setGrey(greyPassed && stage < info.MapStep);
    }
}

}  // namespace kx
