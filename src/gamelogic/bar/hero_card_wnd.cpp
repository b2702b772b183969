/*
 * Plays one card after another from a queue of hero ids. refresh adds to the queue and starts it
 * if it is idle, showNext takes the next id, and refreshDetail resets the scene and schedules the
 * steps of the card. A tap moves on, and when the queue is empty finish hides the window and runs
 * the collected callbacks. Those of every call wait until the whole queue has been shown.
 */
#include "gamecore/audio.h"
#include "gamecore/backdrop.h"
#include "gamecore/tables/bar.h"
#include "gamecore/tables/resources.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/bar/bar_parts.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/button.h"
#include "platform/ui/layout.h"

#include <deque>

namespace kx {
namespace {

// Seconds from the start of a card.
constexpr double kShadowAt = 1 / 3., kLitAt = 1, kLoopAt = 1.5, kReadyAt = 11 / 6.;
// Seconds that the exit effects get after the last card.
constexpr double kLeaving = 0.9;
constexpr Color kShadow = Color::hex(0x140a06);

// Reveals new heroes one after the other. Each appears as a silhouette against the colour of his rarity, and is then
// lit and named. Heroes that arrive meanwhile are queued.
class kxBarGetHeroCardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/bar/bar_herocard",
                                  .fullScreen = true,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndBarGetHeroCard"};

    kxBarGetHeroCardWnd() {
        setCascadeAll(true);
        m_continue.onTap([this] { onTouchTest(); });
    }

    void refresh(const std::vector<Award>& heroes, const std::function<void()>& next) {
        for (const Award& hero : heroes) m_waiting.push_back(hero.Id);
        if (next) m_next.push_back(next);
        // Only the first call starts a card; later ones just queue, so the card on show is not cut
        // short.
        if (!std::exchange(m_running, true)) showNext();
    }

private:
    void showNext() {
        if (m_waiting.empty()) return finish();
        refreshDetail(m_waiting.front());
        m_waiting.pop_front();
    }

    void refreshDetail(int heroId) {
        const Hero* hero = kxHeroTable.getRecord(heroId);
        bool top = drawnRarity(heroId) == ERarityType::S;
        // An unknown hero leaves the picture as it was, but the steps below still run, so the
        // queue cannot get stuck on him.
        if (hero) {
            bindRecruit(m_cardLayer, heroId);
            Node& land = get("land");
            land.removeChildren();
            land.emplace<Backdrop>(countryScene(hero->country));
            for (int layer : {1, 2}) {
                // A rarity that prints as 4 gives "ui_chouka2_zhengka4_1" for the first layer,
                // which names both the folder and the file in it.
                std::string effect = str("ui_chouka2_zhengka", hero->rarity, '_', layer);
                get<kxUIAnimation>(str("effect", layer)).refreshBone(str("effect/rig/", effect, '/', effect));
            }
        }
        get("topOnly").setVisible(top);
        get("black").setVisible(true);
        setSeeThrough(false);
        m_cardLayer.setVisible(true);
        m_continue.setVisible(false);
        playTimeline(panel(), "enter");
        playEffects("enter", false);
        g_Audio.playSound(AudioDefine::UI_NEWHERO);
        playHeroVoice(heroId);

        m_figure.setTint(kShadow);
        // Measured from the fixed m_ground, so the lifts of successive cards do not add up. It
        // must follow bindRecruit, because lift reads the skeleton of the hero now shown.
        m_stand.setPosition(m_ground + Point{0, lift()});
        m_stand.setVisible(false);
        m_stand.setScale(0.8);
        m_figure.setAnimation("idle", true);
        play(m_stand, steps().wait(kShadowAt).show().scaleTo(1, 1 / 6.));
        // The waits are differences between the times above: lit at 1 s, looping effects 0.5 s
        // later, and the button after another third of a second. The silhouette has appeared and
        // grown to full size by 0.5 s.
        play(m_cardLayer, steps()
                              .wait(kLitAt)
                              .call([this, top] {
                                  m_figure.setTint({});
                                  if (top) g_Audio.playSound(AudioDefine::UI_HERO_STAR);
                              })
                              .wait(kLoopAt - kLitAt)
                              .call([this] { playEffects("loop", true); })
                              .wait(kReadyAt - kLoopAt)
                              .call([this] { m_continue.setVisible(true); }));
    }

    // How much higher one who sits or kneels is shown, so that his face is in the ring like all others.
    double lift() const {
        constexpr double kFace = 95;  // above the feet of one who stands
        auto head = m_figure.skeleton() ? m_figure.skeleton()->bone("head") : std::nullopt;
        // A head at 60 with a figure scale of 1 and a parent scale of 1.2 gives (95 - 60) * 1.2 =
        // 42. A head above 95 gives 0, as does a figure without a skeleton or head bone.
        return head ? std::max(0.0, kFace - head->y * m_figure.scale().y) * m_figure.parent()->scale().y : 0;
    }

    void onTouchTest() {
        // With more heroes waiting the next card starts at once; only the last one plays the exit.
        if (!m_waiting.empty()) return showNext();
        m_continue.setVisible(false);
        playEffects("exit", false);
        m_cardLayer.setVisible(false);
        get("black").setVisible(false);
        setSeeThrough(true);
        // Goes through showNext and not straight to finish, so heroes queued during the exit are
        // still revealed.
        play(m_cardLayer, steps().wait(kLeaving).call([this] { showNext(); }));
    }

    void finish() {
        // The callbacks are moved out before onHide clears them, and run after it has reset
        // m_running, so one of them may start a new reveal.
        auto all = std::exchange(m_next, {});
        hide();
        for (auto& next : all) next();
    }

    void playEffects(std::string_view clip, bool loop) {
        for (kxUIAnimation* effect : getAll<kxUIAnimation>("effect")) effect->setAnimation(clip, loop);
    }

    void onHide() override {
        // If this stayed set, the next refresh would only queue its heroes and show nothing.
        m_running = false;
        m_waiting.clear();
        m_next.clear();
        // Otherwise a pending step could bring up the next card in a hidden window.
        stopSteps(m_cardLayer);
        for (kxUIAnimation* effect : getAll<kxUIAnimation>("effect")) effect->free();
    }

    Node &m_cardLayer = get("layerCard"), &m_stand = get("stand");
    // Read before any card has moved the stand, and declared after m_stand because members are
    // initialised in that order.
    const Point m_ground = m_stand.position();
    kxUIAnimation& m_figure = get<kxUIAnimation>("figure");
    Button& m_continue = get<Button>("btnContinue");
    std::deque<int> m_waiting;
    std::vector<std::function<void()>> m_next;
    bool m_running = false;
};

}  // namespace

void showBarGetHeroCardWnd(const std::vector<Award>& heroes, std::function<void()> next) {
    open<kxBarGetHeroCardWnd>(heroes, next);
}

}  // namespace kx
