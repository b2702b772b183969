// A monkey taps, drags and types at random through all windows, against a server that is slow, refuses, doubles,
// damages and drops its answers. Nothing may crash, throw or lock the input. KX_MONKEY_SEED repeats a run that failed,
// and KX_MONKEY_ACTIONS makes it longer.
#include "end_to_end.h"
#include "gamecore/error_report.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/tables/resources.h"
#include "localserver/world/holdings.h"
#include "platform/sys/random.h"
#include "platform/ui/edit_box.h"

#include <random>

namespace kx {
namespace {

// Text that is not a number counts as 0, as atoi has it.
int setting(const char* name, int otherwise) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

Point middleOf(const Node& node) { return node.screenPoint({node.size().width / 2, node.size().height / 2}); }

// What takes touches and is neither hidden, off the screen nor below something modal.
void collectTargets(Node& node, std::vector<Node*>& found) {
    if (!node.visible()) return;
    // Drops what was gathered so far, which lies below this node. Its own touch and its children
    // are added afterwards.
    if (node.isModal()) found.clear();
    if (node.touch() && Rect(0, 0, stage().size().width, stage().size().height).contains(middleOf(node)))
        found.push_back(&node);
    // The children must be walked from the lowest to the topmost, or a modal one would drop the
    // wrong nodes.
    node.sortChildren();
    for (auto& child : node.children()) collectTargets(*child, found);
}

// Plays in rounds: wait until something can be touched, do one random act, let some frames pass.
// The choices here and those of the game come from m_dice, so that a seed can repeat them.
class Monkey : public EndToEnd {
protected:
    Monkey() {
        allow("");                // a faulty server makes warnings
        ::setenv("PATH", "", 1);  // so that no link opens a browser
        // The distribution needs low <= high; a range from 5 to 3 becomes 5 to 5.
        setRandomSource([this](int low, int high) { return between(low, std::max(low, high)); });
    }
    ~Monkey() override {
        // The source holds a pointer to this monkey and has to go before it does.
        setRandomSource({});
        ::setenv("PATH", m_path.c_str(), 1);
    }

