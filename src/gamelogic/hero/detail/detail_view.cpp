/*
 * Builds and refreshes the hero's page: his figure, his equipment slots and the tabs that lead to
 * his growth. One table describes the tabs, and the setup, the visibility and the selection all
 * read it. Each refresh stores the hero first and then passes him to the figure, the slots and the
 * tabs, whose dots read the stored hero. The buttons send requests or open other windows and
 * change no hero data themselves.
 */
#include "gamelogic/hero/detail/detail_view.h"

#include "gamecore/audio.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/review_flags.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/hero/detail/hero_page.h"
#include "gamelogic/hero/hero_answers.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/money_panel.h"
#include "network/msg_hero.h"
#include "platform/stage.h"

namespace kx {
namespace {

// A locked tab that stays shown answers a tap with the reason for its lock, through isLockAndTip.
// A hidden one disappears until its function is unlocked.
enum class WhileLocked { Shown, Hidden };

// The tabs, in the order of EHeroDetailTab.
const struct HeroTab {
    // The key names both the tab in m_tabs and its node in the layout, so the two must match.
    std::string_view key;
    std::unique_ptr<HeroPage> (*create)(HeroPage::Place);
    EFuncType function;
    WhileLocked whileLocked;
    // Decides whether the tab carries a dot, which marks something that the hero can do there now.
    bool (*due)(const HeldHero&);
} kTabs[] = {
    {"Detail",
     createHeroDetailDetailPanel,
     {},
     WhileLocked::Shown,
     [](const HeldHero& hero) { return kHeroHandler.getHeroCanUpgrade(hero); }},
    {"Skill", createHeroDetailSkillPanel, EFuncType::HeroSkill, WhileLocked::Hidden,
     [](const HeldHero& hero) { return kHeroHandler.getHeroCanskillUp(hero); }},
    {"Phase", createHeroDetailJuexingPanel, EFuncType::HeroQuality, WhileLocked::Hidden,
     [](const HeldHero& hero) { return kHeroHandler.getHeroCanPhaseUp(hero); }},
    {"StarUp", createHeroDetailWnd_StarupPanel, EFuncType::HeroStar, WhileLocked::Hidden,
     [](const HeldHero& hero) { return kHeroHandler.getHeroCanStarUp(hero.HeroBaseInfo); }},
    {"XiLian", createHeroDetailXiliangPanel, EFuncType::HeroXiulian, WhileLocked::Hidden,
     [](const HeldHero& hero) { return kHeroHandler.getHeroCanXiLian(hero); }},
    {"Fate", createHeroFateDetailPanel, EFuncType::Fate, WhileLocked::Shown, [](const HeldHero&) { return false; }},
};

}  // namespace

// The slots are given the member onWornSlot, because the parameter onWorn has already been moved
// from.
kxHeroDetailWnd::kxHeroDetailWnd(kxBaseWnd& parent, kxMoneyPanel& money, std::function<void(EEquipType)> onWorn)
    : Panel("layout/hero/heroDetail"), wndParent(parent), onWornSlot(std::move(onWorn)), m_money(money),
      m_avatar(get<kxHeroAvatar>("heroAvatar")), m_slots(*this, onWornSlot) {
    initTabs();
    get<Button>("btnAvatar").onTap([this] { onAvatarTouch(); });
    get<Button>("btnShow").onTap([this] { onAvatarShow(); });
    get<Button>("btnHeroAwake").onTap([this] {
        // An awakeId of 0 means that the hero has no awakening; the player is told so and no
        // window opens.
        if (!refuse(kxHeroTable.getRecord(heroId())->awakeId == 0, "此武将未开启觉醒")) showHeroAwakeWnd(heroId());
    });
    get<Button>("btnHeroSwap").onTap([this] { pickHeroToSwapWith(heroId()); });
    get<Button>("btnTakeOn").onTap([this] { send(GS_Hero_EquipTakeon_Req{.TemplateId = heroId()}); });
    get<Button>("btnHeroDown").onTap([this] {
        // The id is taken when the question is asked, so the answer concerns that hero even if the
        // page shows another by then.
        ask(*this, "确定一键卸下所有装备吗？", [id = heroId()] { send(GS_Hero_EquipTakeoff_Req{.TemplateId = id}); });
    });
}

void kxHeroDetailWnd::initTabs() {
    std::vector<Tab> tabs;
    // The callbacks keep references to the rows, which is sound because kTabs lives as long as the
    // program.
    for (const HeroTab& tab : kTabs)
        tabs.push_back({.key = std::string(tab.key),
                        .page = [this, &tab](Node& layer, Button&) { return tab.create({*this, layer}); },
                        .bopen = [&tab] { return !kxFunHelper::isLockAndTip(tab.function); },
                        .dot = [this, &tab] { return m_hero && tab.due(*m_hero); }});
    m_tabs.initTab(std::move(tabs));
}

void kxHeroDetailWnd::refreshDetail(const kxHeroHandler::Held& hero, const Hero& row) {
    // This must precede the assignment below, as it compares the new hero with the one shown so
    // far. An update of the same hero does not load his figure again.
    if (!m_hero || heroId() != row.id) m_avatar.refresh(row.id);
    m_hero = hero;
    refreshAvatar(row);
    m_slots.refresh(*hero, row);
    get("btnHeroAwake").setVisible(!g_TESTCheck && canAwaken(hero->HeroBaseInfo));

    // The locks are checked on each refresh, so a newly unlocked tab appears with the next data.
    // The tabs are arranged only after that, when it is settled which of them are visible.
    for (const HeroTab& tab : kTabs)
        get(tab.key).setVisible(tab.whileLocked == WhileLocked::Shown || !kxFunHelper::isLockNoTip(tab.function));
    arrange(get("tabs"));
    // This comes last, so that the tabs work with the hero stored above.
    m_tabs.onData();
}

// The enum counts from 1 and the table from 0: value 3 selects row 2, "Phase". The value must lie
// between 1 and 6, the number of rows.
void kxHeroDetailWnd::onTouch(EHeroDetailTab tab) { m_tabs.selectTab(kTabs[static_cast<int>(tab) - 1].key); }

void kxHeroDetailWnd::setHeroDetailTabMoney() {
    // The cast holds because every page in m_tabs comes from a create function that returns a
    // HeroPage. Without an open page the money panel stays as it is.
    if (auto* page = static_cast<HeroPage*>(m_tabs.page()))
        m_money.setMoneyTypeList({EMoneyType::Diamond, EMoneyType::Gold, page->currency});
}

// ---- The figure ----

void kxHeroDetailWnd::refreshAvatar(const Hero& row) {
    const HeroBaseInfo& info = m_hero->HeroBaseInfo;
    // The flag is read and cleared in one step, so one level-up plays its sound and animation
    // once, however many refreshes follow.
    if (std::exchange(kHeroSuccesses.level, false)) {
        g_Audio.playSound(AudioDefine::UI_HERO_UPGRADE);
        m_avatar.playLevelUp();
    }
    m_avatar.setAwake(info.Awake > 0);
    bindHero(get("namePlate"), info);
    get<Label>("lbLevel").setText(str(info.Level, "级"));
    get<Label>("lbPower").setText(str(info.FV));
    get<Label>("lbSpeed").setText(str(kxHeroHelper::getHeroAttributeTable(m_hero->AttrList)[EAttrType::Speed]));
    get<Label>("lbBubble").setText(row.desc0);
    showBubble();
    get("btnShow").setVisible(row.cardShow);
}

void kxHeroDetailWnd::showBubble() {
    constexpr double kShownFor = 5;  // seconds
    Node& bubble = get("speech");
    // The last run ended by hiding the bubble, so it has to be made visible again before the wait
    // starts.
    bubble.setVisible(true);
    play(bubble, steps().wait(kShownFor).hide());
}

void kxHeroDetailWnd::onAvatarTouch() {
    constexpr double kCooldown = 1.5;  // seconds until the next touch counts
    // A tap at 10.0 seconds sets the limit to 11.5. One at 11.0 is ignored and does not extend the
    // limit; one at 11.5 counts again.
    if (stage().now() < m_avatarRests) return;
    m_avatarRests = stage().now() + kCooldown;
    showBubble();
    playHeroVoice(heroId());
    m_avatar.playRandomAnimation();
}

void kxHeroDetailWnd::onAvatarShow() { showNewBossWnd(heroId(), {}); }

}  // namespace kx
