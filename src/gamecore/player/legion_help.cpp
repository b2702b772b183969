/*
 * Turns guild events into Chinese sentences and tells whether a banquet was missed today. Log
 * entries from the server are filled into a text template and get their time from a separate call,
 * while the typed events are put together here from fixed phrases. The functions keep no state of
 * their own; those that deal with time read the clock handler.
 */
#include "gamecore/player/legion_help.h"

#include "gamebase/time_units.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/texts.h"

#include <cmath>

namespace kx::kxLegionHelp {

std::string getLogText(const LegionLogEntry& entry) {
    return kxUtil::getContentString({kxLogTempTable.getLogTemp(entry.Content.Label), entry.Content.Params});
}

std::string getLogTime(const LegionLogEntry& entry) {
    double time = std::floor(entry.LogTm) + kTimeHandler.getTimeZoneDelt();
    return str(kxUtil::SprintfYYYYMMDD(time), ' ', kxUtil::SprintfHHMM(time));
}

bool isMissed(const LegionDinner& dinner) {
    // The zone offset is added before dividing, so that the day number changes at local midnight.
    // With an offset of plus 8 hours, 15:59 UTC becomes 23:59 and 16:01 becomes 00:01 of the next
    // day.
    auto dayOf = [](double time) { return std::floor((time + kTimeHandler.getTimeZoneDelt()) / kDay); };
    double now = kTimeHandler.getServerTime();
    return dinner.State != ECommonState::END && dinner.EndTm < now && dayOf(dinner.EndTm) == dayOf(now);
}

std::string getLogDesc(const Event& event) {
    std::string who = str("【", event.RoleName, "】");
    switch (event.Type) {
        case ELegionLogType::Join: return who + "加入军团";
        case ELegionLogType::Quit: return who + "离开军团";
        case ELegionLogType::Kick: return who + "被踢出军团";
        case ELegionLogType::Leader: return who + "成为军团长";
        case ELegionLogType::Adviser: return who + "成为军师";
        case ELegionLogType::Donate:
            // Every type other than Gold is worded as diamonds, so a further currency needs a case
            // of its own.
            return str(who, "捐献了", event.Value, event.VType == EMoneyType::Gold ? "金币" : "钻石");
        case ELegionLogType::Dinner: return who + "开启了宴会";
        default: return {};
    }
}

std::string getBlessLogDesc(const BlessEvent& event) {
    using enum EAttrType;
    constexpr std::pair<EAttrType, std::string_view> kNames[] = {{HP, "血量"},
                                                                 {PhysicAttack, "物理攻击"},
                                                                 {PhysicDefend, "物理防御"},
                                                                 {MagicAttack, "法术攻击"},
                                                                 {MagicDefend, "法术防御"}};
    // An attribute without a pair in the table matches nothing, and the function ends with empty
    // text.
    for (auto [type, name] : kNames)
        if (type == event.AttrType)
            return str("【", event.RoleName, "】花费", event.Cost, "钻石进行【", name, "祈福】，", name, "加成为",
                       event.Addition, '%');
    return {};
}

std::string getPartyLogDesc(const Event& event) {
    std::string who = str("【", event.RoleName, "\t】");
    if (event.Type != ELegionLogType::JoinDinner) return who + "开启了宴会";
    return who + (event.Value == 0 ? "以普通人的身份参加了宴会" : "以贵宾的身份参加了宴会");
}

}  // namespace kx::kxLegionHelp
