/*
 * Plays the bag, equipment and smelting windows against the local server and checks what the
 * player holds afterwards. Each test begins with a list of goods given on the server, taps its way
 * through the windows, and waits for the client's handlers to show the outcome. Where something is
 * refunded or sold, the currency is noted first and compared at the end, so the place of that
 * reading matters.
 */
#include "../end_to_end.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/smelt.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/bag/openers.h"
#include "gamelogic/equip/openers.h"
#include "localserver/world/holdings.h"
#include "network/msg_hero.h"
#include "platform/draw/label.h"

namespace kx {

namespace {

constexpr int kSword = 1040101, kHelmet = 2040301, kGem = 3012101, kGoldBag = 1000440, kHero = 2002;

// Plays the bag, the equipment panel and the smithy as a player of level 60.
class GoodsEndToEnd : public EndToEnd {
protected:
    // The level and the goods are set on the server after the first session has ended, and
    // comeBack() then starts the session in which the client sees them.
    void beginWith(const std::vector<Award>& goods) {
        beginAnew();
        end();
        // The fallback if no role qualifies; otherwise the id of the last role that is not a bot
        // is used.
        std::int64_t id = World::kFirstPlayer;
        for (Role* role : world().roles())
            if (!role->isBot()) id = role->id();
        commands::setLevel(id, 60);
        commands::give(id, goods);
        comeBack();
    }

    // Waits before each tap until the window has finished opening.
    void tap(std::initializer_list<std::string_view> controls) {
        for (std::string_view control : controls) {
            driver->waitFor(control);
            // A control can be found while its window is still moving, and a tap at that time
            // could be lost, hence the pause after the wait.
            driver->run(1.2);
            driver->tap(control);
        }
    }

    // Waits for the test to hold, then lets the effects play out. If an award window is open by
    // then it is closed with a tap near the edge, since it would otherwise cover the controls of
    // the next step.
    void until(std::string_view what, const std::function<bool()>& test) {
        driver->waitFor(what, test);
        driver->run(4);  // effects and awards
        if (driver->find("awardmuchshow")) driver->tapAt({20, 360});
    }

    // Gives the first held piece with this template id, or null if there is none. Looking it up
    // anew for each check gives the current level and stars rather than those of an earlier
    // record.
    static kxEquipHandler::Held piece(int templateId) {
        auto found = kEquipHandler.select([=](const HeldEquip& equip) { return equip.TemplateId == templateId; });
        return found.empty() ? nullptr : found.front();
    }
};

TEST_F(GoodsEndToEnd, BoxesAreOpenedAndASwordGrowsAndIsDismantled) {
    beginWith({{EResourceType::Equip, kSword, 1},
               {EResourceType::Item, kGoldBag, 30},
               {EResourceType::Item, 4012401, 3},
               money(EMoneyType::EquipHole, 10),
               money(EMoneyType::EquipCuilian, 100)});
    tap({"bag", "subTab2", "btnOpen", "btnMax", "btnSure"});
    until("the gold", [] { return kItemHandler.count(kGoldBag) == 0; });
    // Read after the bags are opened and before anything is spent. The last check compares with
    // it, so dismantling has to return the gold that the upgrades cost.
    std::int64_t gold = kMoneyHandler.count(EMoneyType::Gold);

    tap({"tabEquip", "info_equip/btnOpen", "tabUpgrade", "btnOpt10"});
    // The sword starts at level 1, and ten levels bring it to 11.
    until("ten levels", [] { return piece(kSword)->Level == 11; });
    tap({"tabStarUp", "tab_star/upgrade"});
    until("a star", [] { return piece(kSword)->Star == 1; });
    tap({"tabCuilian", "btnTemper10"});
    until("the temper", [] { return piece(kSword)->CCount == 10; });
    tap({"tabEnchant", "hole1/btnGem", "messagebox/confirm"});
    until("a hole", [] { return piece(kSword)->GemList.size() == 1; });
    picture("equip_1_grown");

    tap({"bagequipup/close", "btnResolve"});
    driver->waitFor("gains");
    picture("smelt_1_preview");
    tap({"btnConfirm"});
    until("the fragments", [] { return kEquipFragHandler.count(kSword) == 50; });
    // Begins a new session, so the checks below see what the server kept and not merely what the
    // client had worked out.
    comeBack();
    EXPECT_FALSE(piece(kSword));
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Gold), gold);
}

TEST_F(GoodsEndToEnd, ASecondPressDuringTheEffectSpendsNothing) {
    beginWith({{EResourceType::Item, kGem, 15},
               {EResourceType::Equip, kSword, 1},
               {EResourceType::Equip, kHelmet, 1},
               {EResourceType::Hero, kHero, 1}});
    kxLinkHelper::execLink("smelt");
    tap({"gem_Decompose", "btnAutoAdd", "btnConfirm"});
    // Five of the 15 gems are used up. Waiting with the driver and not with until() matters here:
    // until() would let the effect finish before the second press.
    driver->waitFor("the gem", [] { return kItemHandler.count(kGem) == 10; });
    driver->tap("btnConfirm");
    until("its icon", [this] { return driver->find("result"); });
    // Four more seconds have passed since the second press, so another five gems would be missing
    // by now had it counted.
    EXPECT_EQ(kItemHandler.count(kGem), 10);
    picture("smelt_2_gem");

    showEquipSelectWnd(kHero, EEquipType::Weapon);
    tap({"btnSwap"});
    until("the sword in his hand", [] { return kHeroHandler.getHeroEquipByPos(kHero, EEquipType::Weapon) != nullptr; });
    // Raises the helmet to level 2, so that the exchange below has a level to hand over to the
    // sword, which is still at 1.
    showBagEquipUpWnd(piece(kHelmet));
    tap({"tabUpgrade", "upgrade"});
    until("a level", [] { return piece(kHelmet)->Level == 2; });

    tap({"bagequipup/close", "gems_decompose/close", "equip_Decompose", "option3", "left/material", "picker/goods",
         "right/material", "picker/goods", "btnConfirm"});
    // The helmet back at level 1 shows that the exchange took place; the press that follows falls
    // into its effect and must change nothing.
    driver->waitFor("the exchange", [] { return piece(kHelmet)->Level == 1; });
    driver->tap("btnConfirm");
    until("the result", [this] { return !driver->find("btnConfirm"); });
    EXPECT_EQ(kHeroHandler.getHeroEquipByPos(kHero, EEquipType::Weapon)->Level, 2);
    picture("smelt_3_inherited");
}

