/*
 * Changes what a player holds while he is served, and remembers the changes for the answer.
 * Whatever is held in numbers goes through a table of kinds, whose functions read and write the
 * matching list of the snapshot; heroes and equipment become records of their own. Each change
 * reaches the role at once, so later steps of the same request see it. The answer is put together
 * at the end from the final state, and therefore has to be asked for after the last change.
 */
#include "localserver/holdings.h"

#include "gamecore/constants.h"
#include "gamecore/player/fragments.h"
#include "localserver/game/making.h"
#include "platform/text.h"

namespace kx {
namespace {

// The lists of the snapshot whose records are an id and a number.
struct Kind {
    EResourceType type;
    std::string_view field;  // of "DataChange"
    std::int64_t (*count)(Role&, int id);
    void (*set)(Role&, int id, std::int64_t count);
    std::string (*record)(int id, std::int64_t count);
};

template<class List> Kind kind(EResourceType type, std::string_view field) {
    using Record = typename List::Record;
    // Static, so that the lambdas below can use it without capturing anything. Only such lambdas
    // convert to the plain function pointers of Kind.
    static constexpr auto make = [](int id, std::int64_t count) {
        Record record{};
        record.Id = static_cast<decltype(record.Id)>(id);
        record.Count = count;
        return record;
    };
    static constexpr auto find = [](Role& role, int id) {
        return std::ranges::find_if(role.record<List>(),
                                    [id](auto& record) { return static_cast<int>(record->Id) == id; });
    };
    return {type, field,
            [](Role& role, int id) {
                auto found = find(role, id);
                // An id that is not in the list counts as 0, so callers need not tell absent from
                // used up.
                return found == role.record<List>().end() ? 0 : (*found)->Count;
            },
            [](Role& role, int id, std::int64_t count) {
                auto& list = role.record<List>();
                auto found = find(role, id);
                // Adds an empty place that the next statement fills. Records are const and shared,
                // so a new one takes the place of the old one instead of being edited.
                if (found == list.end()) found = list.insert(found, nullptr);
                *found = std::make_shared<const Record>(make(id, count));
            },
            [](int id, std::int64_t count) { return toJson(make(id, count)); }};
}

const Kind kKinds[] = {
    kind<MoneyList>(EResourceType::Money, "Money"),
    kind<PropsList>(EResourceType::Props, "Props"),
    kind<ItemList>(EResourceType::Item, "Item"),
    kind<HeroFragList>(EResourceType::HeroFrag, "HeroFrag"),
    kind<EquipFragList>(EResourceType::EquipFrag, "EquipFrag"),
};

const Kind& kindOf(EResourceType type) {
    auto found = std::ranges::find(kKinds, type, &Kind::type);
    // Heroes and equipment are not in the table. Asking for their count is an error in the program
    // and not a refusal to the player.
    if (found == std::end(kKinds)) throw std::logic_error("this resource is not held in numbers");
    return *found;
}

struct StaminaRest {
    double Since = 0;  // server time
};

}  // namespace
RECORD(StaminaRest, Since)

Holdings::Holdings(Role& role) : m_role(role) {
    constexpr double kSecondsEach = 300;
    constexpr int kTili = static_cast<int>(EMoneyType::Tili);
    double now = environment().ServTime, &since = role.record<StaminaRest>().Since;
    // Not positive when the stamina is full or above the limit; then nothing is added and nothing
    // taken away.
    std::int64_t missing = MAX_TILI_RECOVER - count(EResourceType::Money, kTili);
    std::int64_t back = std::min(static_cast<std::int64_t>((now - since) / kSecondsEach), missing);
    if (back > 0) add({EResourceType::Money, kTili, back});
    // Keeps the unfinished part of an interval: after 700 seconds 2 points come back and Since
    // moves by 600, so 100 seconds still count. Once the stamina is full the clock starts from
    // now, so that no time is saved up.
    since = back == missing ? now : since + static_cast<double>(back) * kSecondsEach;
}

std::int64_t Holdings::count(EResourceType type, int id) const { return kindOf(type).count(m_role, id); }

void Holdings::add(const Award& award) {
    kindOf(award.Type).set(m_role, award.Id, count(award.Type, award.Id) + award.Count);
    // Only the key is remembered, since the number may change again before the answer.
    m_changed.emplace(award.Type, award.Id);
}

void Holdings::pay(const Award& cost) {
    // Tested before the subtraction, so a refused payment leaves the holdings as they were and no
    // number falls below zero through it.
    if (count(cost.Type, cost.Id) < cost.Count) throw Refused{EErrorCode::NotPossible};
    add({cost.Type, cost.Id, -cost.Count});
}

// Who has the hero already gets fragments of him.
void Holdings::join(int heroId) {
    constexpr int kFragments = 80;
    auto& heroes = m_role.record<HeroList>();
    const Hero* row = kxHeroTable.getRecord(heroId);
    if (!row) throw Refused{EErrorCode::ConfigAbnormal};
    // The fragments are entered as a change, while the award list still names the hero.
    if (std::ranges::any_of(heroes, [heroId](auto& held) { return held->HeroBaseInfo.TemplateId == heroId; }))
        return add({EResourceType::HeroFrag, heroId, kFragments});
    heroes.push_back(std::make_shared<const HeldHero>(recruit(*row)));
    m_joined.push_back(*heroes.back());
}

void Holdings::equip(const Award& award) {
    const Equip* row = kxEquipTable.getRecord(award.Id);
    if (!row) throw Refused{EErrorCode::ConfigAbnormal};
    // Each piece is forged separately and becomes its own record, so a count of 3 makes 3 pieces.
    for (std::int64_t i = 0; i < award.Count; ++i) {
        m_forged.push_back(forge(*row));
        m_role.record<EquipList>().push_back(std::make_shared<const HeldEquip>(m_forged.back()));
    }
}

void Holdings::give(const Award& award) {
    if (award.Type == EResourceType::Hero) join(award.Id);
    else if (award.Type == EResourceType::Equip) equip(award);
    else add(award);
    // Awards of the same type and id are told as one: 50 and then 30 of the same money become 80.
    auto same = std::ranges::find_if(
        m_given, [&](const Award& given) { return given.Type == award.Type && given.Id == award.Id; });
    if (same != m_given.end()) same->Count += award.Count;
    else m_given.push_back(award);
}

Reply& Holdings::tell(Reply& reply) const {
    Reply change;
    for (const auto& [name, record] : m_records) change.addJson(name, record);
    for (const Kind& kind : kKinds) {
        std::string records;
        // Reads the count now, so an id that was paid and then given again appears once, with its
        // final number.
        for (auto [type, id] : m_changed)
            if (type == kind.type) records += str(records.empty() ? "" : ",", kind.record(id, kind.count(m_role, id)));
        // A kind without changes is left out of the answer.
        if (!records.empty()) change.addJson(kind.field, str("{\"Update\":[", records, "]}"));
    }
    if (!m_joined.empty()) change.addJson("Hero", str("{\"Update\":", toJson(m_joined), "}"));
    if (!m_forged.empty()) change.addJson("Equip", str("{\"Update\":", toJson(m_forged), "}"));
    return reply.addJson("DataChange", change.json()).add("AwardList", m_given);
}

}  // namespace kx
