#include "gamebase/layout.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/battle/talks.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/log.h"
#include "platform/ui/button.h"

#include <regex>

namespace kx {
namespace {

enum Camp { Narration, Left, Right };  // any other speaker stands on the left, nearer to the middle
constexpr double kNearer = 300;
constexpr double kTallest = 540;  // taller figures are scaled down to fit the screen
constexpr std::string_view kPlayer = "玩家", kHero = "主角";

std::string spoken(const std::string& desc) {
    static const std::regex kColour(R"(\[color=0x[0-9A-Za-z]+\]|\[/color\])");
    std::string text = std::regex_replace(desc, kColour, ""), name = g_Self.getName();
    for (std::size_t at = 0; (at = text.find(kPlayer, at)) != text.npos; at += name.size())
        text.replace(at, kPlayer.size(), name);
    return text;
}

void popupCombatWnd() {
    if (!g_CombatSystem->isFighting()) return;
    g_CombatSystem->resume();
    found<kxCombatWnd>()->showUI();
    g_CombatSystem->talkOver();
}

// A dialogue: the speaker stands above the text, and a touch anywhere shows the next line.
class TalkWnd : public kxBaseWnd {
public:
    void refresh(std::span<const TalkLine> lines, const std::function<void()>& callback) {
        m_lines = lines;
        m_callback = callback;
        keepToFoot();
        gotoLine(1);
    }

protected:
    TalkWnd() {
        get<Button>("btnTouch").onTap([this] { gotoLine(m_curStep + 1); });
        get<Button>("btnSkip").onTap([this] { onClose(); });
    }

    // The callback is taken out first, because it may start another talk with a callback of its own.
    void onHide() override {
        if (auto callback = std::exchange(m_callback, {})) callback();
    }

    void onFrameUpdate(double) override { keepToFoot(); }

private:
    // The text lies at the foot of the picture. Where a battle or a map fills a narrow screen, that is the screen's.
    void keepToFoot() {
        double more = std::max(0.0, g_Layout.visibleHeight() - kxLayout::DESIGN_HEIGHT);
        panel().setPosition(m_home - Point{0, kxWndScene::current().isBordered() ? 0 : more / 2});
    }

    void gotoLine(std::size_t step) {
        m_curStep = step;
        if (step > m_lines.size()) return onClose();
        const TalkLine& line = m_lines[step - 1];
        Camp side = line.camp == Narration || line.camp == Right ? static_cast<Camp>(line.camp) : Left;
        showSpeaker(line, Left, side == Left);
        showSpeaker(line, Right, side == Right);
        get<Label>("lbDesc").setText(spoken(line.desc));
    }

    void showSpeaker(const TalkLine& line, Camp side, bool speaks) {
        Node& holder = get(side == Left ? "layerLeft" : "layerRight");
        Node& plate = get(side == Left ? "spriteName" : "spriteRightName");
        for (Node* part : {&holder, &plate}) {
            part->setVisible(speaks);
            part->setPosition(m_place + Point(line.camp == side ? 0 : kNearer, 0));
        }
        if (!speaks) return;
        int avatar = line.avatarId ? line.avatarId : g_Self.getAvatarId();
        auto& figure = kx::get<kxHeroAvatar>(holder, "figure");
        figure.refresh(avatar);
        const HeroAvatar* row = kxHeroAvatarTable.getRecord(avatar);
        figure.setScale(row && row->hudOffsetY * m_scale > kTallest ? kTallest / row->hudOffsetY : m_scale);
        figure.setMirrored(kxHeroAvatarTable.getRotationY(avatar, side) != 0);
        bool self = line.npcName == kPlayer || line.npcName == kHero;
        kx::get<Label>(plate, "lbName").setText(self ? g_Self.getName() : line.npcName);
    }

    std::span<const TalkLine> m_lines;
    std::size_t m_curStep = 0;
    std::function<void()> m_callback;
    const double m_scale = get("figure").scale().y;
    const Point m_place = get("layerLeft").position();  // of figures and plates, whose layers fill the screen
    const Point m_home = panel().position();
};

// A story talk. It pauses a running battle, or the walk on a map. After a battle the last texts on the field run out.
class kxTalkWnd : public TalkWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/battle/talk",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndTalk"};

    void refresh(std::span<const TalkLine> lines, const std::function<void()>& callback, Node* waiting) {
        m_waiting = waiting;
        if (waiting) waiting->pause();
        if (g_CombatSystem->isFighting()) {
            const Battle* battle = g_CombatSystem->battle();
            if (!battle || battle->getCurrStateId() != Battle::State::Finish) g_CombatSystem->pause();
            found<kxCombatWnd>()->hideUI();
        }
        TalkWnd::refresh(lines, callback);
    }

    void onClose() override {
        hide();
        if (!isShow()) popupCombatWnd();  // its callback may have begun another talk
    }

private:
    void onHide() override {
        Weak<Node> waiting = std::exchange(m_waiting, {});
        TalkWnd::onHide();
        if (waiting && waiting.get() != m_waiting.get()) waiting->resume();
    }

    Weak<Node> m_waiting;
};

// A tutorial talk. The tutorial itself pauses and resumes the battle around it.
struct kxGuideTalkWnd : TalkWnd {
    static constexpr WndDesc desc{.layout = "layout/battle/talk",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndGuideTalk"};
};

}  // namespace

void playTalk(std::span<const TalkLine> lines, std::function<void()> callback, Node* waiting) {
    if (!lines.empty()) {
        open<kxTalkWnd>(lines, callback, waiting);
        return;
    }
    if (callback) callback();
    popupCombatWnd();
}

void showGuideTalkWnd(int talkId, std::function<void()> callback) {
    auto lines = kxGuideTalkTable.getRecords(talkId);
    if (lines.empty()) echoWarning("warning: guideTalkCsv has no talk ", talkId);
    open<kxGuideTalkWnd>(lines, callback);
}

}  // namespace kx
