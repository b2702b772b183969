#include "gamelogic/city/walkers.h"

#include "gamebase/layout.h"
#include "gamecore/constants.h"
#include "gamecore/event.h"
#include "gamecore/foreign_text.h"
#include "gamecore/player/friends.h"
#include "gamecore/tables/resources.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/city/main_scene.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_friends.h"
#include "platform/sys/random.h"
#include "platform/ui/button.h"

#include <cmath>

namespace kx {

void setNameTag(Node& tag, const std::string& name) {
    constexpr double kMargins = 24;
    auto& text = get<Label>(tag, "name");
    text.setText(name);
    Node& ground = get(tag, "ground");
    ground.setSize({text.size().width + kMargins, ground.size().height});
}

struct WalkerKind {
    EFormationTip card;  // the variant of the player card that a tap opens
    Color name;
    double scale;
};

namespace {

constexpr Point kOffStage{-2400, 0};
constexpr int kEach = 10, kPause = 3;  // figures of a kind; seconds until the next one comes
constexpr double kSpeed = 100;
constexpr int kBeforeFigures = ZORDER_TOP - 1;

constexpr WalkerKind kFriend{EFormationTip::Friend, {255, 251, 147}, 0.7},
    kRecommended{EFormationTip::Stranger, {194, 255, 114}, 0.8};

}  // namespace

// One figure that walks through the city as another player. At each stop he may say something.
class Walker : public Panel {
public:
    using Say = std::function<void(const Walker&, const std::string& words)>;
    Walker(const WalkerKind& kind, Say say) : Panel("layout/city/walker"), m_kind(kind), m_say(std::move(say)) {
        setAnchor({0.5, 0});
        setPosition(kOffStage);
        setVisible(false);
        m_tag->setVisible(false);
        get("figure").setScale(kind.scale);
        auto& name = kx::get<Label>(*m_tag, "name");
        TextStyle style = name.style();
        style.color = kind.name;
        name.setStyle(style);
        auto& touch = get<Button>("touch");
        touch.setTapDistance(kTapInList);
        touch.setSwallows(false);
        touch.onTap([this] { onTapped(); });
    }

    bool walks() const { return visible(); }
    std::int64_t player() const { return m_player.RoleId; }  // 0: nobody yet
    const Ref<Node>& tag() const { return m_tag; }

    // The name goes with him, but lies before all figures.
    void setPosition(Point feet) override {
        constexpr double kNameHeight = 110;
        Panel::setPosition(feet);
        m_tag->setPosition(feet + Point{0, kNameHeight});
    }

    void setPlayer(const RoleBaseInfo& player) {
        m_player = player;
        setNameTag(*m_tag, plainLine(player.RoleName));
        m_figure.refreshHeroTemplateId(player.HeadId);
    }

    // Walks in from off stage, stops at a few random places and leaves. The very first figure starts in the city.
    void stroll(bool first) {
        std::vector<Point> route;
        if (!first) route.push_back(kOffStage);
        for (int stops = randomBetween(4, 6); stops > 0; --stops)
            route.emplace_back(randomBetween(-2000, 630), randomBetween(-40, 70));
        route.push_back(kOffStage);
        setPosition(route[0]);
        setVisible(true);
        Steps all;
        for (std::size_t i = 1; i < route.size(); ++i) {
            Point from = route[i - 1], to = route[i];
            double distance = std::hypot(to.x - from.x, to.y - from.y);
            all.call([this, from, to] { walk(to.x > from.x); })
                .moveTo(to, (distance + randomBetween(10, 100)) / kSpeed)
                .call([this] { rest(); })
                .wait(kPause);
        }
        play(*this, all.hide());
    }

private:
    void walk(bool right) {
        m_moves = true;
        m_figure.setMirrored(right);
        m_figure.setAnimation("run", true);
    }

    void rest() {
        m_moves = false;
        m_figure.playAnimationOnce("win", "idle");
        if (const Hero* hero = kxHeroTable.getRecord(m_player.HeadId))
            m_say(*this, randomBetween(0, 1) ? hero->shortWord1 : hero->shortWord2);
    }

    // The same tap may have opened the building behind the figure, which then has precedence.
    void showCard() const {
        if (g_MainScene && g_MainScene->isOnlyMainVisible())
            askTipPlayer(m_player.RoleId, m_player.ServerId, m_kind.card);
    }

    void onTapped() {
        if (!m_player.RoleId) return;
        pause();
        m_figure.playAnimationOnce("win", "idle");
        play(m_figure, steps().call([this] { showCard(); }).wait(2).call([this] {
            resume();
            m_figure.setAnimation(m_moves ? "run" : "idle", true);
        }));
    }