    // Gives the role enough of everything to open most ways through the windows. The two kinds of
    // experience are left out; the level is set by command.
    void becomeRich() {
        std::vector<Award> all;
        for (const Money& row : kxMoneyTable)
            if (row.id != static_cast<int>(EMoneyType::RoleExp) && row.id != static_cast<int>(EMoneyType::VipExp))
                all.push_back({EResourceType::Money, row.id, 500'000});
        for (const Item& row : kxItemTable) all.push_back({EResourceType::Item, row.id, 50});
        // A hero comes whole or as fragments with equal chance, so that both cases occur.
        for (const Hero& row : kxHeroTable)
            if (row.munualShow)
                all.push_back(between(0, 1) ? Award{EResourceType::Hero, row.id, 2}
                                            : Award{EResourceType::HeroFrag, row.id, 300});
        for (const Equip& row : kxEquipTable)
            if (between(0, 3) == 0) all.push_back({EResourceType::Equip, row.id, 1});
        commands::setLevel(m_role, 80);
        commands::setChapter(m_role, 12);
        commands::give(m_role, all);
    }

    void play() {
        // The day moves on at actions 1999, 3999 and so on, which the usual 1500 do not reach.
        constexpr int kActionsOfATrouble = 25, kActionsOfADay = 2000;
        beginAnew();
        m_role = g_Self.getPlayerId();
        becomeRich();
        for (int actions = setting("KX_MONKEY_ACTIONS", 1500); m_action < actions && !HasFailure(); ++m_action) {
            if (m_action % kActionsOfATrouble == 0) changeTrouble();
            if (m_action % kActionsOfADay == kActionsOfADay - 1) world().advanceClock(kDay);
            if (g_GameStateMachine.getCurrStateId() != GameState_Main) logInAgain();
            // Set in each round, so that it also holds after a new login.
            g_ErrorDialog = [this](std::string_view report) { ADD_FAILURE() << where() << report; };
            awaitInput();
            act();
            driver->frame(between(1, 12));
            for (kxBaseWnd* wnd : kxWndScene::current().shown()) m_seen.insert(wnd->name());
        }
        std::printf("seed %d: %d actions in %zu of %zu windows\n", m_seed, m_action, m_seen.size(),
                    WndType::all().size());
    }

private:
    int between(int low, int high) { return std::uniform_int_distribution(low, high)(m_dice); }
    // The list must not be empty, or the range would end at -1.
    const auto& oneOf(const auto& list) {
        return list[static_cast<std::size_t>(between(0, static_cast<int>(std::size(list)) - 1))];
    }
    std::string where() const { return str("KX_MONKEY_SEED=", m_seed, ", action ", m_action, " after ", m_last, ": "); }

    void changeTrouble() {
        const Trouble troubles[] = {{.delay = 2.5},          {.refusal = static_cast<int>(EErrorCode::NotPossible)},
                                    {.nonsense = "twice"},   {.nonsense = "mangled"},
                                    {.nonsense = "mangled"}, {.nonsense = "half"},
                                    {.silent = true},        {.closing = true}};
        // Two times in three there is no trouble. "mangled" stands twice in the list and is drawn
        // twice as often as the others.
        servers->game.trouble = between(0, 2) == 0 ? oneOf(troubles) : Trouble();
    }

    void logInAgain() {
        servers->game.trouble = {};
        comeBack();
    }

    std::vector<Node*> targets() {
        std::vector<Node*> found;
        // An empty result also means that the input is off or the scene is changing; awaitInput
        // waits for that to pass.
        if (!stage().touches().enabled() || stage().changingScene()) return found;
        collectTargets(*stage().scene(), found);
        // touch() is set for all of these, since collectTargets takes no others.
        std::erase_if(found, [](Node* node) { return node->touch()->priority <= kTouchAboveModal; });
        return found;
    }

    void awaitInput() {
        constexpr int kLongestLock = 90 * 30;  // frames; a whole battle may have to play
        // A fight ends the wait even without a target, so act has to cope with an empty list.
        for (int waited = 0; targets().empty() && !g_PlayerWindows.isFighting(); ++waited) {
            if (waited == kLongestLock) {
                picture(str("monkey_locked_", m_seed));
                // Leaves only this method: the round is finished, and play stops at its next look
                // at HasFailure.
                FAIL() << where() << "the input is locked";
            }
            driver->frame();
        }
    }

    void act() {
        std::vector<Node*> found = targets();
        // With an edit box open, 70 rolls of 100 type. Otherwise 0 to 5 tap anywhere, 6 and 7
        // follow a link, 8 to 15 drag, 16 to 18 hold, 19 to 26 tap twice and the rest tap once.
        int roll = between(0, 99);
        Point anywhere(between(0, 1479), between(0, 719));
        if (typist() && roll < 70) return type();
        if (found.empty() || roll < 6) return driver->tapAt(anywhere);
        if (roll < 8) return followLink();

        // Of a few, the one that was tapped least: most windows have many cells and one way on.
        Node* target = oneOf(found);
        for (int i = 0; i < 3; ++i)
            if (Node* other = oneOf(found); m_taps[pathOf(*other)] < m_taps[pathOf(*target)]) target = other;
        // Counted by path, because nodes come and go while their names stay. The path also tells
        // where() what was touched last.
        ++m_taps[m_last = pathOf(*target)];
        Point at = middleOf(*target);
        // Odd rolls end anywhere, even ones on a target.
        if (roll < 16) return drag(at, roll % 2 ? anywhere : middleOf(*oneOf(found)));
        if (roll < 19) return drag(at, at);  // holds it
        driver->tapAt(at);
        if (roll < 27) driver->tapAt(at);
    }

    static std::string pathOf(const Node& node) {
        std::string path;
        // Climbs to the root and puts each name in front: "ok" within "shop" gives /shop/ok. A
        // node without a name shares the path of its parent.
        for (const Node* above = &node; above; above = above->parent())
            if (!above->name().empty()) path.insert(0, str('/', above->name()));
        return path;
    }

    void drag(Point from, Point to) {
        constexpr int kFinger = 7, kFrames = 24;
        stage().touches().began(kFinger, from);
        for (int i = 1; i <= kFrames; ++i) {
            driver->frame();
            // The cast keeps the fraction; whole numbers would leave the finger at its start until
            // the last step.
            stage().touches().moved(kFinger, from + (to - from) * (static_cast<double>(i) / kFrames));
        }
        stage().touches().ended(kFinger, to);
    }

    void type() {
        // Numbers at and beyond the limits, an unfinished colour tag with format signs, and a byte
        // that is not valid UTF-8.
        constexpr std::array kTexts{"",        "0", "3", "-1", "1.5", "99999999999999999999", "桃园", "%s%n[color=0x",
                                    "#001\xff"};
        // Selects the old text, so that the new one replaces it.
        typist()->key(Key::SelectAll, false);
        typist()->typed(oneOf(kTexts));
        typist()->key(Key::Enter, false);
    }

    // As the "go" button of a task does: most of the city's buildings lie outside the screen.
    void followLink() {
        if (g_PlayerWindows.isFighting() || !inCity() || driver->find("wsconnectwait")) return;
        // Walks a copy, because hide changes the list of shown windows.
        for (kxBaseWnd* wnd : std::vector(kxWndScene::current().shown()))
            if (wnd->desc().kind != EWinType::None || wnd->desc().fullScreen) wnd->hide();
        kxLinkHelper::execLink(m_last = std::string(oneOf(kxLinkHelper::allKeys())));
    }

    int m_seed = setting("KX_MONKEY_SEED", 1), m_action = 0;
    // Declared after m_seed, which has to be set first.
    std::mt19937 m_dice{static_cast<unsigned>(m_seed)};
    std::int64_t m_role = 0;
    // Read before the constructor's body empties PATH, so that the destructor can put it back.
    std::string m_path = std::getenv("PATH"), m_last;
    std::map<std::string, int> m_taps;
    std::set<std::string> m_seen;
};

TEST_F(Monkey, BreaksNothing) { play(); }

}  // namespace
}  // namespace kx
