// Scripted dialogues, a line at a time: before and after fights, in new chapters and on campaigns.
#include "gamebase/text_util.h"
#include "gamecore/audio.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/idle.h"
#include "gamecore/tables/resources.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/button.h"

#include <regex>

namespace kx {
namespace {

enum Camp { Narration, Left, Right };
constexpr double kNearer = 300;  // of a speaker on the left who stands nearer

std::string withName(std::string text) {
    static const std::regex kColour(R"(\[color=0x[0-9A-Za-z]+\]|\[/color\])");
    text = std::regex_replace(text, kColour, "");
    constexpr std::string_view kPlayer = "玩家";
    std::string name = g_Self.getName();
    for (std::size_t at = 0; (at = text.find(kPlayer, at)) != text.npos; at += name.size()) text.replace(at, kPlayer.size(), name);
    return text;
}

class kxTalkWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/talk", .kind = EWinType::Pop_OnlyDark, .name = "wndTalk"};
    kxTalkWnd() {
        get<Button>("btnTouch").onTap([this] { next(); });
        get<Button>("btnSkip").onTap([this] { hide(); });
    }
    void refresh(const std::vector<TalkLine>& lines, std::function<void()> over) {
        m_lines = lines;
        m_over = std::move(over);
        m_at = 0;
        next();
    }

private:
    void next() {
        if (m_at >= m_lines.size()) return hide();
        const TalkLine& line = m_lines[m_at++];
        for (auto [part, shown] : {std::pair{"left", line.camp != Narration && line.camp != Right}, {"right", line.camp == Right}}) {
            Node& speaker = get(part);
            Node& plate = get(str(part, "Name"));
            speaker.setVisible(shown);
            plate.setVisible(shown);
            if (!shown) continue;
            auto& figure = kx::get<kxUIAnimation>(speaker, "figure");
            if (figure.refreshAvatarId(line.avatarId ? line.avatarId : g_Self.getAvatarId())) figure.setAnimation("idle", true);
            bool self = line.npcName == "玩家" || line.npcName == "主角";
            kx::get<Label>(plate, "name").setText(self ? g_Self.getName() : line.npcName);
            for (Node* moved : {&speaker, &plate}) moved->setPosition(m_middle + Point(line.camp > Right ? kNearer : 0, 0));
        }
        get<Label>("lbDesc").setText(withName(line.desc));
    }
    void onHide() override {
        if (auto over = std::exchange(m_over, {})) over();
    }

    std::vector<TalkLine> m_lines;
    std::size_t m_at = 0;
    std::function<void()> m_over;
    const Point m_middle = get("left").position();
};

// The boss of a level that introduces him; 0: none.
int bossToShow() {
    int level = static_cast<int>(g_CombatSystem->combatData.fightReadyAckData.root()["LevelId"].integer().value_or(0));
    const LineUp* enemies = nullptr;
    auto take = [&](const auto* row, auto lineUps, auto& table) {
        if (row && !(row->*lineUps).empty()) enemies = table.getRecord((row->*lineUps).front());
    };
    if (g_CombatSystem->combatType == COMBAT_TYPE_FORCE) {
        if (const ForceLevel* row = kxForceLevelTable.getRecord(level); row && row->bossShow) take(row, &ForceLevel::npcList, kxForceNpcTable);
    } else if (g_CombatSystem->combatType == COMBAT_TYPE_FORCEELITE) {
        take(kxForceEliteLevelTable.getRecord(level), &ForceEliteLevel::npcList, kxForceEliteNpcTable);
    } else if (g_CombatSystem->combatType == COMBAT_TYPE_IDLE && g_CombatSystem->isBossLevel()) {
        take(kxIdleLevelTable.getRecord(level), &IdleLevel::heroSet, kxIdleNpcTable);
    }
    if (!enemies || enemies->boss < 1 || enemies->boss > static_cast<int>(enemies->p.size())) return 0;
    const Hero* boss = kxHeroTable.getRecord(enemies->p[static_cast<std::size_t>(enemies->boss) - 1]);
    return boss && boss->rarity >= static_cast<int>(ERarityType::A) ? boss->id : 0;
}

}  // namespace

void showTalk(const Table<TalkLine>& talks, int id, std::function<void()> over) {
    std::vector<TalkLine> lines;
    if (id)
        for (const TalkLine& line : talks.getRecords(id)) lines.push_back(line);
    if (lines.empty()) return over();
    open<kxTalkWnd>(lines, std::move(over));
}

void showBattleTalk(BattleTalk which, std::function<void()> over) {
    auto index = static_cast<std::size_t>(which);
    const auto& ids = g_CombatSystem->combatTalkIdList;
    bool idle = g_CombatSystem->combatType == COMBAT_TYPE_IDLE;
    int id = (idle || g_CombatSystem->combatType == COMBAT_TYPE_FORCE) && index < ids.size() ? ids[index] : 0;
    auto talk = [id, idle, over = std::move(over)] { showTalk(idle ? kxIdleTalkTable : kxForceTalkTable, id, over); };
    int boss = which == BattleTalk::Before ? bossToShow() : 0;
    if (boss) showNewBossWnd(boss, talk);
    else talk();
}

}  // namespace kx
