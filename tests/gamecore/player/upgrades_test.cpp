/*
 * Asks the player module what can be upgraded and checks its yes or no: heroes, pieces of
 * equipment, better pieces to wear, the hero red point and war soul talents. The two large tests
 * are lists of cases for check(), which starts afresh, confirms that the intact hero or piece
 * passes, makes one change and asks again. The answers depend on the object passed in and also on
 * global handlers for fragments, items, money and the player's level. So a test has to put those
 * in place before it asks, and what it changes there stays until the next SetUp.
 */
#include "gamecore/player/formation.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/tech.h"
#include "gamecore/player/zhanhun.h"
#include "gamecore/tables/equip_growth.h"
#include "gamecore/tables/hero_growth.h"
#include "play.h"

namespace kx {
namespace {

// The three horses play different parts: kHisHorse is the fated piece of kLiuBei, kOtherHorse has
// fragments in stock and can be raised in quality, and kPlainHorse is the one with no plan for
// that.
constexpr int kLiuBei = 2001, kCommon = 2018, kHisHorse = 1040202, kOtherHorse = 1040201, kPlainHorse = 1020202,
              kCap = 20, kTrainingPill = 4010401, kBreakthroughPill = 4020501;

// The upgrades possible for a hero or a piece that lacks nothing; each case then takes one thing away.
class UpgradesTest : public PlayerTest {
protected:
    // check() calls this again before each case, so one fixture object runs it many times with no
    // TearDown in between. Anything added here must bear being repeated. The fragments come after
    // the base set-up, on top of the state it leaves.
    void SetUp() override {
        PlayerTest::SetUp();
        kHeroFragHandler.change({held(HeldCount{kLiuBei, 1000})});
        kEquipFragHandler.change({held(HeldCount{kOtherHorse, 100})});
    }
    // The two functions are plain pointers, so the lambdas in the lists must not capture. A case
    // that leaves out the result expects a refusal; the few that still expect a yes say so at
    // their end. A change may ignore its argument and alter a global handler instead.
    template<class T> struct Case {
        bool (*can)(const T&);
        const char* what;
        void (*change)(T&);
        bool result = false;
    };
    // The question is put twice. Without the first answer a refusal would prove nothing, since the
    // hero or piece might have been refused for some other reason before the change.
    template<class T> void check(const T& whole, std::initializer_list<Case<T>> cases) {
        for (auto& c : cases) {
            // Changes to the handlers outlive their case. After "no experience" the hero
            // experience stands at 0, and the next case would already fail its "before" check.
            SetUp();
            EXPECT_TRUE(c.can(whole)) << "before: " << c.what;
            // The change goes to a copy, so the object that the following cases start from stays
            // whole.
            T changed = whole;
            c.change(changed);
            EXPECT_EQ(c.can(changed), c.result) << c.what;
        }
    }
    // All training done that the first training level allows.
    static void cap(HeldHero& h) {
        // INT is this hero's main attribute and has twice the room of the others: 40 against 20.
        // The order counts too, because a case below reaches INT as entry 1.
        h.Xiulian.AttrList = {{EAttrType::STR, {}, kCap}, {EAttrType::INT, {}, 2 * kCap}, {EAttrType::VIT, {}, kCap}};
    }
    // Replaces the whole record, so the player's other basic data fall back to their defaults.
    static void level(int level) { setGameData(held(RoleBaseInfo{.Level = level})); }
};

TEST_F(UpgradesTest, Heroes) {
    constexpr auto upgrade = [](const HeldHero& h) { return kHeroHandler.getHeroCanUpgrade(h); };
    constexpr auto skill = [](const HeldHero& h) { return kHeroHandler.getHeroCanskillUp(h); };
    constexpr auto train = [](const HeldHero& h) { return kHeroHandler.getHeroCanXiLian(h); };
    constexpr auto phase = [](const HeldHero& h) { return kHeroHandler.getHeroCanPhaseUp(h); };
    constexpr auto star = [](const HeldHero& h) { return kHeroHandler.getHeroCanStarUp(h.HeroBaseInfo); };

    // The second skill is at 39 under a hero of level 40, which leaves exactly one step; the first
    // is at 0, not open, and gives no room. The training has no attributes yet, so nothing is
    // capped.
    HeldHero hero{.HeroBaseInfo = {.TemplateId = kLiuBei, .Level = 40, .QualityLevel = 5, .Star = 3, .StarLevel = 7},
                  .SkillList = {{1, 20010, 0}, {2, 20011, 39}},
                  .Xiulian = {.Level = 1}};
    check<HeldHero>(
        hero,
        {
            {upgrade, "at the player's level", [](auto& h) { h.HeroBaseInfo.Level = 60; }},
            {upgrade, "no experience", [](auto&) { hold(EMoneyType::HeroExp, 0); }},
            {upgrade, "no purse for it", [](auto&) { kMoneyHandler.change({}, {EMoneyType::HeroExp}); }},
            {skill, "at the cap of the hero's level", [](auto& h) { h.SkillList[1].Level = 40; }},
            {skill, "no skill is open", [](auto& h) { h.SkillList[1].Level = 0; }},
            {skill, "no experience", [](auto&) { hold(EMoneyType::SkillExp, 0); }},
            {train, "no training pills", [](auto&) { holdItem(kTrainingPill, 0); }},
            {train, "not yet open", [](auto&) { level(24); }},
            {train, "capped: no breakthrough pills, but training ones",
             [](auto& h) {
                 // Capped attributes turn the question from training to breaking through. The
                 // training pills stay in stock, which shows that they do not pay for it.
                 cap(h);
                 holdItem(kBreakthroughPill, 0);
             }},
            {train, "capped: can break through", [](auto& h) { cap(h); }, true},
            {train, "capped: the hero's level is too low",
             [](auto& h) {
                 // The case before shows that a capped hero can break through, so the hero's level
                 // of 24 is what refuses here. The player's own level is left alone.
                 cap(h);
                 h.HeroBaseInfo.Level = 24;
             }},
            {train, "all but the main attribute capped",
             [](auto& h) {
                 cap(h);
                 // INT goes from 40 to 39 and is trainable again, so training pills are asked for
                 // and the breakthrough pills in stock do not help. A cap of 20 for INT would take
                 // 39 as full and let this hero through.
                 h.Xiulian.AttrList[1].value -= 1;
                 holdItem(kTrainingPill, 0);
             }},
            {phase, "the highest step of a common hero",
             [](auto& h) {
                 // Level 100 rules out the hero's level as the reason, so the refusal comes from
                 // the step itself. The next case does the same for step 50.
                 h.HeroBaseInfo.TemplateId = kCommon;
                 h.HeroBaseInfo.QualityLevel = 40;
                 h.HeroBaseInfo.Level = 100;
             }},
            {phase, "a step that no mark calls for",
             [](auto& h) {
                 h.HeroBaseInfo.QualityLevel = 50;
                 h.HeroBaseInfo.Level = 100;
             }},
            {phase, "the hero's level is too low", [](auto& h) { h.HeroBaseInfo.QualityLevel = 30; }},
            {phase, "a material short", [](auto&) { holdItem(kxHeroQualityTable.getRecord(6)->costList[2].Id, 0); }},
            {phase, "unknown hero", [](auto& h) { h.HeroBaseInfo.TemplateId = 99; }},
            {star, "no fragments for the next star",
             [](auto&) { kHeroFragHandler.change({held(HeldCount{kLiuBei, 9})}); }},
            {star, "no hero soul", [](auto&) { hold(EMoneyType::HeroSoul, 99); }},
            {star, "all stars", [](auto& h) { h.HeroBaseInfo.Star = 8; }},
            {star, "too common a hero",
             [](auto& h) {
                 // SetUp gave fragments to kLiuBei alone. The new hero gets 1000 of his own, so
                 // that he is not refused for lacking them.
                 h.HeroBaseInfo.TemplateId = 1017;
                 kHeroFragHandler.change({held(HeldCount{1017, 1000})});
             }},
        });
}

TEST_F(UpgradesTest, Equipment) {
    constexpr auto upgrade = [](const HeldEquip& e) { return kEquipHandler.getEquipCanUpgrade(e); };
    constexpr auto star = [](const HeldEquip& e) { return kEquipHandler.getEquipCanStarUp(e); };
    constexpr auto quality = [](const HeldEquip& e) { return kEquipHandler.getEquipCanJueXing(e); };
    constexpr auto temper = [](const HeldEquip& e) { return kEquipHandler.getEquipCanCuilian(e); };
    constexpr auto enchant = [](const HeldEquip& e) { return kEquipHandler.getEquipCanEnchant(e); };
    // Two stones for the temper breakthrough; which one is taken depends on the piece. Two cases
    // below remove one each to show that a horse needs the first.
    constexpr int kFateStone = 4014402, kSuitStone = 4014401;

    // Quality 4 is the lowest that passes here: the cases with quality 3 are refused stars and
    // tempering.
    HeldEquip horse{
        .EquipId = "h", .TemplateId = kOtherHorse, .Level = 40, .Quality = 4, .GemList = {{EGemShape::Gold, 0}}};
    check<HeldEquip>(
        horse, {
                   {upgrade, "at the player's level", [](auto& e) { e.Level = 60; }},
                   {upgrade, "no gold", [](auto&) { hold(EMoneyType::Gold, 1); }},
                   {star, "below the level of all refinement", [](auto& e) { e.Level = 9; }},
                   {star, "too plain to have stars", [](auto& e) { e.Quality = 3; }},
                   {star, "all stars", [](auto& e) { e.Star = 15; }},
                   {star, "a material short", [](auto&) { holdItem(4012401, 0); }},
                   {quality, "the last quality that shows", [](auto& e) { e.Quality = 7; }},
                   {quality, "no pieces of its own", [](auto&) { kEquipFragHandler.change({}, {kOtherHorse}); }},
                   {quality, "no plan for it", [](auto& e) { e.TemplateId = kPlainHorse; }},
                   {temper, "too plain", [](auto& e) { e.Quality = 3; }},
                   {temper, "no temper experience", [](auto&) { hold(EMoneyType::EquipCuilian, 0); }},
                   {temper, "after ten steps the breakthrough asks for a stone, not for experience",
                    [](auto& e) {
                        // Ten steps make the next one a breakthrough. Experience and the suit
                        // stone are both gone and the answer is still yes, so it needs neither.
                        e.CCount = 10;
                        hold(EMoneyType::EquipCuilian, 0);
                        holdItem(kSuitStone, 0);
                    },
                    true},
                   {temper, "a horse takes the stone of fate",
                    [](auto& e) {
                        e.CCount = 10;
                        holdItem(kFateStone, 0);
                    }},
                   {temper, "its level is too low for the breakthrough",
                    [](auto& e) {
                        // The temper level has caught up with the piece's own level, 40 and 40,
                        // and the fate stone in stock does not help.
                        e.CCount = 10;
                        e.CLevel = 40;
                    }},
                   {temper, "the last temper level",
                    [](auto& e) {
                        // Level 100 keeps the piece's level from being the reason. The temper
                        // level comes from the table's size, so the case moves along when rows are
                        // added.
                        e.Level = 100;
                        e.CCount = 10;
                        e.CLevel = kxEquipCuilianUpgradeTable.size() - 1;
                    }},
                   {enchant, "no gems, no drills",
                    [](auto&) {
                        // Gems are items and drills are money, so each needs its own line. The
                        // empty list takes away the whole bag, not gems alone.
                        setGameData(std::make_shared<const ItemList>());
                        hold(EMoneyType::EquipHole, 0);
                    }},
                   {enchant, "five holes with the best gems",
                    [](auto& e) {
                        // Relies on getGemsAtType putting the best gem first and finding at least
                        // one, since front() of an empty list is undefined.
                        e.GemList.assign(5, {EGemShape::Gold, kItemHandler.getGemsAtType(EGemShape::Gold).front()->Id});
                    }},
               });
}

TEST_F(UpgradesTest, AFatedPieceBeatsAllOthers) {
    // Being fated is compared first and quality decides only between equals: his horse of quality
    // 1 beats another of quality 7. Equal quality is no improvement.
    struct {
        int worn, wornQuality, bag, bagQuality;
        bool better;
    } cases[] = {
        {kOtherHorse, 4, kPlainHorse, 4, false}, {kOtherHorse, 4, kPlainHorse, 5, true},
        {kOtherHorse, 7, kHisHorse, 1, true},    {kHisHorse, 4, kOtherHorse, 7, false},
        {kHisHorse, 4, kHisHorse, 4, false},     {kHisHorse, 4, kHisHorse, 5, true},
    };
    for (auto& c : cases) {
        auto worn = held(HeldEquip{.EquipId = "worn", .TemplateId = c.worn, .Quality = c.wornQuality});
        HeldHero hero{.HeroBaseInfo = {.TemplateId = kLiuBei}, .EquipList = {{EEquipType::Armor, worn}}};
        // The id stays the same in every round; a piece left over from an earlier round would
        // compete as well.
        kEquipHandler.change({held(HeldEquip{.EquipId = "bag", .TemplateId = c.bag, .Quality = c.bagQuality})});
        EXPECT_EQ(kHeroHandler.hasBestEquipCanChange(hero, EEquipType::Armor), c.better) << c.worn << " " << c.bag;
    }

    // A piece takes 50 fragments, so 49 and 50 are the two sides of the limit. The hero wears
    // nothing, so whatever can be composed for the slot is a gain.
    kEquipFragHandler.change({held(HeldCount{kOtherHorse, 49})});
    HeldHero bare{.HeroBaseInfo = {.TemplateId = kLiuBei}};
    EXPECT_FALSE(kHeroHandler.hasComposeEquipChange(bare, EEquipType::Armor));
    kEquipFragHandler.change({held(HeldCount{kOtherHorse, 50})});
    EXPECT_TRUE(kHeroHandler.hasComposeEquipChange(bare, EEquipType::Armor));
    EXPECT_FALSE(kHeroHandler.hasComposeEquipChange(bare, EEquipType::Weapon));
    bare.EquipList = {{EEquipType::Armor, held(HeldEquip{.EquipId = "w", .TemplateId = kHisHorse, .Quality = 1})}};
    EXPECT_FALSE(kHeroHandler.hasComposeEquipChange(bare, EEquipType::Armor)) << "he wears the fated one";
}

// Outside the layout, only a possible star upgrade lights the red point.
TEST_F(UpgradesTest, TheHeroRedPoint) {
    // The fragments from SetUp have to go first, or the star upgrade would light the point for a
    // hero outside the layout.
    kHeroFragHandler.change({}, {kLiuBei});
    kEquipFragHandler.change({}, {kOtherHorse});
    EXPECT_FALSE(kHeroHandler.hasRedPoint());
    kHeroHandler.change({held(HeldHero{.HeroBaseInfo = {.TemplateId = kLiuBei, .Level = 1, .Star = 3}})});
    EXPECT_FALSE(kHeroHandler.hasRedPoint());
    // The same hero, with nothing else changed, now lights the point because he stands in the
    // layout. The reset below takes him out again, so that the last answer comes from the
    // fragments.
    kFormation.slots[11] = kLiuBei;
    EXPECT_TRUE(kHeroHandler.hasRedPoint());
    kFormation.reset();
    kHeroFragHandler.change({held(HeldCount{kLiuBei, 1000})});
    EXPECT_TRUE(kHeroHandler.hasRedPoint());
}

// The dot follows the points in the purse, not whether there is a talent left to spend them on.
// The learnt list is built from the table, so new talents are covered too.
TEST_F(UpgradesTest, AWarSoulPointShowsADotEvenWhenAllTalentsAreLearnt) {
    ZhanhunList learnt;
    for (const Zhanhun& talent : kxZhanhunTable) learnt.push_back({talent.id, talent.maxLvl});
    setGameData(held(learnt));
    EXPECT_TRUE(kTechHandler.getTechCanZhanhun());
    hold(EMoneyType::Zhanhun, 0);
    EXPECT_FALSE(kTechHandler.getTechCanZhanhun());
}

}  // namespace
}  // namespace kx
