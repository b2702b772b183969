#pragma once
#include "gamecore/player/overlord.h"
#include "gamecore/tables/overlord.h"
#include "gamelogic/shared/layout_page.h"

// The widgets that the season's windows share, and the pages of its main window.
namespace kx {

class kxHeroAvatar;

// The hero whose fragments the season gives: "layout/overlord/season_hero".
class SeasonHero {
public:
    explicit SeasonHero(Node& controls);
    SeasonHero(const SeasonHero&) = delete;
    void refreshAvatar();
    void refreshAvatarCount();
    void showOff();

private:
    Node& m_controls;
    kxHeroAvatar& m_figure;
};

// The season level with its bar and the button that buys more, "layout/overlord/level_header". A page writes the
// label "time" itself.
class SeasonLevelHeader {
public:
    explicit SeasonLevelHeader(Node& controls);
    void refresh();

private:
    Node& m_controls;
};

std::unique_ptr<TabPage> createOverlordLevel(Node& layer);
std::unique_ptr<TabPage> createOverlordTask(Node& layer, kxBaseWnd& parentWnd);
std::unique_ptr<TabPage> createOverlordScore(Node& layer, std::function<void()> onReminder);
std::unique_ptr<TabPage> createOverlordRank(Node& layer);

}  // namespace kx
