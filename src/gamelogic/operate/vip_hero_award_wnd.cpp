/*
 * Presents awards in a pop-up, either those just won from the ring or the contents of one of its
 * boxes, with a button for another draw. Both entry points look the plan up first and then call
 * present(), which reads it for the price and the button's state. If the plan is over, won prizes
 * are still listed but no further draw can be made.
 */
#include "gamecore/audio.h"
#include "gamecore/player/operate.h"
#include "gamelogic/operate/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// Shows the prizes of a draw from the ring, or previews one of the ring's boxes. In both modes it offers a draw.
class kxVipHeroAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/operate/viphero_award",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close};

    kxVipHeroAwardWnd() {
        get<Button>("btnSure").onTap([this] { hide(); });
        // The window stays open if drawVipHero() returns false. m_draws is read at the tap, so it
        // is the number last set by present().
        m_buy.onTap([this] {
            if (m_plan && drawVipHero(*m_plan, m_draws)) hide();
        });
    }

    void showPrizes(const RingDraw& draw) {
        g_Audio.playSound(AudioDefine::UI_ITEM_GET);
        lookUp(draw.plan);
        // The number of prizes picks the next offer: one prize offers a single draw, other numbers
        // offer five. Ten prizes merged from two draws of five therefore still offer five.
        present("恭喜获得", draw.prizes, draw.prizes.size() == 1 ? 1 : kFiveDraws);
    }

    void refreshBox(const std::string& uuid, int number) {
        lookUp(uuid);
        // An ended plan or an unknown box number gives null, and the preview is then empty.
        const PlanTarget* box = m_plan ? entryAt(m_plan->TargetList, number) : nullptr;
        present("宝箱预览", box ? std::span(box->AwardList) : std::span<const Award>(), 1);
    }

private:
    void lookUp(const std::string& uuid) {
        m_plan = kOperateHandler.getInfoByActId(&OperateInfo::LimitVipHeroList, uuid);
    }

    void present(const char* title, std::span<const Award> awards, int draws) {
        get<Label>("title").setText(title);
        bool alone = awards.size() == 1;
        // The awards go to one of two nodes and the other receives an empty span. One award fills
        // "single"; five leave it empty and fill "several".
        fillAwards(get("single"), awards.first(alone ? 1 : 0));
        fillAwards(get("several"), awards.first(alone ? 0 : awards.size()));

        // The number in the title, the price and the draw made by the button must agree, so they
        // come from the same argument.
        m_draws = draws;
        m_buy.setTitle(str("抽", draws, "次"));
        m_buy.setEnabled(m_plan != nullptr);
        get("nodeCost").setVisible(m_plan != nullptr);
        if (m_plan) get<Label>("lbMoney").setText(str('X', m_plan->BaseData.costOf(draws)));
    }

    Button& m_buy = get<Button>("btnBuy");
    std::shared_ptr<const LimitVipHero> m_plan;  // null once the plan has ended
    int m_draws = 1;
};

}  // namespace

// The window has to be filled right after opening, since its constructor only connects the
// buttons.
void showVipHeroAwardWnd(const RingDraw& draw) { open<kxVipHeroAwardWnd>().showPrizes(draw); }
void showVipHeroBoxWnd(const std::string& planUuid, int box) { open<kxVipHeroAwardWnd>().refreshBox(planUuid, box); }

}  // namespace kx
