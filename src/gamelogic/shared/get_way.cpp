/*
 * Builds the list of a resource's sources and the two windows that hold it, one for any resource
 * and one for a hero. A refresh empties the list and adds composing, the story level, the elite
 * levels and then the other ways, in that order. A row either sweeps a level in place or hides the
 * host window and opens the destination. While a window is open, update events rewrite only the
 * counts and the elite rows, so the list is not rebuilt and keeps its place.
 */
#include "gamelogic/shared/get_way.h"

#include "gamebase/colors.h"
#include "gamebase/fill_text.h"
#include "gamecore/audio.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/icons.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/hero_art.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/bag/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/tip_common.h"
#include "gamelogic/story/openers.h"
#include "network/answer.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// How a kind of source is presented, and the link that leads there.
struct GetWay {
    int id = 0;  // an EItemGetWayType; 0 is the fallback row
    std::string name, desc, icon, link;
};
RECORD(GetWay, id, name, desc, icon, link)
Table<GetWay> kxGetWayTable{{.file = "config/resource/getWayCsv", .key = by(&GetWay::id), .fallback = TableKey(0)}};

constexpr int kManySweeps = 10, kDefaultNameQuality = 3;

}  // namespace

// ---- The rows ----

void kxGetWayList::refresh(EResourceType type, int id, kxBaseWnd* from) {
    m_from = from;
    // `m_elites` holds plain pointers to rows of this list, so both must be emptied together;
    // otherwise `refreshElites` would write to rows that are gone.
    m_list.removeAll();
    m_elites.clear();
    const Item* item = type == EResourceType::Item ? kxItemTable.getRecord(id) : nullptr;
    if (item && !item->itemCompose.empty()) addCompose(id);
    if (int level = kxGetWayItemTable.getWaysMaxForce(id); level != kNoStoryLevel) addLevel(level, false);
    std::vector<int> elites = kxGetWayItemTable.getWaysForceEliteIds(id);
    std::ranges::sort(elites);
    for (int level : elites) addLevel(level, true);

    std::vector<EItemGetWayType> ways;
    for (const ItemWay& way : kxGetWayHandler::getWaysNoForce(id)) ways.push_back(way.wayType);
    // For money the id is an `EMoneyType`, and some currencies have ways of their own in addition
    // to those from the table.
    if (type == EResourceType::Money) {
        using enum EItemGetWayType;
        switch (static_cast<EMoneyType>(id)) {
            case EMoneyType::HeroSoul: ways.push_back(GetWay_HeroSoul); break;
            case EMoneyType::EquipSoul: ways.insert(ways.end(), {GetWay_EquipSoul, GetWay_EquipSmelt}); break;
            case EMoneyType::Arena: ways.push_back(GetWay_Arena); break;
            case EMoneyType::EquipHole: ways.push_back(GetWay_EquipHole); break;
            default: break;
        }
    }
    // With no way found, the value 0 is added, which selects the fallback row of the table, so the
    // title never stands above nothing.
    if (ways.empty()) ways.push_back({});
    addTitle("获取途径");
    for (EItemGetWayType way : ways) addWay(way);
    m_list.layout();
    m_list.showStart();
}

// The list keeps the row, so the reference stays good after the local pointer goes, until
// `refresh` empties the list.
Panel& kxGetWayList::add(std::string_view layout) {
    auto row = make<Panel>(layout);
    m_list.add(row);
    return *row;
}

void kxGetWayList::addTitle(std::string_view title) {
    add("layout/shared/tb_getway_title").get<Label>("title").setText(std::string(title));
}

// Runs `go`, and makes the window that it opens return to the caller.
void kxGetWayList::follow(const std::function<void()>& go) {
    m_host.hide();
    // This must be a copy, since `go` can change the scene's own list. If the last window was not
    // in it before, `go` has opened it: from {A} to {A, B}, B is made to return to `m_from`. If
    // `go` opens nothing new, no window is linked.
    auto before = kxWndScene::current().shown();
    go();
    auto& shown = kxWndScene::current().shown();
    if (m_from && !shown.empty() && !std::ranges::count(before, shown.back())) shown.back()->setPrevWnd(m_from.get());
}

void kxGetWayList::addWay(EItemGetWayType way) {
    // The result is used without a null check, which relies on the fallback row 0 for ways that
    // the table lacks.
    const GetWay& row = *kxGetWayTable.getRecord(way);
    Panel& cell = add("layout/shared/tb_getway");
    cell.get<Label>("name").setText(row.name);
    cell.get<Label>("desc").setText(row.desc);
    setPicture(cell.get<Sprite>("icon"), row.icon);
    // Grey is only a look here: the go button keeps its handler, and a link that cannot be
    // followed is dealt with when it is tapped.
    cell.setGrey(kxFunHelper::isLockNoTip(kxGetWayHandler::functionOf(way)));
    auto& go = cell.get<Button>("go");
    go.setVisible(!row.link.empty());
    // `row` belongs to the table at namespace level, not to this call, so the handler may hold a
    // reference to it.
    go.onTap([this, &row] {
        // `follow` reads `m_from` only after this function returns, so clearing it here still
        // prevents the link.
        follow([&] {
            if (!kxLinkHelper::execLink(row.link)) m_from = {};  // The lock tip must not hide the caller.
        });
    });
}

