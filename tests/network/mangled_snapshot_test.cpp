/*
 * Feeds the player's data with snapshots in which one value has been replaced by something of
 * another shape, and asks all that windows and red points ask. rewrite() makes such a text for
 * each value in turn, play() takes it as a snapshot, and kDataChange takes it as a change to sound
 * data. The test passes if the program survives and enough of the answers differ from those to the
 * sound snapshot.
 */
#include "../gamecore/player/play.h"
#include "gamecore/player/cell_view.h"
#include "gamecore/player/data_change.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/function_unlock.h"
#include "platform/log.h"

namespace kx {
namespace {

// Must be valid as it stands, and rich enough for the queries to find heroes, equipment and
// fragments: what is not in here is never mangled.
constexpr std::string_view kSnapshot = R"({
  "RoleBaseInfo": {"RoleId": 7, "RoleName": "刘备", "Level": 60, "VipLevel": 1, "FV": 9, "AvatarId": 1, "HeadId": 1, "HeadFrameId": 1},
  "RoleCommonInfo": {"NextRefresh": 1000}, "HeadFrameList": [1, 2], "FuncAwardInfo": {"FuncList": [2, 3]},
  "ExchangeList": [{"MoneyType": 1, "Count": 2}],
  "MoneyList": [{"Id": 1, "Count": 9000000}, {"Id": 11, "Count": 900000}, {"Id": 33, "Count": 900000}],
  "PropsList": [{"Id": 1000001, "Count": 1, "ExpireTm": 5}],
  "ItemList": [{"Id": 3012101, "Count": 1}, {"Id": 2000401, "Count": 1}, {"Id": 4010401, "Count": 1}, {"Id": 4021401, "Count": 1}],
  "EquipFragList": [{"Id": 1040202, "Count": 50}], "HeroFragList": [{"Id": 2001, "Count": 50}, {"Id": 2002, "Count": 50}],
  "EquipList": [{"EquipId": "a", "TemplateId": 1040201, "Level": 40, "Quality": 4, "Star": 1, "CLevel": 1, "CCount": 10,
    "GemList": [{"Shape": 1, "GemTid": 0}, {"Shape": 1, "GemTid": 3012101}], "AttrInfo": {"MAttr": [[5, 1, 9]], "SAttr": [], "Addition": 0.1}}],
  "HeroList": [{"HeroBaseInfo": {"HeroId": 1, "TemplateId": 2001, "Level": 30, "Quality": 3, "QualityLevel": 7, "Star": 3, "StarLevel": 1, "Awake": 0, "FV": 5, "AvatarId": 2001},
    "EquipList": [{"EquipType": 2, "Equip": {"EquipId": "b", "TemplateId": 1020202, "Level": 20, "Quality": 4, "GemList": [{"Shape": 1, "GemTid": 3012101}]}}],
    "SkillList": [{"Index": 1, "SkillId": 20010, "Level": 3}], "Xiulian": {"Level": 1, "AttrList": [[1, 1, 20], [2, 1, 40], [3, 1, 20]]},
    "AttrList": [[4, 1, 1240], [5, 2, 0.1]]}],
  "BattleLayout": {"Layout": [2001, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0], "ZhanweiId": 1, "FormationId": 1},
  "FormationInfo": {"FormationList": [{"FormationId": 1, "Level": 1, "ActSkill": {"SkillId": 101, "Level": 1, "Bless": 3}, "PasSkill": [102]}]},
  "ForceInfo": {"LevelId": 3007, "ForceList": [{"ForceId": 1, "LevelList": [{"LevelId": 1001, "Star": 3}]}]}, "ForceEliteInfo": {"LevelId": 1001},
  "LegionInfo": {"LegionId": 1}})";

// Returns the JSON text with its `target`-th value replaced by another shape. Counts `target` down.
void rewrite(std::string& out, JsonView value, int& target, std::string_view instead) {
    // Values are numbered as they are met, the whole being 0. In {"a":{"b":5},"c":6} the inner
    // object is 1, the 5 is 2 and the 6 is 3. Once replaced, target is -1 and only falls further,
    // so nothing else is changed. Starting from 4, it ends at 0: not below zero means that there
    // was no such value.
    if (target-- == 0) {
        out += instead;
    } else if (value.size() == 0) {
        // Numbers, strings and empty containers have nothing inside to count, and are copied as
        // they are.
        out += value.compact();
    } else {
        out += value.isObject() ? '{' : '[';
        for (std::size_t i = 0; i < value.size(); ++i) {
            if (i) out += ',';
            // Names are written without escaping, which suits the plain ones of kSnapshot.
            if (value.isObject()) out += str('"', value.name(i), "\":");
            rewrite(out, value.at(i), target, instead);
        }
        out += value.isObject() ? '}' : ']';
    }
}

