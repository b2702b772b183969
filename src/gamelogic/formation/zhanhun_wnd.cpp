/*
 * Shows the talents of the war souls and sends the requests to activate, upgrade and reset them.
 * The selection consists of curId and curTalentId; what the player holds is read anew from the
 * game data through learnt(). Taps on tabs and talents change the selection and call refresh(),
 * which redraws the tabs, the talents of the chosen type and the details below. The buttons change
 * nothing locally: the window is redrawn when Event_Update_Zhanhun arrives.
 */
#include "gamebase/fill_text.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/zhanhun.h"
#include "gamecore/tables/game_common.h"
#include "gamelogic/formation/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/text_color.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_formation.h"
#include "platform/sprite.h"
#include "platform/ui/bar.h"

namespace kx {
namespace {

// Returns a copy, or an empty list while no data is stored, so callers need no null check. With an
// empty list the window treats each talent as not held.
ZhanhunList learnt() {
    auto list = gameData<ZhanhunList>();
    return list ? *list : ZhanhunList();
}

// Asks for one point because each level costs one. The dots, the colour of the cost and the check
// before sending all use it, so they agree.
bool hasPoint() { return kMoneyHandler.enough(EMoneyType::Zhanhun, 1); }

// The war souls: seven trees of seven talents each, shown as constellations. A level costs one point.
class kxZhanhunTalentWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/formation/zhanhuntalent", .fullScreen = true, .name = "wndZhanhunTalent"};

    kxZhanhunTalentWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Zhanhun});
        get<Button>("btnActive").onTap([this] { onActive(); });
        get<Button>("btnReset").onTap([this] { onReset(); });
        get<Button>("btnAttr").onTap([] { showTechAttrWnd(learnt().getTotalAttr()); });
        registerEvent(*this, Event_Update_Zhanhun, [this] { refresh(); });
    }

    // The selection has to be settled before anything is drawn, because the tabs, the talents and
    // the details all depend on curId and curTalentId.
    void refresh() {
        ZhanhunList list = learnt();
        if (list.isTypeLocked(curId, g_Self.getLevel())) select(1);  // A reset can lock the selected type.
        for (const ZhanhunType& type : kxZhanhunTypeTable) refreshTab(type, list);
        // Pairs buttons with talents by position, counting from 1: the third button gets
        // zhanhunId(curId, 3). A button without a record is left as it is.
        int index = 0;
        for (Button* node : getAll<Button>("talent"))
            if (const Zhanhun* talent = kxZhanhunTable.getRecord(zhanhunId(curId, ++index)))
                refreshNode(*node, *talent, list);
        if (const Zhanhun* talent = kxZhanhunTable.getRecord(curTalentId)) refreshBottomInfo(*talent, list);
    }