    const WalkerKind& m_kind;
    Say m_say;
    RoleBaseInfo m_player;
    bool m_moves = false;  // false while the figure rests at a stop
    kxUIAnimation& m_figure = get<kxUIAnimation>("figure");
    Ref<Node> m_tag = make<Panel>("layout/city/walker_name");
};

kxMainWnd_Earth::kxMainWnd_Earth(Panel& city) {
    Node& street = city.get("street");
    for (auto doors : {"farDoors", "nearDoors"})
        for (auto& building : city.get(doors).children())
            for (auto name : {"tip", "marker", "discount", "champion", "ground"})
                if (Node* sign = building->find(name)) m_signs.push_back(sign);
    for (auto [kind, walkers] : {std::pair(&kFriend, &m_friends), std::pair(&kRecommended, &m_recommended)})
        for (int i = 0; i < kEach; ++i) {
            walkers->push_back(make<Walker>(*kind, [this](auto& walker, auto& words) { say(walker, words); }));
            street.add(walkers->back());
            street.add(walkers->back()->tag(), kBeforeFigures);
            m_nearestFirst.push_back(walkers->back().get());
        }
    street.add(m_words, ZORDER_TOP);
    m_words->setVisible(false);
    registerEvent(street, Event_FriendRecommend, [this] {
        if (m_first) sendIn();
    });
    send(GS_Friends_Recommend_Req{});
    kx::eachSecond(street, [this, &street] {
        if (street.allVisible()) eachSecond();  // not behind a full-screen window
    });
    constexpr double kNamesEvery = 0.1;
    alongside(street, steps().forever(steps().wait(kNamesEvery).call([this, &street] {
        if (street.allVisible()) showNames();
    })));
}

kxMainWnd_Earth::~kxMainWnd_Earth() = default;

static Rect screenBox(const Node& node) { return node.toScreen().box({0, 0, node.size().width, node.size().height}); }

void kxMainWnd_Earth::takeSigns() {
    m_taken.clear();
    for (const Node* sign : m_signs)
        if (sign->allVisible()) m_taken.push_back(screenBox(*sign));
}

bool kxMainWnd_Earth::isFree(Rect box) const {
    return std::ranges::none_of(m_taken, [box](Rect other) {
        Rect common = box.cut(other);
        return common.width > 0 && common.height > 0;
    });
}

// One at a time speaks, before all others, and not where a sign or an edge of the screen would cut his words.
void kxMainWnd_Earth::say(const Walker& walker, const std::string& words) {
    if (m_words->visible() || words.empty()) return;
    setWords(*m_words, words);
    m_words->setPosition(walker.position() + Point{0, walker.size().height + 10});
    takeSigns();
    Rect box = screenBox(m_words->get("bubble"));
    if (box.x >= 0 && box.x + box.width <= g_Layout.FRAME_WIDTH && isFree(box))
        play(*m_words, steps().show().wait(kPause).hide());
}

void kxMainWnd_Earth::eachSecond() {
    for (auto* walkers : {&m_friends, &m_recommended})
        for (auto& walker : *walkers)  // Lower figures are drawn in front.
            if (Point at = walker->position(); walker->walks())
                walker->setOrder(static_cast<int>(std::ceil((640 - at.y) * 64 + at.x)));
    if (m_seconds++ % kPause == 0) sendIn();
}

// A name is there whole or not at all. Of two that would touch, the nearer figure's shows.
void kxMainWnd_Earth::showNames() {
    takeSigns();
    if (m_words->visible()) m_taken.push_back(screenBox(m_words->get("bubble")));
    std::ranges::sort(m_nearestFirst, std::greater(), &Walker::order);
    for (const Walker* walker : m_nearestFirst) {
        Node& tag = *walker->tag();
        Rect box = screenBox(get(tag, "ground"));
        tag.setVisible(walker->walks() && isFree(box));
        if (tag.visible()) m_taken.push_back(box);
    }
}

// Sends in at most one figure of each kind: one that has left returns, or else a new player appears.
void kxMainWnd_Earth::sendIn() {
    constexpr int kTries = 9;
    auto sendOne = [this](std::vector<Ref<Walker>>& walkers, const auto& guests) {
        auto free = std::ranges::find_if(walkers, [](auto& walker) { return !walker->walks(); });
        if (guests.empty() || free == walkers.end()) return;
        for (int i = 0; i < kTries && !(*free)->player(); ++i) {
            const RoleBaseInfo& guest =
                guests[static_cast<std::size_t>(randomBetween(0, static_cast<int>(guests.size()) - 1))].RoleBaseInfo;
            if (std::ranges::none_of(walkers, [&](auto& walker) { return walker->player() == guest.RoleId; }))
                (*free)->setPlayer(guest);
        }
        if ((*free)->player()) (*free)->stroll(std::exchange(m_first, false));
    };
    sendOne(m_recommended, *gameDataOrEmpty<FriendRecommendList>());
    sendOne(m_friends, *gameDataOrEmpty<FriendsList>());
}

}  // namespace kx
