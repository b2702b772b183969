#pragma once
#include "gamecore/event.h"
#include "platform/record.h"

#include <optional>
#include <typeinfo>

namespace kx {

// The name of a record in the servers' messages, which is the name of its type.
template<class T> constexpr std::string_view recordName() {
    std::string_view name = __PRETTY_FUNCTION__;
    name = name.substr(name.find("T = ") + 4);
    name = name.substr(0, name.find_first_of(";]"));
    return name.substr(name.rfind(':') + 1);
}

// Claims the name for this type when the program starts: two record types of one name would share one object.
bool claimRecordName(std::string_view name, const std::type_info&, std::optional<GameEvent> = {}, bool lasts = false);
template<class T> constexpr std::optional<GameEvent> eventOf() {
    if constexpr (requires { T::event; }) return T::event;
    else return {};
}
template<class T> constexpr bool lasts() {
    if constexpr (requires { T::kLasts; }) return T::kLasts;
    else return false;
}
template<class T>
inline const bool hasOwnRecordName = claimRecordName(recordName<T>(), typeid(T), eventOf<T>(), lasts<T>());

namespace detail {
struct GameDataSlot {
    JsonDoc keeper;
    JsonView source;  // what the server sent, in `keeper`, until it is first asked for
    std::shared_ptr<const void> record;
    std::optional<GameEvent> event;
    bool lasts = false;    // beyond a snapshot that does not hold it
    bool changed = false;  // and not yet announced
};
GameDataSlot& gameDataSlot(std::string_view name);
void markChanged(GameDataSlot&);
template<class T> GameDataSlot& gameDataSlot() {
    (void)hasOwnRecordName<T>;
    static GameDataSlot& slot = gameDataSlot(recordName<T>());
    return slot;
}
}  // namespace detail

// What the player has, and what else the game server has told: one record of each type, the latest. Each feature
// declares its own types. A record that names an event posts it whenever it has been replaced:
//
//     struct TrialInfo {
//         static constexpr GameEvent event = Event_Update_TrialInfo;
//
// Null before the server has sent one. It lasts until the next login.
template<class T> std::shared_ptr<const T> gameData() {
    detail::GameDataSlot& slot = detail::gameDataSlot<T>();
    if (slot.source) {
        std::shared_ptr<const T> record;
        readJson(slot.source, record);
        slot.record = std::move(record);
        slot.source = {};
        slot.keeper = {};
    }
    return std::static_pointer_cast<const T>(slot.record);
}

// Like gameData(), but never null: a record that the server has not sent reads as an empty one.
template<class T> std::shared_ptr<const T> gameDataOrEmpty() {
    static const auto empty = std::make_shared<const T>();
    auto record = gameData<T>();
    return record ? record : empty;
}

// Replaces the record. Pointers to the old one stay valid and keep the old values.
template<class T> void setGameData(std::shared_ptr<const T> record) {
    detail::GameDataSlot& slot = detail::gameDataSlot<T>();
    slot.record = std::move(record);
    slot.source = {};
    slot.keeper = {};
    detail::markChanged(slot);
}

// Replaces the record by a changed copy: `editGameData<FriendsInfo>([](FriendsInfo& info) { ++info.DelCount; })`.
template<class T, class Edit> void editGameData(Edit edit) {
    auto record = std::make_shared<T>(*gameDataOrEmpty<T>());
    edit(*record);
    setGameData<T>(std::move(record));
}

// Replaces the record by one that is read from a field of an answer.
template<class T> void readGameData(JsonView field) {
    std::shared_ptr<const T> record;
    readJson(field, record);
    setGameData(std::move(record));
}

// Replaces all records by those of the snapshot. Those that it does not hold, which only other answers bring, are
// forgotten: they may be out of date, and whoever shows them asks again. Only records with `kLasts` remain, which tell
// of what the player is in the middle of. The snapshot points into `keeper`; each record is parsed on first use.
void updateGameData(const JsonDoc& keeper, JsonView snapshot);

// The same, without announcing it.
void resetGameData(const JsonDoc& keeper = {}, JsonView snapshot = {});

// While one exists, records that are replaced do not post their events. The end of the last one posts the event of each
// changed record, once. Without any, a record announces itself at once.
class RecordChanges {
public:
    RecordChanges();
    ~RecordChanges();
    RecordChanges(const RecordChanges&) = delete;
};

// The clock of the servers.
struct GameEnv {
    double ServTime = 0;  // seconds since the epoch, when it was sent
    double TimeZone = 0;  // hours east of Greenwich
};
RECORD(GameEnv, ServTime, TimeZone)
inline GameEnv g_GameEnv;

}  // namespace kx
