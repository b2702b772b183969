#pragma once
#include "platform/record.h"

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
void claimRecordName(std::string_view name, const std::type_info&);
template<class T> inline const bool hasOwnRecordName = (claimRecordName(recordName<T>(), typeid(T)), true);

namespace detail {
struct GameDataSlot {
    bool known = false;  // `record` holds what the snapshot, or a later answer, said
    std::shared_ptr<const void> record;
};
GameDataSlot& gameDataSlot(std::string_view name);
JsonView gameDataField(std::string_view name);
template<class T> GameDataSlot& gameDataSlot() {
    (void)hasOwnRecordName<T>;
    static GameDataSlot& slot = gameDataSlot(recordName<T>());
    return slot;
}
}  // namespace detail

// The latest record of this type from the game server. Each feature declares its own record types. Null before the
// login, and for new accounts possibly also later.
template<class T> std::shared_ptr<const T> gameData() {
    detail::GameDataSlot& slot = detail::gameDataSlot<T>();
    if (!slot.known) {
        std::shared_ptr<const T> record;
        readJson(detail::gameDataField(recordName<T>()), record);
        slot = {true, std::move(record)};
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
    detail::gameDataSlot<T>() = {true, std::move(record)};
}

// Replaces the record by one that is read from a field of an answer.
template<class T> void readGameData(JsonView field) {
    std::shared_ptr<const T> record;
    readJson(field, record);
    setGameData(std::move(record));
}

// Replaces all records by a snapshot, which points into `keeper`. Each record is parsed on first use.
void resetGameData(JsonDoc keeper = {}, JsonView snapshot = {});

// The clock of the servers.
struct GameEnv {
    double ServTime = 0;  // seconds since the epoch, when it was sent
    double TimeZone = 0;  // hours east of Greenwich
};
RECORD(GameEnv, ServTime, TimeZone)
inline GameEnv g_GameEnv;

}  // namespace kx
