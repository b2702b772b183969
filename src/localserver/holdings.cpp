#include "localserver/holdings.h"

#include "gamecore/player/fragments.h"
#include "platform/text.h"

namespace kx {
namespace {

// The lists of the snapshot whose records are an id and a number.
struct Kind {
    EResourceType type;
    std::string_view field;                    // of "DataChange"
    std::int64_t (*count)(Role&, int id);
    void (*set)(Role&, int id, std::int64_t count);
    std::string (*record)(int id, std::int64_t count);
};

template<class List> Kind kind(EResourceType type, std::string_view field) {
    using Record = typename List::Record;
    static constexpr auto make = [](int id, std::int64_t count) {
        Record record{};
        record.Id = static_cast<decltype(record.Id)>(id);
        record.Count = count;
        return record;
    };
    static constexpr auto find = [](Role& role, int id) {
        return std::ranges::find_if(role.record<List>(), [id](auto& record) { return static_cast<int>(record->Id) == id; });
    };
    return {type, field,
            [](Role& role, int id) {
                auto found = find(role, id);
                return found == role.record<List>().end() ? 0 : (*found)->Count;
            },
            [](Role& role, int id, std::int64_t count) {
                auto& list = role.record<List>();
                auto found = find(role, id);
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
    if (found == std::end(kKinds)) throw std::logic_error("this resource is not held in numbers");
    return *found;
}

}  // namespace

std::int64_t Holdings::count(EResourceType type, int id) const { return kindOf(type).count(m_role, id); }

void Holdings::add(const Award& award) {
    kindOf(award.Type).set(m_role, award.Id, count(award.Type, award.Id) + award.Count);
    m_changed.emplace(award.Type, award.Id);
}

void Holdings::pay(const Award& cost) {
    if (count(cost.Type, cost.Id) < cost.Count) throw Refused{EErrorCode::NotPossible};
    add({cost.Type, cost.Id, -cost.Count});
}

void Holdings::give(const Award& award) {
    add(award);
    m_given.push_back(award);
}

Reply& Holdings::tell(Reply& reply) const {
    Reply change = m_records;
    for (const Kind& kind : kKinds) {
        std::string records;
        for (auto [type, id] : m_changed)
            if (type == kind.type) records += str(records.empty() ? "" : ",", kind.record(id, kind.count(m_role, id)));
        if (!records.empty()) change.addJson(kind.field, str("{\"Update\":[", records, "]}"));
    }
    return reply.addJson("DataChange", change.json()).add("AwardList", m_given);
}

}  // namespace kx
