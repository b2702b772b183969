/*
 * Draws one VIP level's privileges and one-off pack, and asks the server to sell that pack. The
 * level number belongs to the window and the page holds a reference to it, so the arrows here and
 * the window's own code turn the same value. refresh() redraws the privileges, awards and showcase
 * when the level has changed, and the state of the buy button on each call that finds a pack.
 * turnedVipLevel() is shared with the window, which uses it to move on after a purchase.
 */
#include "gamecore/player/self_role.h"
#include "gamecore/player/vip.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/shared/attribute_line.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/vip/openers.h"
#include "gamelogic/vip/pages.h"
#include "network/msg_vip.h"

namespace kx {
namespace {

// The picture that advertises the level packs from `lvl` on.
struct VipShowcase {
    int lvl = 0;
    std::string frame;  // a clip of the frame's effect
    int hero = 0;       // 0: the pack's first two awards are shown instead
};
RECORD(VipShowcase, lvl, frame, hero)
Table<VipShowcase> kxVipShowcaseTable{{.file = "config/vip/vipShowcaseCsv", .key = from(&VipShowcase::lvl)}};

// One privilege of a level.
class kxVipTequanItem : public Panel {
public:
    kxVipTequanItem() : Panel("layout/vip/tb_viptequan") {}
    void refresh(const VipPrivilege& privilege) {
        setPicture(get<Sprite>("icon"), privilege.icon);
        get<Label>("name").setText(privilege.name);
        get("new").setVisible(privilege.new_);
        m_desc.refresh(privilege.desc);
    }

private:
    kxAttributeLine& m_desc = get("desc").emplace<kxAttributeLine>(20);
};

// One VIP level at a time: its privileges and its one-off pack.
class kxVipWnd_LevelPack : public LayoutPage {
public:
    kxVipWnd_LevelPack(Node& layer, int& curLv) : LayoutPage(layer, "layout/vip/vip_levelpack"), m_curLv(curLv) {
        get<Button>("btnLeft").onTap([this] { turn(-1); });
        get<Button>("btnRight").onTap([this] { turn(1); });
        m_buy.onTap([this] { onBuy(); });
    }

    void refresh() override {
        // A level without a row leaves the page as it was, m_shownLv included.
        const VipLevelPack* pack = kxVipLevelPackTable.getRecord(m_curLv);
        if (!pack) return;
        // exchange() stores the new level and returns the one drawn before. Turning from 3 to 4
        // compares 3 with 4 and redraws; a later refresh at 4 compares 4 with 4 and updates just
        // the button, its dot and the glow.
        if (std::exchange(m_shownLv, m_curLv) != m_curLv) showLevel(*pack);
        bool bought = kVipHandler.isLevelPackBuy(m_curLv);
        m_buy.setTitle(bought ? "已购买" : "购买");
        m_buy.setEnabled(!bought);
        // A pack above the player's level is grey but still enabled, so that a tap reaches onBuy()
        // and gets an explanation. A bought pack is disabled as well.
        m_buy.setGrey(!canBuy());
        setDot(m_buy, canBuy());
        get("glow").setVisible(canBuy());
    }

private:
    bool canBuy() const { return !kVipHandler.isLevelPackBuy(m_curLv) && g_Self.getVipLevel() >= m_curLv; }

    void turn(int by) {
        m_curLv = turnedVipLevel(m_curLv, by);
        refresh();
    }

    void showLevel(const VipLevelPack& pack) {
        constexpr std::size_t kGlowingAwards = 2;
        get<Label>("privilegeTitle").setText(str("贵族", pack.lvl, "特权"));
        get<Label>("packTitle").setText(str("贵族", pack.lvl, "礼包"));
        get<Label>("showDiamond").setText(str(pack.showDiamond));
        get<Label>("saleDiamond").setText(str(pack.saleDiamond));
        auto cells = m_panel.getAll<kxItem>("award");
        for (std::size_t i = 0; i < cells.size(); ++i) {
            // Cells past the end of the award list are hidden and skipped, since awardList[i]
            // would be out of range for them. With three awards, cells 0 to 2 are filled and the
            // first two of them get the light.
            cells[i]->setVisible(i < pack.awardList.size());
            if (!cells[i]->visible()) continue;
            CellView cell = view(pack.awardList[i], {.name = false, .held = true});
            cell.light = i < kGlowingAwards;
            cells[i]->refresh(cell);
        }
        m_privileges.fill(kxViptequandescTable.getVipLevelDesc(pack.lvl),
                          [](kxVipTequanItem& row, const VipPrivilege& privilege) { row.refresh(privilege); });
        if (const VipShowcase* showcase = kxVipShowcaseTable.getRecord(pack.lvl)) showShowcase(*showcase, pack);
    }

    void showShowcase(const VipShowcase& showcase, const VipLevelPack& pack) {
        get<kxUIAnimation>("frame").setAnimation(showcase.frame, true);
        get("hero").setVisible(showcase.hero);
        get("things").setVisible(!showcase.hero);
        if (showcase.hero) {
            get<kxHeroAvatar>("figure").refresh(showcase.hero);
            return get<Label>("heroName").setText(spaced(describe(EResourceType::Hero, showcase.hero).name));
        }
        auto things = m_panel.getAll("thing");
        // The shorter of the two lists sets the limit, so a pack with a single award fills one
        // place.
        for (std::size_t i = 0; i < std::min(things.size(), pack.awardList.size()); ++i) {
            Resource thing = describe(pack.awardList[i].Type, pack.awardList[i].Id);
            setPicture(kx::get<Sprite>(*things[i], "icon"), thing.icon);
            kx::get<Label>(*things[i], "name").setText(thing.name);
        }
    }

    void onBuy() {
        // Since refresh() disables the button of a bought pack, a tap that fails here normally
        // means that the level is too low.
        if (!canBuy()) {
            std::string hint = kVipHandler.getNextLevelHint();
            return showMessageNewBoxWnd("您的贵族等级不足", hint, [] { showVipWnd(); }, "前往充值", {}, "关闭");
        }
        send(GS_Vip_LevelPack_Req{.VipLevel = m_curLv});
    }

    int& m_curLv;
    // Below the range that turnedVipLevel() returns, so the first refresh() that finds a pack
    // draws it in full.
    int m_shownLv = 0;
    Button& m_buy = get<Button>("btnBuy");
    Grid<kxVipTequanItem> m_privileges{get("privileges")};
};

}  // namespace

int turnedVipLevel(int level, int by) {
    int top = kxViptequandescTable.MaxVipLevel;
    // Counts from zero for the remainder, then from one again. Adding top keeps the left side from
    // going negative when turning back. With a top of 10, level 1 turned by -1 gives (0 - 1 + 10)
    // % 10 + 1 = 10, and level 10 turned by 1 gives 20 % 10 + 1 = 1.
    return (level - 1 + by + top) % top + 1;
}

std::unique_ptr<TabPage> createVipWnd_LevelPack(Node& layer, int& curLv) {
    return std::make_unique<kxVipWnd_LevelPack>(layer, curLv);
}

}  // namespace kx
