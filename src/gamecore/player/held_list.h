#pragma once
#include "gamecore/event.h"
#include "gamecore/player/game_data.h"

#include <algorithm>

namespace kx {

// One kind of holdings, as the list of records that the snapshot contains:
//
//     inline int heldKey(const HeldProps& props) { return props.Id; }
//     struct PropsList : HeldRecords<HeldProps> { static constexpr GameEvent event = Event_Update_Item; };
template<class T> struct HeldRecords : std::vector<std::shared_ptr<const T>> {
    using Record = T;
};

// Records without a key are dropped.
template<class T> void readJson(JsonView in, HeldRecords<T>& out) {
    readJson(in, static_cast<std::vector<std::shared_ptr<const T>>&>(out));
    std::remove_cvref_t<decltype(heldKey(std::declval<const T&>()))> nothing{};
    std::erase_if(out, [&](const auto& record) { return !record || heldKey(*record) == nothing; });
}

// Queries and updates for such a list. An update appends a new record in place of the old one; pointers to the old
// record keep the old values.
template<class List> class HeldList {
public:
    using Record = typename List::Record;
    using Held = std::shared_ptr<const Record>;
    using Key = std::remove_cvref_t<decltype(heldKey(std::declval<const Record&>()))>;

    // A view of all records that stays valid while the holdings change.
    class All {
    public:
        All() : m_list(gameData<List>()) {}
        auto begin() const { return m_list ? m_list->data() : nullptr; }
        auto end() const { return m_list ? m_list->data() + m_list->size() : nullptr; }
        int size() const { return static_cast<int>(end() - begin()); }

    private:
        std::shared_ptr<const List> m_list;
    };
    All all() const { return {}; }

    Held find(const Key& key) const {
        for (const Held& record : all())
            if (heldKey(*record) == key) return record;
        return nullptr;
    }
    std::int64_t count(const Key& key) const {
        Held record = find(key);
        return record ? record->Count : 0;
    }
    // False without a record, even for an amount of 0.
    bool enough(const Key& key, std::int64_t amount) const {
        Held record = find(key);
        return record && record->Count >= amount;
    }

    std::vector<Held> select(auto&& test) const {
        std::vector<Held> found;
        for (const Held& record : all())
            if (test(*record)) found.push_back(record);
        return found;
    }
    // Like select(), sorted by descending `rank`, which returns a number or a tuple.
    std::vector<Held> ranked(auto&& test, auto&& rank) const {
        std::vector<Held> found = select(test);
        std::ranges::stable_sort(found, std::greater(), [&](const Held& record) { return rank(*record); });
        return found;
    }

    // Applies a change list, {Update: whole records, Del: keys}.
    void apply(JsonView delta) const {
        HeldRecords<Record> changed;
        std::vector<Key> gone;
        readJson(delta["Update"], changed);
        if constexpr (!requires { List::kept; }) readJson(delta["Del"], gone);
        change(changed, gone);
    }
    void change(const std::vector<Held>& changed, const std::vector<Key>& gone = {}) const {
        auto list = std::make_shared<List>();
        list->assign(all().begin(), all().end());
        auto remove = [&](const Key& key) {
            auto old = std::ranges::find_if(*list, [&](const Held& record) { return heldKey(*record) == key; });
            if (old != list->end()) list->erase(old);
        };
        for (const Held& record : changed) {
            remove(heldKey(*record));
            list->push_back(record);
        }
        for (const Key& key : gone) remove(key);
        setGameData<List>(std::move(list));
    }
};

}  // namespace kx