// Runs the queries of the windows and red points on the current snapshot.
std::string askEverything() {
    // All results are joined into one text, so that a single comparison tells whether any of them
    // has changed. Lists and views are represented by a size or one field. A query that is to be
    // tried against mangled data has to be added here.
    std::string answers = str(
        g_Self.getName(), g_Self.isHeadFrameUnLocker(1), g_Self.getMaxHeadFrame(),
        kTimeHandler.getWeekRefreshLeftTime(), kForceHandler.getCurForceId(),
        kForceHandler.getForceCanFightSweep(1001).sweep, kMoneyHandler.exchangesToday(EMoneyType::Gold),
        kPropsHandler.bhaveExpireTmProps(), kItemHandler.hasRedPoint(), kItemHandler.hasHeadFrameFirstNotify(),
        kHeroFragHandler.hasRedPoint(), kHeroFragHandler.getSortedHeroFragsByType().size(), kFormation.hasRedPoint(),
        kFormation.isPassiveActive(1, 102), kHeroHandler.getHeroByCountry(ECountryType::Shu).size(),
        kHeroHandler.getHasCountryNum(ECountryType::Shu), kxFunctionUnlockTable.getNextFunction() != nullptr);
    for (const auto& hero : kHeroHandler.getNoUseHeros()) answers += view(hero->HeroBaseInfo, true).frame;
    // A mangled hero list may leave no heroes at all; these loops then add nothing.
    for (const auto& hero : kHeroHandler.getWorkHeros()) {
        const HeroBaseInfo& info = hero->HeroBaseInfo;
        answers += str(kHeroHandler.getHeroCanUpgrade(*hero), kHeroHandler.getHeroCanskillUp(*hero),
                       kHeroHandler.getHeroCanXiLian(*hero), kHeroHandler.getHeroCanPhaseUp(*hero),
                       kHeroHandler.getHeroCanStarUp(info), kHeroHandler.getHeroEquipNotify(*hero),
                       kHeroHandler.getHeroGrow(info, info.Star, info.QualityLevel).str, view(info).frame,
                       kHeroFragHandler.getHeroComposeNeeds(info.TemplateId));
        for (const WornEquip& worn : hero->EquipList) answers += view(worn.Equip).frame;
        for (auto [type, value] : kxHeroHelper::getHeroAttributeTable(hero->AttrList)) answers += str(value);
    }
    for (const auto& equip : kEquipHandler.all())
        answers += str(kEquipHandler.getEquipCanUpgrade(*equip), kEquipHandler.getEquipCanStarUp(*equip),
                       kEquipHandler.getEquipCanJueXing(*equip), kEquipHandler.getEquipCanCuilian(*equip),
                       kEquipHandler.getEquipCanEnchant(*equip), kEquipHandler.calEquipMainList(*equip).size(),
                       kEquipHandler.isAddition(equip->GemList), kEquipHandler.isEquipOnHero(equip->EquipId),
                       view(equip).icon);
    return answers;
}

// A server may send anything: fields that are absent, null, of another type, too large or too long.
TEST(MangledSnapshot, NeverCrashes) {
    // The queries look up heroes, items and equipment in the tables, so these must be there before
    // the first snapshot is played.
    g_DataConfig.init();
    setLogging(false);
    auto whole = JsonDoc::parse(kSnapshot);
    ASSERT_TRUE(whole);
    play(kSnapshot);
    // The answers to the unchanged snapshot, against which the others are compared.
    std::string sound = askEverything();
    int different = 0, texts = 0;
    // Among them are digits as text, a negative number, the largest 32-bit integer, to which
    // nothing can be added, and a number far beyond any integer.
    for (std::string_view instead : {"null", R"("word")", R"("12")", "-7", "2147483647", "1e300", "true", "{}", "[]",
                                     "[null,[],{}]", R"({"a":{"b":1}})"}) {
        for (int value = 0;; ++value) {
            // rewrite() counts its target down, so it gets a copy and the loop keeps its own
            // count.
            int target = value;
            std::string text;
            rewrite(text, whole->root(), target, instead);
            // Nothing was replaced, so the text is merely the snapshot again and must not be
            // counted.
            if (target >= 0) break;  // past the last one
            play(text);
            different += askEverything() != sound;
            // Sound data is put back first, so that the mangled change meets heroes, money and
            // equipment that are held.
            play(kSnapshot);  // and the same as an answer that changes what is held
            // The whole text stands where a list of money, a single hero and the changes of
            // equipment belong, so even its unmangled parts have the wrong shape here.
            auto answer = JsonDoc::parse(str(R"({"DataChange":{"Money":{"Update":)", text, R"(},"Hero":{"Update":[)",
                                             text, R"(]},"Equip":)", text, "}}"));
            kDataChange.update(answer->root());
            // The answers are not compared this time; it is enough that the queries return.
            askEverything();
            ++texts;
        }
    }
    // Guards against a test that passes because its queries read nothing: more than a quarter of
    // the texts must change an answer.
    EXPECT_GT(different, texts / 4) << "the questions read what was mangled";
    setLogging(true);
    // The game data is global, and the last mangled change would otherwise remain for the tests
    // that follow.
    resetGameData();
}

}  // namespace
}  // namespace kx
