/*
 * Game data is turned into what a cell on the screen shows, and the texts, frames, stars and marks
 * are compared with values from the real tables. The view function has an overload for awards,
 * heroes, enemies, equipment and skills, and the handlers behind it supply names, growth and
 * attribute lines. The bag test works through shared game data instead: it replaces the held lists
 * and then asks the item and props handlers for their red points.
 */
#include "gamecore/combat/records.h"
#include "gamecore/player/cell_view.h"
#include "gamecore/player/icons.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/player.h"
#include "play.h"

namespace kx {
namespace {

using CellTest = PlayerTest;

// One letter for a star: '-' for a grey one, 'A' for an awakened one, '*' for any other lit one.
// "**---" is two of five.
std::string stars(const CellView& cell) {
    std::string text;
    for (auto& star : cell.stars) text += star.grey ? '-' : star.image.ends_with("Awake.png") ? 'A' : '*';
    return text;
}

TEST_F(CellTest, Awards) {
    constexpr int kXuShu = 2003, kPurpleHorse = 1040201;
    using enum EResourceType;
    // For money the id chooses the currency. Amounts are written out up to 99999999, and from
    // 100000000 on they are counted in units of ten thousand, so that one reads 10000万. A whole
    // hero shows no number, its fragments do. The unknown item 999 still gets a frame and its
    // count, with an empty name.
    struct {
        Award award;
        const char *frame, *name, *number;
        bool fragment, light;
    } cases[] = {
        {{Money, 1, 300}, "other_frame_5", "金币", "300", false, false},
        {{Money, 2, 300}, "other_frame_5", "钻石", "300", false, true},
        {{Money, 1, 99'999'999}, "other_frame_5", "金币", "99999999", false, false},
        {{Money, 1, 100'000'000}, "other_frame_5", "金币", "10000万", false, false},
        {{Hero, kXuShu, 1}, "frame_4", "徐庶", "", false, true},
        {{HeroFrag, kXuShu, 20}, "frame_4", "徐庶", "20", true, true},
        {{Equip, kPurpleHorse, 1}, "other_frame_4", "赤兔", "1", false, false},
        {{EquipFrag, kPurpleHorse, 1}, "other_frame_4", "赤兔", "1", true, false},
        {{Item, 4010401, 2}, "other_frame_4", "固元丹", "2", false, false},
        {{Item, 999, 2}, "other_frame_5", "", "2", false, false},
    };
    for (auto& c : cases) {
        CellView cell = view(c.award, {.rarity = true, .light = true, .stars = true});
        EXPECT_EQ(cell.frame, str("image/frame/", c.frame, ".png")) << c.name;
        EXPECT_EQ(std::pair(cell.name.text, cell.number), std::pair(std::string(c.name), std::string(c.number)));
        EXPECT_EQ(std::pair(cell.fragment, cell.light), std::pair(c.fragment, c.light)) << c.name;
        // The hero and his fragments share this id, so both rows expect rarity and stars.
        bool hero = c.award.Id == kXuShu;
        EXPECT_EQ(std::pair(cell.rarity, stars(cell)), std::pair(hero ? 2 : 0, std::string(hero ? "**---" : "")));
    }
    // Light, rarity and stars stay off unless they are asked for, while name and number have to be
    // turned off.
    CellView plain = view(Award{HeroFrag, kXuShu, 20}, {.name = false, .number = false});
    EXPECT_EQ(plain.name.text + plain.number + stars(plain), "");
    EXPECT_FALSE(plain.light || plain.rarity);
}

TEST_F(CellTest, HeroesEquipmentAndSkills) {
    HeroBaseInfo hero{.TemplateId = 2001, .Level = 12, .QualityLevel = 7, .Star = 7, .Awake = 1};
    EXPECT_EQ(view(hero).frame, "image/frame/frame_3.png");
    EXPECT_EQ(stars(view(hero, true)), "AAAAAAA");
    EXPECT_EQ(view(hero, true).rarity, 3);
    // Without a quality level the plain quality chooses the frame. Above, quality level 7 gave
    // frame 3.
    EXPECT_EQ(view(HeroBaseInfo{.TemplateId = 2001, .Quality = 6}).frame, "image/frame/frame_6.png");
    // An absurd number from the data is cut to eight stars, not drawn two billion times.
    EXPECT_EQ(stars(view(HeroBaseInfo{.TemplateId = 2001, .Star = 2'000'000'000})), "********");
    // A hero without a template has no icon and level 1, so the joined text is just "1".
    EXPECT_EQ(view(HeroBaseInfo{}).icon + view(HeroBaseInfo{}).level, "1");

    CellView enemy = view(BattleHero{.TemplateId = 2001, .Level = 3, .Star = 2, .QualityLevel = 7});
    EXPECT_EQ(std::pair(enemy.name.text, enemy.name.quality), std::pair(std::string("刘备"), 3));
    EXPECT_EQ(stars(enemy), "**---");

    auto equip = [](int quality) {
        return view(held(HeldEquip{.TemplateId = 1040201, .Level = 9, .Quality = quality, .Star = 2}));
    };
    EXPECT_EQ(equip(4).frame + equip(4).level, "image/frame/other_frame_4.png9");
    EXPECT_EQ(equip(4).stars.size(), 5u);
    // Stars on equipment begin at quality 4. At 3 the two stars it has are not shown.
    EXPECT_TRUE(equip(3).stars.empty());
    // A null pointer is allowed and gives an empty cell of level 1.
    EXPECT_EQ(view(std::shared_ptr<const HeldEquip>()).level, "1");

    EXPECT_EQ(view(HeldSkill{1, 20010, 3}).level, "Lv.3");
    EXPECT_EQ(view(HeldSkill{1, 20010, 0}).level, "未激活");
    EXPECT_TRUE(view(HeldSkill{1, 20010, 0}).grey);
    EXPECT_EQ(kxIconHelper::getPlayerHeadIconPath(0), "image/icon/headicon/1.jpg");
    EXPECT_EQ(kxIconHelper::getHeroCountryBgAndText({}).tag, "image/icon/herotag/type_qun.png");
}

TEST_F(CellTest, NamesAndNumbers) {
    const Hero& row = *kxHeroTable.getRecord(2001);
    // A quality level takes the place of the plain quality, so level 6 turns 5 into 3. It also
    // gives the number behind the name: 6 is the first step of quality 3 and shows none, 8 is two
    // steps further and shows +2.
    struct {
        HeroBaseInfo hero;
        const char* name;
        int quality;
    } names[] = {{{.Quality = 5}, "刘备", 5},
                 {{.Quality = 5, .QualityLevel = 6}, "刘备", 3},
                 {{.QualityLevel = 8, .Awake = 1}, "真·刘备+2", 3}};
    for (auto& c : names) {
        QualityName name = kxHeroHandler::getHeroName(c.hero, row);
        EXPECT_EQ(std::pair(name.text, name.quality), std::pair(std::string(c.name), c.quality));
    }
    const Equip& horse = *kxEquipTable.getRecord(1040201);
    HeldEquip equip{
        .TemplateId = 1040201, .Level = 10, .Quality = 4, .Star = 2, .CLevel = 3, .AttrInfo = {.Addition = 0.1}};
    EXPECT_EQ(kxEquipHandler::getEquipName(horse, &equip).text, "赤兔+3");
    EXPECT_EQ(kxEquipHandler::getEquipName(horse).text, "赤兔");
    EXPECT_NEAR(kxEquipHandler::calEquipMainList(equip)[EAttrType::PhysicAttack], 50 * 10 * 1.35 * 1.2, 1e-9);

    auto fixed = EAttrAdditionType::Fixed, rate = EAttrAdditionType::Percent;
    // Fixed values are rounded up, 12.3 to 13. Percentages come ready-made here, 5 for 5%, while
    // getAttributeString takes a fraction, 0.2 for 20%.
    EXPECT_EQ(kxEquipHandler::getAttrLines({{EAttrType::HP, fixed, 12.3}, {EAttrType::HP, rate, 5}}),
              (std::vector<std::string>{"血量: 13", "血量: 5%"}));
    EXPECT_EQ(kxHeroHelper::getAttributeString({EAttrType::HP, fixed, 450}) +
                  kxHeroHelper::getAttributeString({EAttrType::HP, rate, 0.2}),
              "血量 +450血量 +20%");
    std::vector<AttrBonus> attrs{{EAttrType::HP, fixed, 10.5},
                                 {EAttrType::Hit, rate, 0.05},
                                 {EAttrType::STR, fixed, 1},
                                 {EAttrType::STR, fixed, 5}};
    // The two STR entries give 5, not their sum of 6. Fractions are rounded up, and a rate is
    // treated no differently: 0.05 becomes 1.
    EXPECT_EQ(kxHeroHelper::getHeroAttributeTable(attrs),
              (std::map<EAttrType, double>{{EAttrType::STR, 5}, {EAttrType::HP, 11}, {EAttrType::Hit, 1}}));
    // The second argument divides the values: 5 / 2 is 2.5, rounded up to 3.
    EXPECT_EQ(kxHeroHelper::getHeroAttributeTable(attrs, 2)[EAttrType::STR], 3);

    // Stars and quality levels count up to a limit.
    HeroBaseInfo hero{.TemplateId = 2001};
    EXPECT_EQ(kxHeroHandler::getHeroGrow(hero, 9, 65).str, kxHeroHandler::getHeroGrow(hero, 8, 60).str);
    EXPECT_GT(kxHeroHandler::getHeroGrow(hero, 8, 60).str, kxHeroHandler::getHeroGrow(hero, 7, 60).str);

    // Counts neighbouring holes with equal shapes, and the five holes form a ring. Five equal gems
    // make 5 pairs, the last with the first included. Four make 3, as the ring is open. In 1 2 1 2
    // 1 the one pair is that of the last and the first.
    struct {
        std::vector<int> shapes;
        int neighbours;
    } holes[] = {{{1, 1, 1, 1, 1}, 5}, {{1, 1, 1, 1}, 3}, {{1, 2, 1, 2, 1}, 1}, {{1, 1}, 1}, {{}, 0}};
    for (auto& c : holes) {
        HeldEquip gemmed;
        for (int shape : c.shapes) gemmed.GemList.push_back({static_cast<EGemShape>(shape)});
        EXPECT_EQ(kxEquipHandler::isAddition(gemmed.GemList), c.neighbours);
        EXPECT_EQ(kxEquipHandler::isEquipGemShapeSame(gemmed), c.neighbours == 5);
    }
}

// Items in the bag light red points.
TEST_F(CellTest, ItemsInTheBag) {
    // The result of the search is used without a check, so the table must contain a row that fits.
    auto first = [](auto test) { return std::ranges::find_if(kxItemTable, test)->id; };
    int compose = first([](auto& row) { return row.type == EItemType::ComposeBox; });
    int frame =
        first([](auto& row) { return row.type == EItemType::Cost && row.subType == int(ECostType::HeadFrame); });
    // Starts from an empty list, so that nothing from the bag before is counted.
    auto bag = [](std::initializer_list<HeldCount> items) {
        setGameData(std::make_shared<const ItemList>());
        for (auto& item : items) holdItem(item.Id, item.Count);
    };
    int boxCost = kxItemTable.getRecord(compose)->boxCost, frameId = kxHeadFrameTable.getHeadFrameId(frame);
    // One box short of the price. The unknown item 999 must not light the point either.
    bag({{compose, boxCost - 1}, {999, 5}});
    EXPECT_FALSE(kItemHandler.hasRedPoint());
    bag({{compose, boxCost}});
    EXPECT_TRUE(kItemHandler.hasBox());
    bag({{frame, 1}});
    EXPECT_TRUE(kItemHandler.hasRedPoint() && kItemHandler.hasHeadFrameFirstNotify() &&
                kItemHandler.hasHeadFrameItem(frameId));
    // Owning the frame ends the first notice, but the item in the bag keeps its red point.
    auto frames = std::make_shared<HeadFrameList>();
    frames->push_back(frameId);
    setGameData<HeadFrameList>(frames);
    EXPECT_TRUE(kItemHandler.hasRedPoint());
    EXPECT_FALSE(kItemHandler.hasHeadFrameFirstNotify()) << "the frame is his already";

    kTimeHandler.setServerTime(1000);
    // The third value is the time of expiry. Zero means that there is none, while 1 lies before
    // the server time of 1000.
    kPropsHandler.change({held(HeldProps{1, 1, 0})});
    EXPECT_FALSE(kPropsHandler.bhaveExpireTmProps());
    kPropsHandler.change({held(HeldProps{2, 1, 1})});
    EXPECT_TRUE(kPropsHandler.bhaveExpireTmProps());
}

}  // namespace
}  // namespace kx
