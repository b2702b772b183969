#include "gamelogic/idle/new_chapter.h"

#include "gamecore/config_keys.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/idle.h"
#include "gamelogic/battle/talks.h"
#include "gamelogic/city/celebrations.h"
#include "gamelogic/idle/openers.h"
#include "platform/sys/store.h"

namespace kx {

// Announces an idle chapter that the player has just reached, and closes by itself.
class kxShowNewIdleChapterWnd : public NewChapterWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/idle/show_newchapter", .kind = EWinType::Pop_HideAll, .onNewData = OnNewData::Keep};
    void refresh(int chapter, const std::function<void()>& done) {
        announce(kxIdleChapterTable.getRecordName(chapter), done);
    }
};

void showNewIdleChapterWnd(int chapter, std::function<void()> done) { open<kxShowNewIdleChapterWnd>(chapter, done); }

namespace {

// The endings of two stored keys: the last chapter that was announced, and the last one whose talk was played.
constexpr std::string_view kAnnounced = "_idle_chaptershow", kTalked = "_idle_level";

std::string keyOf(std::string_view ending) {
    return str(g_Self.getPlayerId(), '_', store().get(CONFIG_KEY_LAST_SERVERID), ending);
}

bool isDue(std::string_view ending) {
    NextIdleLevel next = kIdleHandler.getCurLevelId();
    return next.chapter > 1 && next.level == g_DataConfig.getMinIdleLevelId(next.chapter) &&
           store().number(keyOf(ending)) < next.chapter;
}

void remember(std::string_view ending) { store().set(keyOf(ending), str(kIdleHandler.getCurChapterId())); }

void talk() {
    if (isDue(kTalked)) showTalk(kIdleHandler.getCurChapterId(), [] { remember(kTalked); });
    else remember(kTalked);
}

}  // namespace

void presentNewIdleChapter() {
    if (!isDue(kAnnounced)) return talk();
    showNewIdleChapterWnd(kIdleHandler.getCurChapterId(), [] {
        remember(kAnnounced);
        talk();
    });
}

}  // namespace kx
