/*
 * Raises, tempers, sets with gems and wears pieces of equipment through requests, and compares the
 * piece or the hero afterwards. newPiece() hands out a piece prepared by a setter, and the
 * returned slot names it in requests and in piece(), which reads its current state. Several
 * requests often go to the same piece, so their order within a test matters.
 */
#include "network/msg_hero.h"
#include "with_equip.h"

namespace kx {

namespace {

using EquipRules = WithEquip;

void grownUp(HeldEquip& equip) {
    equip.Level = 37;
    equip.CLevel = 1;
    equip.CCount = 4;
}

TEST_F(EquipRules, AnUpgradeGivesThePreviewedValues) {
    struct Case {
        const char* name;
        std::function<void(HeldEquip&)> step;  // as the tab previews it
        std::function<void(const EquipSlotRef&)> request;
    };
    // Ten temper steps asked for from the fourth must give the values at kTemperSteps and not run
    // on into the next temper level.
    const Case cases[] = {
        {"one level", [](auto& e) { ++e.Level; }, [&](auto& at) { granted(GS_Equip_LevelUpgrade_Req{at, 1}); }},
        {"ten levels", [](auto& e) { e.Level += 10; }, [&](auto& at) { granted(GS_Equip_LevelUpgrade_Req{at, 10}); }},
        {"quality", [](auto& e) { ++e.Quality; }, [&](auto& at) { granted(GS_Equip_QualityUpgrade_Req{at}); }},
        {"star", [](auto& e) { ++e.Star; }, [&](auto& at) { granted(GS_Equip_StarUpgrade_Req{at}); }},
        {"temper", [](auto& e) { ++e.CCount; }, [&](auto& at) { granted(GS_Equip_CuilianUpgrade_Req{at, 1}); }},
        {"the rest of the temper level", [](auto& e) { e.CCount = kTemperSteps; },
         [&](auto& at) { granted(GS_Equip_CuilianUpgrade_Req{at, 10}); }},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        EquipSlotRef slot = newPiece(kSword, grownUp);
        HeldEquip before = piece(slot), previewed = before;
        c.step(previewed);
        c.request(slot);
        HeldEquip got = piece(slot);
        // The piece holds its main value rounded up, so the previewed one is rounded here before
        // they are compared.
        EXPECT_EQ(got.AttrInfo.MAttr.at(0).value,
                  std::ceil(kxEquipHandler::calEquipMainList(previewed).begin()->second));
        EXPECT_EQ(got.AttrInfo.SAttr.at(0).value, calEquipSubList(previewed).at(0).value);
        EXPECT_GT(got.FV, before.FV);
    }
    // Fixed numbers also catch a mistake that the preview and the server share.
    HeldEquip known = piece(newPiece(kSword, grownUp));
    EXPECT_EQ(known.AttrInfo.MAttr[0].value, 4995);  // 37 levels of 100 at the purple rate of 1.35
    EXPECT_EQ(known.AttrInfo.SAttr[0].value, 300);
}

TEST_F(EquipRules, LevelsStopAtThePlayersLevelAndOnlyGainedOnesArePaid) {
    EquipSlotRef slot = newPiece(kSword, [](HeldEquip& e) { e.Level = 58; });
    std::int64_t gold = held(EMoneyType::Gold);
    granted(GS_Equip_LevelUpgrade_Req{slot, 10});
    EXPECT_EQ(piece(slot).Level, 60);
    // A row holds the price of reaching its level: from 58 to 60, rows 59 and 60 are paid, not all
    // ten that were asked for.
    EXPECT_EQ(gold - held(EMoneyType::Gold),
              kxEquipLevelUpgradeTable.getRecord(59)->cost + kxEquipLevelUpgradeTable.getRecord(60)->cost);
    EXPECT_TRUE(refusal(GS_Equip_LevelUpgrade_Req{slot, 1}));
}

TEST_F(EquipRules, RefusesWhatThePieceCannotDo) {
    EquipSlotRef fresh = newPiece(kSword), helmet = newPiece(kHelmet, grownUp), plain = newPiece(kPlainSword, grownUp);
    EXPECT_TRUE(refusal(GS_Equip_LevelUpgrade_Req{fresh, -3}));
    EXPECT_TRUE(refusal(GS_Equip_LevelUpgrade_Req{equipSlotRef(0, "none"), 1}));
    EXPECT_TRUE(refusal(GS_Equip_StarUpgrade_Req{fresh})) << "below level 10";
    EXPECT_TRUE(refusal(GS_Equip_StarUpgrade_Req{plain})) << "below purple";
    EXPECT_TRUE(refusal(GS_Equip_QualityUpgrade_Req{helmet})) << "a suit piece";
    EXPECT_TRUE(refusal(GS_Equip_CuilianTupo_Req{helmet})) << "steps are left";
    EXPECT_TRUE(refusal(GS_Equip_CuilianUpgrade_Req{helmet, -1}));
    // This refusal and the next depend on closed holes, so they come before the holes are opened.
    EXPECT_TRUE(refusal(GS_Equip_HoleRefresh_Req{helmet})) << "no hole is open";
    EXPECT_TRUE(refusal(GS_Equip_GemRemove_Req{helmet, 1}));
    granted(GS_Equip_HoleOpen_Req{helmet});
    granted(GS_Equip_HoleOpen_Req{helmet});
    EXPECT_TRUE(refusal(GS_Equip_HoleOpen_Req{helmet})) << "the third needs level 40";
}

TEST_F(EquipRules, AFullLuckGaugeNeverFails) {
    // From star 14, the row of star 15 sets the size of the gauge. Success empties it.
    EquipSlotRef slot = newPiece(kSword, [](HeldEquip& e) {
        e.Level = 10;
        e.Star = 14;
        e.SLucky = kxEquipStarUpgradeTable.getRecord(15)->luckyValue;
    });
    granted(GS_Equip_StarUpgrade_Req{slot});
    EXPECT_EQ(piece(slot).Star, 15);
    EXPECT_EQ(piece(slot).SLucky, 0);
    EXPECT_TRUE(refusal(GS_Equip_StarUpgrade_Req{slot}));
}

TEST_F(EquipRules, NeighboursOfOneShapeCountOnceBothHoldGems) {
    using enum EGemShape;
    EquipSlotRef slot = newPiece(kSword, [](HeldEquip& e) {
        e.Level = 50;
        e.GemList = {{Gold}, {Gold}, {Fire}, {Fire}, {Gold}};
    });
    EXPECT_TRUE(refusal(GS_Equip_GemSet_Req{slot, 1, gemOf(Fire)}));
    int index = 0;
    // The holes form a ring. Gold beside gold gives 0.1 at the second gem, fire beside gold adds
    // nothing at the third, fire beside fire makes 0.2 at the fourth, and the fifth, gold, makes
    // 0.3 together with the first.
    for (auto [shape, addition] : {std::pair(Gold, 0.0), {Gold, 0.1}, {Fire, 0.1}, {Fire, 0.2}, {Gold, 0.3}}) {
        granted(GS_Equip_GemSet_Req{slot, ++index, gemOf(shape)});
        EXPECT_DOUBLE_EQ(piece(slot).AttrInfo.Addition, addition) << index;
    }
    granted(GS_Equip_GemSet_Req{slot, 3, gemOf(Fire, 2)});
    EXPECT_EQ(held(EResourceType::Item, gemOf(Fire)), kPlenty - 1) << "the replaced gem came back";

    granted(GS_Equip_HoleRefresh_Req{slot});
    int stillSet = 0;
    // A refresh may change the shapes. A gem stays only in a hole of its own shape and otherwise
    // goes back to the bag, so the gold gems held and set still add up.
    for (const GemHole& hole : piece(slot).GemList) {
        EXPECT_TRUE(!hole.GemTid || kxItemTable.getRecord(hole.GemTid)->gemShape == hole.Shape);
        stillSet += hole.GemTid == gemOf(Gold);
    }
    EXPECT_EQ(held(EResourceType::Item, gemOf(Gold)) + stillSet, kPlenty);
}

TEST_F(EquipRules, WornPiecesAndTheirSuitStrengthenTheHero) {
    const int suit = kxEquipTable.getRecord(kHelmet)->suitId, hero = 2002;
    give({{EResourceType::Hero, hero, 1}});
    auto attack = [&] {
        return std::ranges::find(heldHero(role(), hero)->AttrList, EAttrType::PhysicAttack, &AttrBonus::type)->value;
    };
    // Returns the attack gained beyond what the piece itself gives, which is the suit's share:
    // none for the plain sword or the first suit piece, effect2 with the second.
    auto wear = [&](const Equip* row) {
        EquipSlotRef slot = newPiece(row->id);
        double own = 0, before = attack();
        for (const AttrBonus& attr : piece(slot).AttrInfo.MAttr)
            own += attr.type == EAttrType::PhysicAttack ? attr.value : 0;
        granted(GS_Hero_EquipWear_Req{slot, equipSlotRef(hero, "")});
        return attack() - before - own;
    };
    EXPECT_EQ(wear(kxEquipTable.getRecord(kPlainSword)), 0);
    auto pieces = kxEquipTable.getSuitList(suit);
    EXPECT_EQ(wear(pieces.at(0)), 0);
    EXPECT_EQ(wear(pieces.at(1)), kxEquipSuitTable.getRecord(suit)->effect2.at(0).value);

    EquipSlotRef worn = equipSlotRef(hero, heldHero(role(), hero)->EquipList.at(0).Equip->EquipId);
    // Read before the upgrade and again after the restart, so the 50 of one more level must have
    // been saved too.
    double before = attack();
    granted(GS_Equip_LevelUpgrade_Req{worn, 1});
    restart();
    EXPECT_EQ(attack() - before, 50);
}

}  // namespace

}  // namespace kx
