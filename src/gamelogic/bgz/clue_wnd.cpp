/*
 * Shows the clues bought so far, how many purchases are left and what the next one costs, and
 * sends the request to buy. The request itself changes nothing on screen: the display waits for
 * Event_Update_BgzInfo. That handler compares the record's MapClue with the copy that the last
 * refresh kept, so the burst has to be played before refresh overwrites the copy.
 */
#include "gamecore/event.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/bgz/bgz_panel.h"
#include "gamelogic/bgz/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_bgz.h"

namespace kx {
namespace {

// Sells clues, each of which tells the right road of one stage of the floor.
class kxBgzXiansuoWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/bgz/bgz_xiansuo",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndBgzXiansuo"};
    kxBgzXiansuoWnd() {
        get<Button>("btnBribery").onTap(onBribery);
        get<Button>("btnClose").onTap([this] { onClose(); });
        registerEvent(*this, Event_Update_BgzInfo, [this] {
            // A hidden window plays no burst but still refreshes, so a change that came while it
            // was hidden does not burst later.
            if (isShow()) playEffect();
            refresh();
        });
    }

    void refresh() {
        auto info = gameData<BgzInfo>();
        if (!info) return;
        showClueDigits(*this, *info, false);
        // Kept before the VIP lookup can return, so the next comparison starts from these clues
        // even if the level has no record.
        m_lastMapClue = info->MapClue;
        const Vip* vip = kxVipTable.getRecord(g_Self.getVipLevel());
        if (!vip) return;
        // With 5 clues allowed and 2 bought this reads "3/5".
        get<Label>("lbNum").setText(str(vip->bgzClue - info->ClueCount, '/', vip->bgzClue));
        get<Label>("lbMoney").setText(str(priceOfNext(kBgzBaseTable->clue.cost, info->ClueCount)));
    }

private:
    void playEffect() {
        auto info = gameData<BgzInfo>();
        auto& burst = get<kxUIAnimation>("effectBurst");
        // Without a record the condition fails at once. Stages count from 0 but the nodes from 1,
        // so stage 0 is "digit1".
        for (std::size_t stage = 0; info && stage < m_lastMapClue.size(); ++stage) {
            if (info->MapClue[stage] == m_lastMapClue[stage]) continue;
            Node& digit = get(str("digit", stage + 1));
            Point middle(digit.size().width / 2, digit.size().height / 2);
            // The position is relative to the burst's own parent, so the digit's middle is
            // converted by way of screen coordinates.
            burst.setPosition(burst.parent()->ownPoint(digit.screenPoint(middle)));
            burst.setVisible(true);
            burst.setAnimation("animation", false);
        }
    }

    static void onBribery() {
        auto info = gameData<BgzInfo>();
        const Vip* vip = kxVipTable.getRecord(g_Self.getVipLevel());
        // The limit is tested last because it reads both records. At 5 allowed and 5 bought, 5 <=
        // 5 holds and nothing is sent.
        if (info && vip && !refuse(vip->bgzClue <= info->ClueCount, "次数已用完")) send(GS_Bgz_OpenClue_Req{});
    }

    decltype(BgzInfo::MapClue) m_lastMapClue{};
};

}  // namespace

kxBaseWnd& showBgzXiansuoWnd() { return open<kxBgzXiansuoWnd>(); }

}  // namespace kx
