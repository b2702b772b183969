#include "gamecore/player/data_change.h"

#include "gamecore/game_part.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/player/self_role.h"
#include "platform/stage.h"

namespace kx {
namespace {

constexpr std::size_t kMostInToast = 5;
constexpr std::int64_t kMostCopies = 100;  // of one hero; a broken answer must not fill the memory

template<class T> void replace(JsonView record) {
    if (record.isObject()) readGameData<T>(record);
}

std::vector<Award> awardsOf(JsonView answer) {
    std::vector<Award> awards;
    if (answer["DataChange"].isObject()) readJson(answer["AwardList"], awards);
    return awards;
}

void showList(const std::vector<Award>& awards, double delay) {
    if (awards.empty()) return;
    if (awards.size() > kMostInToast) g_PlayerWindows.showAwardMuchWnd(awards);
    else g_PlayerWindows.showAwardWnd(awards, delay);
}

// Shows cards for the new heroes, then the duplicates, then the other awards, each after the previous window has
// closed.
void showInTurn(const std::vector<Award>& awards, std::vector<int> newHeroes, AwardRule rule = {}) {
    if (g_PlayerWindows.isFighting()) return;
    std::vector<Award> fresh, repeated, others;
    for (const Award& award : awards) {
        if (award.Type != EResourceType::Hero) {
            others.push_back(award);
            continue;
        }
        std::int64_t copies = std::clamp<std::int64_t>(award.Count, 0, kMostCopies);
        if (std::erase(newHeroes, award.Id)) {
            fresh.push_back(award);
            --copies;
        }
        for (; copies > 0; --copies) repeated.push_back(award);
    }
    if (!rule.duplicates) repeated.clear();

    auto showOthers = [others, delay = rule.delay] { showList(others, delay); };
    auto showRepeated = [repeated, showOthers] {
        if (repeated.empty()) showOthers();
        else g_PlayerWindows.showBarGetNewHeroWnd(repeated, showOthers);
    };
    if (fresh.empty()) showRepeated();
    else g_PlayerWindows.showBarGetHeroCardWnd(fresh, showRepeated);
}

}  // namespace

HeldAmounts heldAmounts() {
    HeldAmounts held;
    auto count = [&](EResourceType type, const auto& holdings) {
        for (const auto& record : holdings.all()) held[{type, static_cast<int>(heldKey(*record))}] = record->Count;
    };
    count(EResourceType::Money, kMoneyHandler);
    count(EResourceType::Props, kPropsHandler);
    count(EResourceType::Item, kItemHandler);
    count(EResourceType::EquipFrag, kEquipFragHandler);
    count(EResourceType::HeroFrag, kHeroFragHandler);
    held.erase({EResourceType::Money, static_cast<int>(EMoneyType::Tili)});
    auto countEquip = [&](const HeldEquip& equip) {
        ++held[{EResourceType::Equip, equip.TemplateId}];
        for (const GemHole& hole : equip.GemList)
            if (hole.GemTid) ++held[{EResourceType::Item, hole.GemTid}];
    };
    for (const auto& equip : kEquipHandler.all()) countEquip(*equip);
    for (const auto& hero : kHeroHandler.all()) {
        held[{EResourceType::Hero, heldKey(*hero)}] = 1;
        for (const WornEquip& worn : hero->EquipList)
            if (worn.Equip) countEquip(*worn.Equip);
    }
    return held;
}

void kxDataChange::update(JsonView answer, AwardRule rule) const {
    JsonView change = answer["DataChange"];
    if (!change.isObject()) return;
    RecordChanges together;
    g_Self.updateBaseInfo(change["RoleBaseInfo"]);
    replace<RoleCommonInfo>(change["RoleCommonInfo"]);
    replace<VipExpInfo>(change["VipExpInfo"]);
    if (rule.show) showAwards(answer, newHeroes(answer), rule);  // before the heroes are held

    auto apply = [&](const auto& holdings, std::string_view field) {
        if (change[field].isObject()) holdings.apply(change[field]);
    };
    std::map<EMoneyType, std::int64_t> purse;
    for (EMoneyType type : kDear) purse[type] = kMoneyHandler.count(type);
    apply(kMoneyHandler, "Money");
    if (std::ranges::any_of(purse, [](auto& had) { return kMoneyHandler.count(had.first) < had.second; }))
        stage().hastyTaps().newPrice();
    apply(kPropsHandler, "Props");
    apply(kItemHandler, "Item");
    apply(kHeroHandler, "Hero");
    apply(kEquipHandler, "Equip");
    apply(kEquipFragHandler, "EquipFrag");
    apply(kHeroFragHandler, "HeroFrag");
}

std::vector<int> kxDataChange::newHeroes(JsonView answer) const {
    std::vector<int> heroes;
    for (const Award& award : awardsOf(answer))
        if (award.Type == EResourceType::Hero && !kHeroHandler.find(award.Id)) heroes.push_back(award.Id);
    return heroes;
}

void kxDataChange::showAwards(JsonView answer, std::vector<int> newHeroes, AwardRule rule) const {
    showInTurn(awardsOf(answer), std::move(newHeroes), rule);
}

void kxDataChange::showGained(const HeldAmounts& before) const {
    std::vector<Award> gained;
    std::vector<int> newHeroes;
    for (auto [what, count] : heldAmounts()) {
        auto old = before.find(what);
        std::int64_t more = count - (old == before.end() ? 0 : old->second);
        if (more <= 0) continue;
        gained.push_back({what.first, what.second, more});
        if (what.first == EResourceType::Hero) newHeroes.push_back(what.second);
    }
    showInTurn(gained, std::move(newHeroes));
}

}  // namespace kx