void kxGetWayList::addCompose(int itemId) {
    addTitle("合成途径");
    Panel& cell = add("layout/shared/tb_getway");
    cell.get<Label>("name").setText("道具合成");
    cell.get<Label>("desc").setText("合成道具获得");
    setPicture(cell.get<Sprite>("icon"), "icons/smelting");
    auto& go = cell.get<Button>("go");
    go.setTitle("合成");
    // This does not go through `follow`, so the compose window is not made to return to `m_from`.
    go.onTap([this, itemId] {
        showComposeWnd(itemId, 2);
        m_host.hide();
    });
}

// Adds a story or elite level, with sweep buttons if it can be swept and a go button otherwise.
void kxGetWayList::addLevel(int id, bool elite) {
    // Only one of the two tables is searched, so exactly one pointer can be set. Below, `story`
    // being null therefore means an elite level.
    const ForceLevel* story = elite ? nullptr : kxForceLevelTable.getRecord(id);
    const ForceEliteLevel* special = elite ? kxForceEliteLevelTable.getRecord(id) : nullptr;
    if (!story && !special) return;
    Panel& row = add("layout/shared/tb_getway_level");
    fillAwards(row.get("awards"), story ? story->awardList : special->awards(), {.name = false});
    row.get<Label>("title").setText(
        str(elite ? "精英副本 " : "主线进度 ", levelLabel(id), elite ? " " : "", elite ? special->name : story->name));
    row.get<Label>("opens").setText(str("通关", levelLabel(id), "开启"));
    // Whether the level can be swept decides which half of the row is shown: the sweep buttons or
    // the go button with its condition.
    bool passed =
        elite ? kForceEliteHandler.getForceEliteCanFightSweep(id).sweep : kForceHandler.getForceCanFightSweep(id).sweep;
    row.get("notOpen").setVisible(!passed);
    row.get("open").setVisible(passed);

    // The handlers copy the id, the kind and the count, because they run long after this call has
    // ended.
    auto bind = [&](std::string_view name, int count) {
        row.get<Button>(name).onTap(
            [id, elite, count] { elite ? sweepElite(id, count) : sweepStory(id, count, true); });
    };
    bind("once", 1);
    // The "many" button of an elite level depends on the attempts left today, so `refreshElites`
    // binds it. A story level always sweeps `kManySweeps` times.
    if (elite) m_elites.emplace_back(id, &row);
    else bind("many", kManySweeps);
    row.get<Label>("costOnce").setText(str(elite ? kForceEliteBaseTable->constTili : kStoryStamina));
    // For an elite level this is only a first value, which `refreshElites` replaces at the end of
    // this method.
    row.get<Label>("costMany").setText(str(kManySweeps * kStoryStamina));
    row.get<Label>("left").setText("");
    row.get<Button>("go").onTap([this, id, story, special] {
        int chapter = chapterOfLevel(id);
        if (story) {
            const Force* force = kxForceTable.getRecord(chapter);
            int level = force ? force->roleLvl : 0;
            // The story is refused only if the chapter is not passed and the player's level is too
            // low. A chapter without a row gives level 0, so the level never refuses it.
            if (refuse(!kForceHandler.isForcePass(chapter) && g_Self.getLevel() < level,
                       fillText("主公%d级解锁", level)))
                return;
            // The host is hidden only after the checks, so a refusal leaves the player in this
            // window.
            m_host.hide();
            return showForceLevelWnd(kForceHandler.getCurForceId());
        }
        const ForceElite* force = kxForceEliteTable.getRecord(chapter);
        int mainId = force ? force->mainId : 0;
        if (refuse(!kForceHandler.isForcePass(mainId), fillText("通过主线第%d章解锁", mainId))) return;
        m_host.hide();
        showForceEliteDetailWnd(*special);
    });
    // This needs the new row to be in `m_elites` already. It also rewrites the elite rows added
    // before, which does no more than repeat their values.
    if (elite) refreshElites();
}

