/*
 * Checks that the game's tables fit together: what is charged can be earned again, items have a
 * use, and currencies handed out can be spent. costs() and sources() each gather resource kinds
 * from the tables, and the tests compare them after adding what the live events and a few days of
 * play bring. Goods ignores amounts, so a match does not show that there is enough of a kind.
 * calendar() leaves the world's clock 60 days later.
 */
#include "gamecore/player/hero/growth.h"
#include "gamecore/player/operate.h"
#include "gamecore/tables/activity.h"
#include "gamecore/tables/arena.h"
#include "gamecore/tables/bar.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/equip_growth.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/legion.h"
#include "gamecore/tables/peerage.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/resources.h"
#include "gamecore/tables/shop.h"
#include "gamecore/tables/task.h"
#include "network/msg_operate.h"
#include "newcomer.h"

namespace kx {
namespace {

using enum EResourceType;
using enum EMoneyType;

// A set of resource kinds, without amounts.
struct Goods : std::set<std::pair<EResourceType, int>> {
    void add(EResourceType type, int id) { emplace(type, id); }
    void add(EMoneyType currency) { add(EResourceType::Money, static_cast<int>(currency)); }
    void add(const auto& awards) {
        // A single award has a Type; anything else is taken as a list and walked, however deeply
        // it is nested. A list of currencies ends in the EMoneyType overload above, which files
        // them under Money.
        if constexpr (requires { awards.Type; }) add(awards.Type, awards.Id);
        else
            for (const auto& award : awards) add(award);
    }
    void addColumn(const auto& rows, auto column) {
        for (const auto& row : rows) add(row.*column);
    }
    void addRows(const auto& rows) {
        for (const auto& row : rows) add(row.type, row.id);
    }
    bool hasItem(int id) const { return contains({EResourceType::Item, id}); }
};

// costs() takes the currencies that these shops charge, sources() the goods that they sell.
constexpr EShopType kShops[] = {EShopType::Shop1, EShopType::Shop2, EShopType::Shop3, EShopType::Shop4,
                                EShopType::Shop5};

Goods costs() {
    Goods all;
    all.addColumn(kxHeroQualityTable, &HeroQuality::costList);
    all.addColumn(kxHeroAwakeTable, &HeroAwake::costList);
    all.addColumn(kxHeroSoulUpgradeTable, &HeroSoulUpgrade::costList);
    all.addColumn(kxEquipStarUpgradeTable, &EquipStarUpgrade::costList);
    all.addColumn(kxEquipQualityUpgradeTable, &EquipQualityUpgrade::costList);
    all.addColumn(kxFormationGradeCsvTable, &FormationGrade::costList);
    all.addColumn(kxFormationActSkillUpgradeTable, &FormationActSkillUpgrade::costList);
    all.addColumn(kxEquipCuilianUpgradeTable, &EquipCuilianUpgrade::fateCost);
    all.addColumn(kxEquipCuilianUpgradeTable, &EquipCuilianUpgrade::suitCost);
    for (const auto& hero : kxHeroTable)
        if (hero.munualShow) all.add(HeroFrag, hero.id);
    for (EShopType shop : kShops) all.addColumn(shopGoodsTable(shop), &ShopGoods::moneyType);
    for (ECostType type : {ECostType::HeroXiulian, ECostType::HeroTupo, ECostType::HeroReset})
        all.add(costItem(type, 1));
    // Currencies that the server's code charges without a table naming them.
    all.add(std::array{Tili, HeroExp, SkillExp, FormationExp, Zhanhun, EquipHole, EquipCuilian, Visit, BarSoldier,
                       BarGeneral, Friendly, LimitTimeHero, LimitVipHero, EMoneyType::Turntable, GradeRaceScore});
    return all;
}

// The resources that a non-paying player can get repeatedly.
Goods sources() {
    Goods all;
    for (EShopType shop : kShops) all.addRows(shopGoodsTable(shop));
    for (const auto* pool : {&kxBarPoolNormalTable, &kxBarPoolFriendTable, &kxBarPoolCountryTable}) all.addRows(*pool);
    all.addRows(kxTurntableTable);
    all.addColumn(kxForceLevelTable, &ForceLevel::awardList);
    all.addColumn(kxForceEliteLevelTable, &ForceEliteLevel::awardList);
    all.addColumn(kxDailyTaskTargetTable, &TaskTarget::awardList);
    all.addColumn(kxPeerageTable, &Peerage::dailyAwardList);
    all.addColumn(kxBgzBoxTable, &BgzBox::awardList);
    all.addColumn(kxVisitAwardTable, &VisitAward::award);
    all.addColumn(kxPataPassAwardTable, &PataPassAward::awardList);
    all.addColumn(kxWorldBossHurtAwardTable, &HurtAward::awardList);
    all.addColumn(kxLegionBossHurtAwardTable, &HurtAward::awardList);
    all.add(kArenaBaseTable->winAwardList);
    all.add(std::array{Friendly, EquipSoul});  // the rules give them for friends' gifts and for melting

    // Repeats until a pass adds nothing: exchange() returns the size before the last pass and
    // stores the present one. If a pass grows the set from 40 to 43, the two differ and another
    // runs; if that adds nothing, 43 equals 43. One pass may not do, as a box late in the table
    // can hold the material for an item before it.
    for (std::size_t known = 0; std::exchange(known, all.size()) != all.size();)
        for (const auto& item : kxItemTable) {
            // Only the first material is looked at. Composing comes before opening, so a box that
            // can be composed is opened in the same pass.
            if (!item.itemCompose.empty() && all.hasItem(item.itemCompose.front().id))
                all.add(EResourceType::Item, item.id);
            if (!all.hasItem(item.id)) continue;
            // Two or more numbers start with a type and an id. A single number names a group of
            // kxRandBoxTable, whose rows all count as obtainable.
            for (const std::vector<int>& content : item.box)
                if (content.size() > 1) all.add(EResourceType{content[0]}, content[1]);
                else all.addRows(kxRandBoxTable.getRecords(content[0]));
        }
    return all;
}

// The currencies of all awards in a record.
std::set<EMoneyType> currenciesIn(const std::string& json) {
    // The text has to match toJson's output exactly, with Type right before Id and no spaces. The
    // comma keeps a type such as 11 from matching.
    constexpr std::string_view kBeforeId = R"("Type":1,"Id":)";
    std::set<EMoneyType> all;
    // The number ends at the first character that is no digit, so an Id of 12 followed by a comma
    // gives currency 12.
    for (auto at = json.find(kBeforeId); at != json.npos; at = json.find(kBeforeId, at + 1))
        all.insert(EMoneyType{std::atoi(&json[at + kBeforeId.size()])});
    return all;
}

struct Economy : Newcomer {
    // The live events' offers and costs, collected over enough days for every event to run.
    std::vector<OperateInfo> calendar() {
        constexpr int kDays = 60;
        std::vector<OperateInfo> days;
        for (int day = 0; day < kDays; ++day, world().advanceClock(kDay)) {
            granted(GS_Operate_Data_Req{});
            days.push_back(role().read<OperateInfo>());
        }
        return days;
    }
};

TEST_F(Economy, EveryCostHasARepeatableSource) {
    Goods found = sources();
    // Exchanges count as a source only here; the test of given currencies does not add them.
    found.addColumn(kxMoneyExchangeTable, &MoneyExchange::id);
    found.add(currenciesIn(toJson(calendar())));
    for (auto [type, id] : costs()) EXPECT_TRUE(found.contains({type, id})) << id << " " << describe(type, id).name;
}

TEST_F(Economy, EveryItemHasAUse) {
    Goods used = costs();
    used.add(costItem(ECostType::RoleNameCard, 1));
    for (const HeadFrame& frame : kxHeadFrameTable) used.add(EResourceType::Item, frame.itemId.value_or(0));
    for (const OperateInfo& events : calendar()) {
        for (const PropsExchange& plan : events.PropsExchangeList) used.add(EResourceType::Item, plan.PropsId);
        for (const JiZiPlan& plan : events.JiZiList)
            for (const WordOffer& offer : plan.ExchangeList)
                for (int word : offer.Props) used.add(EResourceType::Item, word);
    }
    // Something to open or a bonus to attributes is use enough, even if no cost asks for the item.
    for (const auto& item : kxItemTable)
        EXPECT_TRUE(used.hasItem(item.id) || !item.box.empty() || !item.attr.empty()) << item.id << " " << item.name;
}

// The tables, the live events and three days of play show what is given out.
TEST_F(Economy, EveryCurrencyThatIsGivenOutBuysSomething) {
    Goods given = sources();
    for (int day = 0; day < 3; ++day) month::playDay(player);
    // A currency with nothing left does not count as given by play, though the tables or events
    // may still add it.
    for (const auto& held : role().read<MoneyList>())
        if (held->Count > 0) given.add(held->Id);
    given.add(currenciesIn(toJson(calendar())));

    const Goods used = costs();
    for (auto [type, id] : given) {
        if (type != EResourceType::Money) continue;
        // These two kinds of experience raise a level by themselves, so no cost has to name them.
        bool raisesALevel = EMoneyType{id} == RoleExp || EMoneyType{id} == VipExp;
        EXPECT_TRUE(raisesALevel || used.contains({type, id})) << describe(type, id).name;
    }
}

}  // namespace
}  // namespace kx
