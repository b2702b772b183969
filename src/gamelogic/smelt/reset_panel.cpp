/*
 * Lets the player pick a hero, previews the refund and asks for the reset once a short effect has
 * played. heroSelectBack is where the choice changes: it sets m_shown and m_hero together, draws
 * the hero and requests the refund, which returns through showResetGains. A successful reset
 * refreshes the panel, which ends in the same method with no hero.
 */
#include "gamecore/constants.h"
#include "gamecore/player/smelt.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/smelt/option_wnds.h"
#include "network/answer.h"
#include "network/msg_smelt.h"
#include "platform/log.h"

namespace kx {

namespace {

// Resets a hero to level 1 for a reset stone, and refunds all that was spent on him.
class kxHeroResetWnd : public SmeltPanel {
public:
    kxHeroResetWnd() : SmeltPanel("layout/smelt/hero_reset", RuleType_HeroReset) {
        auto pick = [this] { pickHeroToReset([this](const auto& hero) { heroSelectBack(hero); }); };
        get<SmeltSlot>("slot").onTap(pick);
        get<Button>("btnHero").onTap(pick);
        get<kxItem>("stone").refreshAward({EResourceType::Item, kResetStone, 1}, {.name = false});
        registerEvent(*this, Event_HeroResetSuccess, [this] { refresh(); });
        registerEvent(*this, Event_Update_Item, [this] { showStones(); });
    }

    void refreshResetItems(const std::vector<Award>& awards) {
        // An answer that arrives after the hero was dropped would otherwise bring the strip back.
        if (m_hero) m_gains.refreshGetItems(awards);
    }

private:
    static std::int64_t stones() { return kItemHandler.getItemCount(ECostType::HeroReset); }
    void showStones() { get<Label>("lbOwned").setText(str("当前拥有:", stones())); }

    void clear() override {
        showStones();
        m_gains.refreshGetItems();
        heroSelectBack(nullptr);
    }

    void showPresent() override {
        auto now = kHeroHandler.find(m_hero);
        // Compares the handles and not the contents. A hero with a new record is drawn and
        // calculated again, while one who is gone or now below kLowestResetLevel is dropped.
        if (now == m_shown) return;
        if (now && now->HeroBaseInfo.Level >= kLowestResetLevel) heroSelectBack(now);
        else clear();
    }

    void heroSelectBack(const kxHeroHandler::Held& hero) {
        m_shown = hero;
        // 0 stands for no hero, and onConfirm refuses it.
        m_hero = hero ? heldKey(*hero) : 0;
        get("slot").setVisible(!hero);
        get("hero").setVisible(hero != nullptr);
        if (!hero) return;
        auto& figure = get<kxHeroAvatar>("figure");
        figure.refresh(m_hero);
        figure.setAwake(hero->HeroBaseInfo.Awake > 0);
        figure.playLevelUp();
        bindHero(get("hero"), hero->HeroBaseInfo);
        send(GS_Smelt_HeroResetCalc_Req{.TemplateId = m_hero});
    }

    // The request is sent when the effect has ended, unless another hero has been chosen meanwhile.
    void onConfirm() override {
        constexpr double kEffectTime = 1;
        // The hero is tested first, so the window with ways to get a stone opens only once there
        // is someone to reset.
        if (refuse(!m_hero, "请选择武将") ||
            refuse(stones() < 1, [] { showGetWayWnd(EResourceType::Item, kResetStone); }))
            return;
        playEffect();
        // Pressing again within the second restarts the wait, as after() replaces the pending
        // step, so one request goes out and not two. If showPresent drops the hero meanwhile,
        // m_hero is 0 and no longer equals pressedFor.
        after(kEffectTime, [this, pressedFor = m_hero] {
            if (m_hero == pressedFor) send(GS_Smelt_HeroResetConfirm_Req{.TemplateId = m_hero});
        });
    }

    GainsStrip m_gains{get("gains")};
    int m_hero = 0;
    kxHeroHandler::Held m_shown;  // as he was when he was drawn
};

void showResetGains(const Answer& answer) {
    // An answer without the list is logged and dropped, leaving the strip as it was.
    if (!answer["AwardList"]) return echoWarning("invalid awardList");
    if (auto* panel = foundPanel<kxDecomposeHeroOptions, kxHeroResetWnd>())
        panel->refreshResetItems(answer.get<std::vector<Award>>("AwardList"));
}
ANSWER(GS_Smelt_HeroResetCalc_Ack, showResetGains)

}  // namespace

Ref<SmeltPanel> createHeroResetWnd() { return make<kxHeroResetWnd>(); }

}  // namespace kx