private:
    // Changes type and talent together, so that the details below belong to the type on show. It
    // draws nothing; a caller outside refresh() must call that afterwards.
    void select(int type) {
        curId = type;
        curTalentId = zhanhunId(type, 1);
    }

    // Tabs are shown for all unlocked types and for the first locked one.
    void refreshTab(const ZhanhunType& row, const ZhanhunList& list) {
        constexpr double kMaxPercent = 99.9;
        int type = row.type, level = g_Self.getLevel();
        bool locked = list.isTypeLocked(type, level);
        auto progress = list.getTypeProgress(type);

        auto& tab = get<Button>(str("tab", type));
        // Looks at the type before this one. If type 3 is the first locked one, tab 3 appears
        // because type 2 is open, and tab 4 is hidden because type 3 is locked. For type 1 this
        // asks about type 0.
        tab.setVisible(!list.isTypeLocked(type - 1, level));
        tab.setTitle(row.name);
        tab.setSelected(type == curId);
        // Set again at each refresh because it holds a copy of locked, which changes when the type
        // is unlocked or a reset closes it.
        tab.onTap([this, type, locked] {
            if (locked || type == curId) return;
            select(type);
            refresh();
        });
        setDot(tab, list.canLearn(type, level) && hasPoint());
        kx::get(tab, "lock").setVisible(locked);
        kx::get(tab, "bar").setVisible(!locked);
        kx::get<Bar>(tab, "bar").setPercent(percentOf(progress.done, progress.total, kMaxPercent));

        std::string condition;
        // The level is named first when it is too low. With roleLvl 30 and a player of level 25
        // the text is "30级解锁"; from level 30 on, a type still locked names the type before it,
        // which needs a record.
        if (locked && level < row.roleLvl) condition = str(row.roleLvl, "级解锁");
        else if (locked) condition = kxZhanhunTypeTable.getRecord(type - 1)->name + "全升满";
        kx::get<Label>(tab, "lbLock").setText(condition);
    }

    void refreshNode(Button& node, const Zhanhun& talent, const ZhanhunList& list) {
        const ZhanhunDetail* held = list.getZhanhunDetail(talent.id);
        // A held talent does not count as locked, whatever the list says of its conditions. Each
        // talent is thus in one of three states: held with a light, locked with a grey icon, or
        // ready to activate.
        bool locked = !held && list.isLocked(talent);
        setPicture(kx::get<Sprite>(node, "icon"), talent.icon);
        kx::get(node, "icon").setGrey(locked);
        kx::get<Label>(node, "lbName").setText(talent.name);
        kx::get<Label>(node, "lbLevel").setText(str(held ? held->Level : 0, '/', talent.maxLvl));
        kx::get(node, "lock").setVisible(locked);
        kx::get(node, "canActive").setVisible(!held && !locked);
        kx::get(node, "light").setVisible(held != nullptr);
        kx::get(node, "selected").setVisible(talent.id == curTalentId);
        node.onTap([this, id = talent.id] {
            curTalentId = id;
            refresh();
        });
    }

    void refreshBottomInfo(const Zhanhun& talent, const ZhanhunList& list) {
        const ZhanhunDetail* held = list.getZhanhunDetail(talent.id);
        // Level 0 stands for a talent not held, so the next effect is that of level 1. A held
        // level is kept within the table's range: with maxLvl 5, a level of 7 counts as 5 and as
        // the top, and no effect of level 6 is looked up.
        int level = held ? std::clamp(held->Level, 1, talent.maxLvl) : 0;
        bool locked = !held && list.isLocked(talent), top = level == talent.maxLvl;
        auto effectAt = [&talent](int at) { return fillText(talent.desc, zhanhunValue(talent, at)); };

        setPicture(get<Sprite>("detailIcon"), talent.icon);
        get<Label>("lbDetailName").setText(talent.name);
        get<Label>("lbNow").setText("当前效果：" + (held ? effectAt(level) : "未激活"));
        get<Label>("lbNext").setText(top ? "" : "下级效果：" + effectAt(level + 1));
        get("lbMax").setVisible(top);
        get("nodeActive").setVisible(!locked && !top);
        get<Button>("btnActive").setTitle(held ? "升级" : "激活");
        setEnough(get<Label>("lbCost"), hasPoint());

        auto lines = getAll("pre");
        // Only a locked talent lists what it requires. With three lines and two entries in preId,
        // the third line is hidden, as is a line whose id has no record.
        for (std::size_t i = 0; i < lines.size(); ++i) {
            const Zhanhun* before =
                locked && i < talent.preId.size() ? kxZhanhunTable.getRecord(talent.preId[i]) : nullptr;
            lines[i]->setVisible(before != nullptr);
            if (!before) continue;
            bool met = list.getZhanhunDetail(before->id);
            setPicture(kx::get<Sprite>(*lines[i], "dot"),
                       met ? "image/peerage/talent/dot2" : "image/peerage/talent/dot3");
            auto& text = kx::get<Label>(*lines[i], "text");
            text.setText(before->name + (met ? " 已激活" : " 未激活"));
            setTextColor(text, met ? "good" : "label");
        }
    }

    // Whether the talent is held decides between the two requests, just as it decides the title of
    // the button in refreshBottomInfo().
    void onActive() {
        if (refuse(!hasPoint(), "星魂不足")) return;
        if (learnt().getZhanhunDetail(curTalentId)) send(GS_Zhanhun_Upgrade_Req{.Id = curTalentId});
        else send(GS_Zhanhun_Active_Req{.Id = curTalentId});
    }

    // The check for an empty list comes first, so a player with nothing to reset is not sent off
    // for diamonds. The request goes out only from the confirmation.
    void onReset() {
        int cost = gameCommonTable->zhanhun.resetCost;
        if (refuse(learnt().empty(), "您还没有激活任何战魂") || shortOfDiamonds(cost, Shortage::Go)) return;
        ask(*this, str("确定花费", cost, "钻石重置战魂吗？"), [] { send(GS_Zhanhun_Reset_Req{}); });
    }

    int curId = 1, curTalentId = zhanhunId(1, 1);  // the selected type and talent
};

}  // namespace

void showZhanhunTalentWnd() { open<kxZhanhunTalentWnd>(); }

}  // namespace kx
