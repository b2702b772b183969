/*
 * Sends requests for selling, opening and composing bag items to a test world and compares the
 * role's holdings before and after. granted() sends a request that should succeed, while refusal()
 * sends one and hands back its error, if there is one. Item stocks are measured against kPlenty,
 * so within a test an expected amount depends on the requests sent before it.
 */
#include "gamecore/tables/player.h"
#include "network/msg_bag.h"
#include "with_equip.h"

namespace kx {

namespace {

using BagRules = WithEquip;

constexpr int kItem = static_cast<int>(EResourceType::Item);
constexpr int kStone = 4012401, kNameCard = 4022401, kGoldBag = 1000440, kWeaponBox = 1000401, kChoiceBox = 2000403;
constexpr int kHorsePieces = 3000401, kSecondSoul = 4030301, kFirstSoul = 4030201;

TEST_F(BagRules, ASaleSucceedsOrFailsAsAWhole) {
    std::int64_t gold = held(EMoneyType::Gold);
    // Each bad entry follows a valid sale of one stone, so paying entry by entry would already
    // change the gold. INT64_MAX pieces at 400 gold each would overflow a 64-bit total.
    for (SaleEntry bad : {SaleEntry{kItem, kStone, 0},
                          {kItem, kStone, -5},
                          {kItem, kStone, INT64_MAX},
                          {kItem, kNameCard, 1},
                          {static_cast<int>(EResourceType::Hero), 2002, 1},
                          {99, kStone, 1}})
        EXPECT_TRUE(refusal(GS_Bag_ItemSale_Req{{{kItem, kStone, 1}, bad}})) << toJson(bad);
    EXPECT_EQ(held(EMoneyType::Gold), gold);
    granted(GS_Bag_ItemSale_Req{{{kItem, kStone, 3}}});
    EXPECT_EQ(held(EMoneyType::Gold), gold + 3 * 400);
    // Three stones are gone and not nine: the six refused sales above took none.
    EXPECT_EQ(held(EResourceType::Item, kStone), kPlenty - 3);
}

TEST_F(BagRules, BoxesGiveWhatTheyList) {
    std::int64_t gold = held(EMoneyType::Gold);
    granted(GS_Bag_RandBoxOpen_Req{kGoldBag, 7});
    EXPECT_EQ(held(EMoneyType::Gold), gold + 7000);

    std::vector<Award> drawn;
    readJson(granted(GS_Bag_RandBoxOpen_Req{kWeaponBox, kMostBoxesAtOnce}).root()["AwardList"], drawn);
    EXPECT_GT(drawn.size(), 10u);
    for (const Award& award : drawn)
        EXPECT_TRUE(std::ranges::count(kxRandBoxTable.getRecords(kWeaponBox), award.Id, &RandBoxContent::id));

    // Choice 3 is taken twice at five pieces a box, which makes the ten below. A zero count may
    // stand beside it, though alone it is refused, as RefusesAbsurdOpenings shows.
    granted(GS_Bag_SelectBoxOpen_Req{kChoiceBox, {{3, 2}, {1, 0}}});
    EXPECT_EQ(held(EResourceType::Item, 4030403), kPlenty + 10);
    EXPECT_EQ(held(EResourceType::Item, kChoiceBox), kPlenty - 2);

    granted(GS_Bag_ComposeBoxOpen_Req{kHorsePieces, 2});
    EXPECT_EQ(held(EResourceType::Item, kHorsePieces), kPlenty - 20);
    granted(GS_Bag_ItemCompose_Req{kSecondSoul, 1});
    EXPECT_EQ(held(EResourceType::Item, kFirstSoul), kPlenty - 5);
    EXPECT_EQ(held(EResourceType::Item, kSecondSoul), kPlenty + 1);
}

TEST_F(BagRules, RefusesAbsurdOpenings) {
    for (int count : {0, -1, kMostBoxesAtOnce + 1}) {
        EXPECT_TRUE(refusal(GS_Bag_RandBoxOpen_Req{kGoldBag, count})) << count;
        EXPECT_TRUE(refusal(GS_Bag_SelectBoxOpen_Req{kChoiceBox, {{1, count}}})) << count;
    }
    EXPECT_TRUE(refusal(GS_Bag_RandBoxOpen_Req{kChoiceBox, 1})) << "it would give all of its contents";
    EXPECT_TRUE(refusal(GS_Bag_SelectBoxOpen_Req{kChoiceBox, {{5, 1}}}));
    // At ten pieces per composition, INT_MAX of them need more than an int can hold.
    EXPECT_TRUE(refusal(GS_Bag_ComposeBoxOpen_Req{kHorsePieces, INT_MAX}));
    EXPECT_TRUE(refusal(GS_Bag_ItemCompose_Req{kFirstSoul, 1})) << "it has no recipe";
}

TEST_F(BagRules, PropsExpireAfterTheirDays) {
    const Props& row = *kxPropsTable.begin();
    give({{EResourceType::Props, row.id, 2}});
    // The exact match needs the world's clock to read the same here as during give().
    EXPECT_EQ(role().read<PropsList>().back()->ExpireTm, world().now() + row.expire * kDay);
}

}  // namespace

}  // namespace kx
