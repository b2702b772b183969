// Wearing and upgrading equipment, piece by piece and with the one-tap buttons; then the first level of the third
// chapter.
#include "gamecore/player/equips.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/guide/steps/ways.h"

namespace kx::guide {
namespace {

constexpr int kMenghuo = 2010, kZhurong = 2013;
constexpr int kChapter3Start = 3001, kChapter4Start = 4001;
constexpr EEquipType kFirstSlot = EEquipType::Mount, kSecondSlot = EEquipType::Cloak, kThirdSlot = EEquipType::Weapon;
constexpr int kByHandUpTo = 4;  // The first piece is upgraded one level at a time up to this level.

std::string iconOf(EEquipType slot) { return str("equipSlot", static_cast<int>(slot), "/spriteIcon"); }

bool canFill(EEquipType slot) {
    return kHeroHandler.find(kMenghuo) && !kHeroHandler.getHeroEquipByPos(kMenghuo, slot) &&
           !kEquipHandler.getEquipByHeroPos(slot, kxHeroTable.getRecord(kMenghuo)->heroType).empty();
}

void wear(GuideScript& script, EEquipType slot) {
    if (!canFill(slot)) return;
    script.point(iconOf(slot))
        .in("wndEquipSelect")
        .point("btnSwap")
        .waitFor(Event_Update_Hero)
        .in("wndHeroEquipDetail");
}

void upgrade(GuideScript& script) {
    auto piece = kHeroHandler.getHeroEquipByPos(kMenghuo, kFirstSlot);
    if (!piece) return;
    script.point(iconOf(kFirstSlot)).point("tabUpgrade").milestone("hero_equip_upgrade");
    for (int level = piece->Level; level < kByHandUpTo; ++level) script.point("upgrade").waitFor(Event_Update_Hero);
    if (kHeroHandler.getHeroEquipByPos(kMenghuo, kSecondSlot))
        script.point(iconOf(kSecondSlot)).talk(5008).point("btnOpt10").waitFor(Event_Update_Hero).talk(5009);
    script.point("btnUpgradeAll").waitFor(Event_Update_Hero);
    script.point("btnEquip");
}

void dressHeroes(GuideScript& script) {
    leadToHero(script, kMenghuo, [](GuideScript& script) {
        startOnMap(script);
        leadToCity(script.talk(5007));
        script.milestone("login_maincity_2");
    });
    wear(script, kFirstSlot);
    wear(script.milestone("hero_wear_equip"), kSecondSlot);
    if (canFill(kThirdSlot)) script.talk(5013).point("btnTakeOn").waitFor(Event_Update_Hero);
    script.then(upgrade);
    if (kHeroHandler.find(kZhurong)) {
        script.point({kZhurong, "spriteIcon"});
        for (const char* button : {"btnTakeOn", "btnUpgradeAll"}) script.point(button).waitFor(Event_Update_Hero);
    }
    backToCity(script.milestone("login_world_map_4"));
}

// When an answer was lost, he may wear the first piece already, but its upgrade is still to be taught.
bool isLessonLeft() {
    auto piece = kHeroHandler.getHeroEquipByPos(kMenghuo, kFirstSlot);
    return piece ? piece->Level < kByHandUpTo : canFill(kFirstSlot);
}

const GuidePlan kxGuideWearEquip(GUIDE_STEP_WEAREQUIP,
                                 {.lessons = {{isLessonLeft, dressHeroes}}, .next = GUIDE_STEP_CHAPTER3});

// ---- The third chapter ----

// The detour is taken once per login. Otherwise the two steps would start each other while the slot stays empty.
bool missedEquipment() { return canFill(kFirstSlot) && !g_Guide->hasStarted(GUIDE_STEP_WEAREQUIP); }

void leaveChapter3(GuideScript& script) {
    if (kForceHandler.hasForceAwardNotify(3)) openBoxes(3).write(script);
    startOnMap(script);
    script.talk(7001).call([] { execGuide(GUIDE_STEP_CHAPTER4); });
}

// Any victory ends the first level's lesson. Then the player is on his own, unless that was the chapter's last level.
bool isFirstLevelAhead() { return kForceHandler.getCurForceLevelId() == kChapter3Start && !hasWon(); }

const GuidePlan kxGuideChapter3(GUIDE_STEP_CHAPTER3,
                                {.wanted = [] { return kForceHandler.getCurForceLevelId() <= kChapter3Start; },
                                 .lessons = {openBoxes(2),  // The player may have quit before he claimed them.
                                             {missedEquipment, [](GuideScript&) { execGuide(GUIDE_STEP_WEAREQUIP); }},
                                             {isFirstLevelAhead, passLevel(kChapter3Start).write, true},
                                             {[] { return kForceHandler.getCurForceLevelId() == kChapter4Start; },
                                              leaveChapter3}}});

}  // namespace
}  // namespace kx::guide