void kxGetWayList::refreshElites() {
    for (auto& [id, row] : m_elites) {
        auto today = kForceEliteHandler.getForceEliteLevelInfo(id);
        // With 3 attempts a day and 1 used, 2 are left: the button offers 2 sweeps at twice
        // `constTili`. With none left, the price of one sweep is shown instead of 0.
        int left = today.DailyCount - today.CombatCount;
        row->get<Label>("left").setText(fillText("今日剩余%d次", left));
        row->get<Label>("costMany").setText(str(kForceEliteBaseTable->constTili * std::max(left, 1)));
        auto& many = row->get<Button>("many");
        many.setTitle(left > 1 ? str("扫荡", left, "次") : "扫荡");
        // The handler holds the count of this moment, so it must be set again whenever the count
        // changes.
        many.onTap([id = id, left] { sweepElite(id, left); });
    }
}

// ---- Any resource ----

kxGetWayWnd::kxGetWayWnd() {
    // Sweeping or composing can change what the player holds while the window is open, so the
    // count follows these events.
    for (GameEvent event : {Event_Update_Item, Event_Update_Money, Event_Update_Equip, Event_Update_FragHero})
        registerEvent(*this, event, [this] { refreshDetail(); });
    registerEvent(*this, Event_Update_ForceElite, [this] { m_ways.refreshElites(); });
}

// The fields are set before `refreshDetail`, which reads them and is also called by the events. A
// `need` of 0 means that no amount is asked for.
void kxGetWayWnd::refresh(EResourceType type, int id, kxBaseWnd* from, std::int64_t need) {
    m_type = type;
    m_id = id;
    m_need = need;
    auto resource = g_DataConfig.getResourceRecord(type, id);
    // An unknown resource closes the window before the list is touched.
    if (!resource) return hide();
    m_item.refreshAward({type, id, 0}, {.name = false, .number = false});
    m_name.setText(resource->name);
    kxUtil::setColorName(m_name, resource->quality ? resource->quality : kDefaultNameQuality);
    refreshDetail();
    m_ways.refresh(type, id, from);
}

void kxGetWayWnd::refreshDetail() {
    std::int64_t held = getResourceByType(m_type, m_id);
    // Holding 20 of 50 shows "20/50" and counts as not enough. Without a need only the held amount
    // is shown, and it counts as enough.
    m_count.setText(m_need ? str(held, "/", m_need) : str(held));
    setEnough(m_count, held >= m_need);
}

// ---- A hero ----

kxGetWayNewHeroWnd::kxGetWayNewHeroWnd() {
    registerEvent(*this, Event_Update_ForceElite, [this] { m_ways.refreshElites(); });
    registerEvent(*this, Event_Update_FragHero, [this] { refreshCount(); });
    for (std::size_t i = 0; i < m_skills.size(); ++i) {
        // The icon's own touch is switched off in favour of the hold below, which shows the skill
        // tip at once, a single time, and hides it when the hold ends.
        m_skills[i]->setItemTouch(ItemTouch::None);
        m_skills[i]->setEnabled(true);
        m_skills[i]->setHold(
            {.after = 0,
             .every = HoldSpec::once,
             .onHold =
                 [this, slot = static_cast<int>(i) + 1] {
                     // The skill is looked up when the hold starts, so handlers set once in the
                     // constructor serve whichever hero is shown. Slots count from 1, but
                     // `m_skills` from 0.
                     const HeroSkill* skill = kxHeroSkillTable.getRecord(kxHeroTable.getHeroSkillId(m_heroId, slot));
                     if (skill)
                         open<kxSkillDescTipsWnd>(0, *skill, slot)
                             .refreshPos(m_skills[static_cast<std::size_t>(slot) - 1]->screenPoint({55, 55}));
                 },
             .onEnd = [] { hide<kxSkillDescTipsWnd>(); }});
    }
}

void kxGetWayNewHeroWnd::refresh(int heroId) {
    m_heroId = heroId;
    m_item.refreshAward({EResourceType::HeroFrag, heroId, 0}, {.name = false, .number = false});
    refreshCount();
    if (const Hero* hero = kxHeroTable.getRecord(heroId)) {
        get<Label>("name").setText(hero->name);
        g_Audio.playSound(kxHeroAvatarTable.getAvatarSoundPath(hero->avatarId, EAvatarSoundType::Click));
    }
    // A skill id of 0 means that the hero has nothing in this slot, so its icon is hidden and not
    // filled.
    for (std::size_t i = 0; i < m_skills.size(); ++i) {
        int skill = kxHeroTable.getHeroSkillId(heroId, static_cast<int>(i) + 1);
        if (skill)
            m_skills[i]->refresh(
                {.icon = kxIconHelper::getSkillIconPath(skill), .frame = kxColor::getOtherFrameTex(1)});
        m_skills[i]->setVisible(skill != 0);
    }
    // No caller is passed, so windows opened from these rows are not made to return to one.
    m_ways.refresh(EResourceType::HeroFrag, heroId);
}

void kxGetWayNewHeroWnd::refreshCount() {
    get<Label>("count").setText(
        str(kHeroFragHandler.count(m_heroId), "/", kHeroFragHandler.getHeroComposeNeeds(m_heroId)));
}

}  // namespace kx
