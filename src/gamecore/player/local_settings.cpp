/*
 * Keeps on/off settings and marks of things seen in the device's key-value store. The mark methods
 * only build a key and the value that counts as seen; the store is read by due and written by see.
 * Most keys contain the player id and the last server id, so those must be known before such a
 * mark is built.
 */
#include "gamecore/player/local_settings.h"

#include "gamebase/text_util.h"
#include "gamecore/config_keys.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "platform/sys/store.h"
#include "platform/text.h"

namespace kx {
namespace {

std::string serverId() { return store().get(CONFIG_KEY_LAST_SERVERID); }
std::string calendarDay() { return kxUtil::SprintfMMDD(kTimeHandler.getLocalTime()); }
std::string ofRole(std::string_view name) { return str(g_Self.getPlayerId(), '_', name, '_', serverId()); }

}  // namespace

// Anything but the exact seen value is due, which covers both an entry never written and one left
// from an earlier day.
bool SeenMark::due() const { return !key.empty() && store().get(key) != seenAs; }
void SeenMark::see() const {
    if (!key.empty()) store().set(key, seenAs);
}

void kxSetHandler::start() {
    auto seed = [](std::string_view key, std::string_view value) {
        // Only an empty entry is filled. This runs at every login, and a choice the player has
        // stored must survive it.
        if (store().get(key).empty()) store().set(key, value);
    };
    seed(CONFIG_KEY_SETTING_CHOUKA_EFFECT, "1");
    seed(CONFIG_KEY_SETTING_CHOUKA_NOTIFY, "0");
    seed(CONFIG_KEY_SETTING_XILIAN_NOTIFY, "1");
}

bool kxSetHandler::getChoukaNotifyState() const { return store().number(CONFIG_KEY_SETTING_CHOUKA_NOTIFY) == 1; }
void kxSetHandler::setChoukaNotifyState(bool on) const {
    store().set(CONFIG_KEY_SETTING_CHOUKA_NOTIFY, on ? "1" : "0");
}
bool kxSetHandler::getXilianNotifyState() const { return store().number(CONFIG_KEY_SETTING_XILIAN_NOTIFY) == 1; }
void kxSetHandler::setXilianNotifyState(bool on) const {
    // Off is written as "0" and not as an empty value, because start would take an empty entry for
    // unset and turn this setting on again.
    store().set(CONFIG_KEY_SETTING_XILIAN_NOTIFY, on ? "1" : "0");
}

SeenMark kxSetHandler::firstChargeWnd() const { return {ofRole("firstChargeWnd")}; }
SeenMark kxSetHandler::mainMenuNewTag(EFuncType function) const {
    return {str(ofRole("MenuNewTag"), '_', static_cast<int>(function))};
}
SeenMark kxSetHandler::mainBuildingNewTag(EBuildingType building) const {
    return {str(ofRole("BuildingNewTag"), '_', static_cast<int>(building))};
}
SeenMark kxSetHandler::newFunction(EFuncType function) const {
    // The server id comes before the name here, unlike in ofRole. Changing the order would change
    // the key, and marks already stored would no longer be found.
    return {str(g_Self.getPlayerId(), '_', serverId(), "_newfun_", static_cast<int>(function))};
}
SeenMark kxSetHandler::chapterShow(int chapter) const {
    return {str(g_Self.getPlayerId(), '_', serverId(), "_force_chaptershow_", chapter), "1"};
}

SeenMark kxSetHandler::gmFirstRed(EOperateType kind, const std::string& eventId) const {
    // The names are picked by the number of the kind, so their order matters and a new name
    // belongs at the index of its enum value.
    constexpr std::string_view names[] = {"",
                                          "RechargeDaily",
                                          "RechargeDailySingle",
                                          "RechargeDailySum",
                                          "RechargeSingle",
                                          "RechargeSum",
                                          "ConsumDailySum",
                                          "ConsumSum",
                                          "LimitTimeShop"};
    auto i = static_cast<std::size_t>(kind);
    // A kind without a name gets an empty key, which is never due and which see does not store.
    if (i == 0 || i >= std::size(names)) return {};
    return {str("gmFirstRed_", names[i], eventId, serverId()), eventId};
}

// The date serves as the seen value, so a mark set today no longer matches tomorrow and is due
// again under the same key.
SeenMark kxSetHandler::forceMainFinger() const { return {ofRole("forceMainFinger"), calendarDay()}; }
SeenMark kxSetHandler::legionParty() const { return {ofRole("legionParty"), calendarDay()}; }

}  // namespace kx
