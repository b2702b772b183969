#pragma once
#include "gamecore/player/legion_info.h"

// Formats the guild's events as text.
namespace kx::kxLegionHelp {

std::string getLogText(const LegionLogEntry&);  // with colour runs; empty for an unknown template
std::string getLogTime(const LegionLogEntry&);  // date and time of day on the server

bool isMissed(const LegionDinner&);  // over and unclaimed; from midnight on it is no longer offered

// An event as a typed record. The log that the server sends uses templates instead.
struct Event {
    std::string RoleName;
    ELegionLogType Type{};
    std::int64_t Value = 0;
    EMoneyType VType{};
};
struct BlessEvent {
    std::string RoleName;
    EAttrType AttrType{};
    int Cost = 0, Addition = 0;
};
// These return "" for an unknown kind.
std::string getLogDesc(const Event&);
std::string getBlessLogDesc(const BlessEvent&);
std::string getPartyLogDesc(const Event&);

}  // namespace kx::kxLegionHelp