TEST_F(GoodsEndToEnd, ExpiredPropsAreOfferedForSaleWhenTheBagOpens) {
    const Props row = *kxPropsTable.begin();  // a copy, since each start of the game reloads the tables
    beginWith({{EResourceType::Props, row.id, 3}});
    end();
    // The clock moves while nobody is logged in. For a row with expire 7 it moves by 8 days, one
    // past the term.
    world().advanceClock((row.expire + 1) * kDay);
    comeBack();
    // Read before the bag opens, because opening it is what brings up the offer to sell.
    std::int64_t gold = kMoneyHandler.count(EMoneyType::Gold);
    showBagWnd();
    tap({"sale_select/btnSell"});
    until("the sale", [] { return !kPropsHandler.bhaveExpireTmProps(); });
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Gold), gold + 3 * row.sellPrice);
}

TEST_F(GoodsEndToEnd, FragmentsAndEquipmentAreMelted) {
    beginWith({{EResourceType::Equip, kHelmet, 1},
               {EResourceType::EquipFrag, kSword, 12},
               {EResourceType::HeroFrag, kHero, 7}});
    kxLinkHelper::execLink("smelt");
    tap({"equip_Decompose", "option2", "subTab3", "goods", "btnConfirm"});
    until("the helmet is gone", [] { return !piece(kHelmet); });
    // The yield of the helmet, kept as the base for the fragments melted next, which must add to
    // it.
    std::int64_t soul = kMoneyHandler.count(EMoneyType::EquipSoul);
    EXPECT_GT(soul, 0);

    // Tapping the goods and then btnAdd chooses two fragments in all, so 10 of the 12 remain.
    tap({"tabFrag", "subTab1", "goods", "btnAdd", "itemcount_sel/close", "btnConfirm"});
    until("two fragments less", [] { return kEquipFragHandler.count(kSword) == 10; });
    EXPECT_GT(kMoneyHandler.count(EMoneyType::EquipSoul), soul);

    tap({"decomposequips/close", "hero_Decompose", "slot1/material", "rarity3", "goods", "btnMax",
         "itemcount_sel/btnSure", "hero_decompose_mat/btnSure", "btnConfirm"});
    until("the jade soul", [] { return kHeroFragHandler.count(kHero) == 0; });
    // Seven fragments at 20 each give 140.
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::HeroSoul), 7 * 20);
}

TEST_F(GoodsEndToEnd, AHeroHandsHisLevelsOnAndTheOtherIsReset) {
    constexpr int kPeer = 2001;
    beginWith({{EResourceType::Hero, kHero, 1},
               {EResourceType::Hero, kPeer, 1},
               {EResourceType::Item, kResetStone, 1},
               money(EMoneyType::Diamond, kTransferDiamonds),
               money(EMoneyType::HeroExp, 100'000)});
    auto levelOf = [](int hero) { return kHeroHandler.find(hero)->HeroBaseInfo.Level; };
    // Noted before the levels are bought, as the reset at the end has to return this whole amount.
    std::int64_t experience = kMoneyHandler.count(EMoneyType::HeroExp);
    send(GS_Hero_LevelUpgrade_Req{kHero, 10});
    until("his levels", [&] { return levelOf(kHero) == 11; });

    kxLinkHelper::execLink("smelt_hero");
    // Both picks tap the first entry of the selection window but must yield different heroes,
    // since the levels move from kHero to kPeer.
    tap({"option3", "left/material", "heroSelectwnd/btnTouch#1", "right/material", "heroSelectwnd/btnTouch#1",
         "btnConfirm", "messagebox/confirm"});
    until("the transfer", [&] { return levelOf(kPeer) == 11; });
    EXPECT_EQ(levelOf(kHero), 1);

    tap({"option2", "material", "heroSelectwnd/btnTouch#1", "btnConfirm"});
    until("the reset", [&] { return levelOf(kPeer) == 1; });
    // The experience was spent on kHero and comes back from resetting kPeer, so the transfer must
    // have carried its cost along with the levels.
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::HeroExp), experience);
    EXPECT_EQ(kItemHandler.count(kResetStone), 0);

    auto shownLevel = [this](const char* side) {
        // driver->find may give null and the cast may fail; either way the text becomes "none" and
        // nothing is dereferenced.
        auto* label = dynamic_cast<Label*>(driver->find(str(side, "/heroLevel")));
        return label ? label->text() : "none";
    };
    tap({"option3"});
    EXPECT_EQ(shownLevel("left"), shownLevel("right")) << "both are at level 1 now";
}

}  // namespace

}  // namespace kx
