#include "gamelogic/activity/pages.h"
#include "network/net_url.h"
#include "platform/sys/desktop.h"

namespace kx {
namespace {

// Invites the player into the game's community group, which opens outside the game.
struct kxActivityWnd_Subject : LayoutPage {
    explicit kxActivityWnd_Subject(Node& layer) : LayoutPage(layer, "layout/activity/activity_subject") {
        get<Button>("btnAdd").onTap([] { openAddress(COMMUNITY_GROUP_LINK); });
    }
    void refresh() override {}
};

}  // namespace

std::unique_ptr<TabPage> createActivityWnd_Subject(Node& layer, ActivityHost&) {
    return std::make_unique<kxActivityWnd_Subject>(layer);
}

}  // namespace kx
