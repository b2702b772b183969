/*
 * Applies what a request costs and yields to the role's records, and notes what was touched.
 * Countable resources go through the table of kinds, while heroes and equipment are replaced whole
 * by `put`. Payments are checked before anything is deducted, and gifts end in the give hooks, one
 * of which turns experience into levels. The notes hold only ids and record names, so `addTo`
 * reads the final state: something changed several times is sent once, with its last value.
 * Strength is recomputed once, in `settle`, and not at each change.
 */
#include "localserver/world/holdings.h"

#include "gamecore/constants.h"
#include "gamecore/player/fragments.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/vip.h"
#include "localserver/game/making.h"
#include "localserver/game/unlock.h"
#include "localserver/world/deeds.h"
#include "platform/text.h"

namespace kx {
namespace {

// Access to one of the snapshot's lists of countable resources, whose records are an id and a count.
struct Kind {
    EResourceType type;
    std::string_view field;  // its field in "DataChange"
    EErrorCode shortage;     // answers a request that needs more of it than the player has
    std::int64_t (*count)(const Role&, int id);
    void (*set)(Role&, int id, std::int64_t count);
    // The record must exist, since the result of the search is used unchecked. That holds for the
    // ids in `m_changed`, because `add` sets the count before it notes the id.
    std::string (*record)(const Role&, int id);
};

// Builds the accessors for one list type. The lambdas capture nothing, so they convert to the
// plain function pointers of Kind; `find` is static so that they can use it without a capture.
template<class List> Kind kind(EResourceType type, std::string_view field, EErrorCode shortage) {
    using Record = typename List::Record;
    static constexpr auto find = [](auto& list, int id) {
        return std::ranges::find_if(list, [id](auto& record) { return static_cast<int>(record->Id) == id; });
    };
    return {type,
            field,
            shortage,
            [](const Role& role, int id) {
                auto& list = role.read<List>();
                auto found = find(list, id);
                return found == list.end() ? 0 : (*found)->Count;
            },
            [](Role& role, int id, std::int64_t count) {
                auto& list = role.record<List>();
                auto found = find(list, id);
                // The null pointer is a placeholder that the code below replaces with a new
                // record.
                if (found == list.end()) found = list.insert(found, nullptr);
                // Works on a copy, because the held records are const and shared. Other fields of
                // an existing record are kept.
                Record record = *found ? **found : Record{};
                record.Id = static_cast<decltype(record.Id)>(id);
                record.Count = count;
                *found = std::make_shared<const Record>(record);
            },
            [](const Role& role, int id) { return toJson(*find(role.read<List>(), id)); }};
}

const Kind kKinds[] = {
    kind<MoneyList>(EResourceType::Money, "Money", EErrorCode::ShortOfMoney),
    kind<PropsList>(EResourceType::Props, "Props", EErrorCode::ShortOfProps),
    kind<ItemList>(EResourceType::Item, "Item", EErrorCode::ShortOfItems),
    kind<HeroFragList>(EResourceType::HeroFrag, "HeroFrag", EErrorCode::ShortOfHeroFrags),
    kind<EquipFragList>(EResourceType::EquipFrag, "EquipFrag", EErrorCode::ShortOfEquipFrags),
};

// Heroes and equipment have no entry in the table, so asking for their count is a programming
// error and not a refusal to the player.
const Kind& kindOf(EResourceType type) {
    auto found = std::ranges::find(kKinds, type, &Kind::type);
    if (found == std::end(kKinds)) throw std::logic_error("this resource is not held in numbers");
    return *found;
}

struct StaminaRest {
    static constexpr bool kServerOnly = true;
    // The time up to which regenerated stamina has been credited.
    double Since = 0;  // server time
};
RECORD(StaminaRest, Since)

template<class List, class Key> auto findHeld(List& list, const Key& key) {
    return std::ranges::find_if(list, [&](const auto& record) { return heldKey(*record) == key; });
}

// The piece's index in the hero's EquipList, or the list's size if the hero does not wear it.
std::size_t slotWith(const HeldHero& hero, const std::string& equipId) {
    // A slot can be present without a piece, hence the null check.
    auto isIt = [&](const WornEquip& worn) { return worn.Equip && worn.Equip->EquipId == equipId; };
    return static_cast<std::size_t>(std::ranges::find_if(hero.EquipList, isIt) - hero.EquipList.begin());
}

}  // namespace

std::int64_t staminaIn(const std::vector<Award>& awards) {
    std::int64_t sum = 0;
    for (const Award& award : awards)
        if (award.Type == EResourceType::Money && award.Id == static_cast<int>(EMoneyType::Tili)) sum += award.Count;
    return sum;
}

Award money(EMoneyType type, std::int64_t count) { return {EResourceType::Money, static_cast<int>(type), count}; }

const HeldHero* heldHero(const Role& role, int templateId) {
    const auto& heroes = role.read<HeroList>();
    auto found = findHeld(heroes, templateId);
    return found == heroes.end() ? nullptr : found->get();
}

// Credits one point for each full 300 seconds. After 720 seconds it adds 2 points and moves
// `since` on by 600, so the remaining 120 seconds count towards the next point.
Holdings::Holdings(Role& role) : m_role(role) {
    constexpr double kSecondsEach = 300;
    constexpr int kTili = static_cast<int>(EMoneyType::Tili);
    double now = world().now(), &since = role.record<StaminaRest>().Since;
    std::int64_t missing = MAX_TILI_RECOVER - count(EResourceType::Money, kTili);
    std::int64_t back = std::min(static_cast<std::int64_t>((now - since) / kSecondsEach), missing);
    if (back > 0) add({EResourceType::Money, kTili, back});
    // At the limit the rest starts from now, so no time is saved up while stamina is full. If the
    // player holds more than the limit, `missing` is negative: nothing is added, and this branch
    // applies too.
    since = back == missing ? now : since + static_cast<double>(back) * kSecondsEach;
}

// ---- Countable resources ----

std::int64_t Holdings::count(EResourceType type, int id) const { return kindOf(type).count(m_role, id); }

// Changes the count without checking for a shortage, so `pay` checks first and then passes a
// negative count.
void Holdings::add(const Award& award) {
    std::int64_t held = count(award.Type, award.Id), sum = held + award.Count;
    // Stamina stops at the VIP limit: with 90 held and room for 10, an award of 30 gives 100. The
    // lower bound of 0 keeps an award from taking stamina away from a player who is over the
    // limit. Payments are not affected.
    if (staminaIn({award})) sum = std::min(sum, held + std::max<std::int64_t>(roomForStamina(), 0));
    kindOf(award.Type).set(m_role, award.Id, sum);
    m_changed.emplace(award.Type, award.Id);
}

void Holdings::requireHeld(const Award& cost) const {
    const Kind& kind = kindOf(cost.Type);
    int currency = kind.type == EResourceType::Money ? cost.Id : 0;  // each one has its own code
    // A lack of the currency with id 3 is answered with ShortOfMoney + 3.
    require(kind.count(m_role, cost.Id) >= cost.Count, EErrorCode(static_cast<int>(kind.shortage) + currency));
}

void Holdings::pay(const Award& cost) {
    if (cost.Count == 0) return;
    // A negative cost would pass the check below and add to the balance.
    require(cost.Count > 0);
    requireHeld(cost);
    add({cost.Type, cost.Id, -cost.Count});
    if (cost.Type == EResourceType::Money) m_role.did(Deed::SpendMoney, cost.Count, cost.Id);
}

void Holdings::pay(const std::vector<Award>& costs) {
    // Each cost is checked against what the earlier ones left. With 50 held, two costs of 30 in
    // the same currency are refused at the second.
    for (const Award& cost : costs) pay(cost);
}

// The first copy of a hero not yet owned becomes the hero, and the rest become fragments. If
// composing takes 10 fragments, 3 copies of a new hero give the hero and 20 fragments. The deed
// counts all 3.
void Holdings::giveHero(int heroId, std::int64_t copies) {
    const Hero& row = existing(kxHeroTable.getRecord(heroId), EErrorCode::ConfigAbnormal);
    m_role.did(Deed::GainHero, copies, heroId);
    if (!heldHero(m_role, heroId)) {
        put(recruit(row));
        --copies;
    }
    // Each duplicate is converted into the number of fragments that composing the hero takes.
    if (copies > 0)
        add({EResourceType::HeroFrag, heroId, kxHeroStarUpgradeTable.getHeroComposeNeed(heroId).frag * copies});
}

// Negative if the player holds more than the limit, so callers have to allow for that.
std::int64_t Holdings::roomForStamina() const {
    return kxVipTable.getTiliMax(m_role.info().VipLevel) -
           count(EResourceType::Money, static_cast<int>(EMoneyType::Tili));
}

void Holdings::give(const Award& award) {
    if (award.Count <= 0) return;
    if (award.Type == EResourceType::Hero) {
        giveHero(award.Id, award.Count);
    } else if (award.Type == EResourceType::Equip) {
        const Equip& row = existing(kxEquipTable.getRecord(award.Id), EErrorCode::ConfigAbnormal);
        // Pieces do not stack: each one is forged separately and has its own entry.
        for (std::int64_t i = 0; i < award.Count; ++i) put(forge(row));
    } else {
        add(award);
    }
    // Awards of the same type and id are merged into one entry of "AwardList".
    auto same = std::ranges::find_if(
        m_given, [&](const Award& given) { return given.Type == award.Type && given.Id == award.Id; });
    if (same != m_given.end()) same->Count += award.Count;
    else m_given.push_back(award);
    if (award.Type == EResourceType::Money) m_role.did(Deed::GainMoney, award.Count, award.Id);
    // Runs last, so the hooks find the award already in the records.
    GiveHook::run(m_role, *this, award);
}

void Holdings::give(const std::vector<Award>& awards) {
    for (const Award& award : awards) give(award);
}

void Holdings::buy(const std::vector<Award>& costs, const std::vector<Award>& goods) {
    // Both checks come before the payment, so a refused purchase costs nothing. Goods without a
    // price skip the first check, but not the one for stamina.
    require(costs.empty() || standingOf(m_role).canUse(goods), EErrorCode::NotOnSale);
    std::int64_t stamina = staminaIn(goods);
    // The test for 0 lets a player who is over the stamina limit still buy other goods.
    require(stamina == 0 || stamina <= roomForStamina(), kStaminaFull);
    pay(costs);
    give(goods);
}

// One award can raise several levels. If levels 5 and 6 need 100 and 120, a player at level 5 with
// 250 experience reaches level 7 with 30 left.
ON_GIVE(experience) {
    if (award.Type != EResourceType::Money || award.Id != static_cast<int>(EMoneyType::RoleExp)) return;
    auto& player = holdings.change<RoleBaseInfo>();
    auto& common = holdings.change<RoleCommonInfo>();
    common.RoleExp += award.Count;
    while (player.Level < MAX_ROLE_LEVEL && common.RoleExp >= kxPlayerUpgradeTable.getExpNeed(player.Level)) {
        common.RoleExp -= kxPlayerUpgradeTable.getExpNeed(player.Level);
        ++player.Level;
        // Goes through `add`, so this stamina respects the limit and does not appear in
        // "AwardList".
        holdings.add(money(EMoneyType::Tili, kxPlayerUpgradeTable.getLevelAward(player.Level)));
        role.did(Deed::LevelUp);
    }
    // At the highest level nothing consumes experience any more, so it is held at that level's
    // need.
    if (player.Level == MAX_ROLE_LEVEL)
        common.RoleExp = std::min(common.RoleExp, kxPlayerUpgradeTable.getExpNeed(player.Level));
}

// ---- Heroes and equipment ----

HeldHero Holdings::hero(int templateId) const { return existing(heldHero(m_role, templateId)); }

void Holdings::put(HeldHero hero) {
    auto& heroes = m_role.record<HeroList>();
    auto place = findHeld(heroes, heldKey(hero));
    if (place == heroes.end()) place = heroes.insert(place, nullptr);
    // The key is read before the hero is moved into the list.
    m_heroes.insert(heldKey(hero));
    *place = std::make_shared<const HeldHero>(std::move(hero));
    strengthChanged();
}

// Looks at the worn pieces first, then in the bag, and returns a copy.
HeldEquip Holdings::equip(const std::string& id) const {
    for (const auto& hero : m_role.read<HeroList>())
        if (std::size_t slot = slotWith(*hero, id); slot < hero->EquipList.size()) return *hero->EquipList[slot].Equip;
    const auto& bag = m_role.read<EquipList>();
    auto found = findHeld(bag, id);
    require(found != bag.end(), EErrorCode::BagEquipNotExists);
    return **found;
}

// A worn piece is stored inside its hero, so changing it replaces the hero, which is then sent and
// marks the strength as changed. A piece in the bag does neither.
void Holdings::put(HeldEquip equip) {
    auto piece = std::make_shared<const HeldEquip>(std::move(equip));
    for (const auto& held : m_role.read<HeroList>()) {
        std::size_t slot = slotWith(*held, piece->EquipId);
        if (slot == held->EquipList.size()) continue;
        HeldHero wearer = *held;
        wearer.EquipList[slot].Equip = piece;
        // Returns at once, because this call replaces the list entry that the loop is looking at.
        return put(std::move(wearer));
    }
    auto& bag = m_role.record<EquipList>();
    auto place = findHeld(bag, piece->EquipId);
    if (place == bag.end()) bag.push_back(piece);
    else *place = piece;
    m_equips.insert(piece->EquipId);
}

void Holdings::removeEquip(const std::string& id) {
    auto& bag = m_role.record<EquipList>();
    auto found = findHeld(bag, id);
    require(found != bag.end(), EErrorCode::BagEquipNotExists);
    // Noted although the piece is going: `addTo` reports a noted id that is missing from the bag
    // as deleted.
    m_equips.insert(id);
    bag.erase(found);
}

// ---- The answer ----

void Holdings::settle() {
    // Clears the flag while reading it, so a second call without new changes does nothing.
    if (!std::exchange(m_strengthChanged, false)) return;
    for (int hero : assessRole(m_role)) m_heroes.insert(hero);
    // Called only to include the record in "DataChange"; the returned reference is not needed.
    change<RoleBaseInfo>();
}

Reply Holdings::addTo(Reply reply) {
    // Has to come first, since it can add heroes and RoleBaseInfo to what is sent.
    settle();
    Reply change;
    for (const auto& [name, json] : m_records) change.addJson(name, json(m_role));
    for (const Kind& kind : kKinds) {
        std::string records;
        for (auto [type, id] : m_changed)
            if (type == kind.type) records += str(records.empty() ? "" : ",", kind.record(m_role, id));
        if (!records.empty()) change.add(kind.field, Reply().addJson("Update", str('[', records, ']')));
    }
    if (!m_heroes.empty()) {
        HeroList changed;
        for (const auto& hero : m_role.read<HeroList>())
            if (m_heroes.contains(heldKey(*hero))) changed.push_back(hero);
        change.add("Hero", Reply().add("Update", changed));
    }
    if (!m_equips.empty()) {
        EquipList changed;
        // Starts with all noted ids and drops those found in the bag. If a and b were noted and
        // only a is still there, a is sent under "Update" and b under "Del".
        std::set<std::string> gone = m_equips;
        for (const auto& piece : m_role.read<EquipList>())
            if (gone.erase(piece->EquipId)) changed.push_back(piece);
        change.add("Equip", Reply().add("Update", changed).add("Del", std::vector(gone.begin(), gone.end())));
    }
    return reply.add("DataChange", change).add("AwardList", m_given);
}

}  // namespace kx
