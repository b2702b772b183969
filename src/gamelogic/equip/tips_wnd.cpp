/*
 * Shows a tip for a held piece or a catalogue entry. Each opener fills the detail panel through
 * one of the refresh methods, and fit() then sizes the window's panel around it, so the detail
 * must be filled before the fit. A null piece or a template id of 0 opens nothing.
 */
#include "gamelogic/equip/openers.h"
#include "gamelogic/equip/sub_detail.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/fingers.h"

namespace kx {

namespace {

// Describes a held piece or a catalogue entry. It closes with the next touch, or with the one that holds its cell.
class kxEquipTipsWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/equip/tip", .onNewData = OnNewData::Close, .name = "wndEquipTips"};

    kxEquipTipsWnd() {
        onTouch(*this, [this](TouchPhase phase, const Touch&) {
            if (phase == TouchPhase::Ended) hide();
            return true;
        });
    }
    void refreshEquip(const std::shared_ptr<const HeldEquip>& equip) {
        m_detail.refreshDetail(equip);
        fit();
    }
    void refreshEquipFrag(int templateId) {
        m_detail.refreshFragDetail(templateId);
        fit();
    }

private:
    void fit() {
        constexpr float kMargin = 22, kMostHeight = 700;
        Size own = m_detail.size();
        panel().setSize({own.width + 2 * kMargin, own.height + 2 * kMargin});
        // Tall tips shrink and small ones are never enlarged. A detail 776 high makes a panel of
        // 820, drawn at 700 / 820, about 0.85; one 656 high or less keeps scale 1.
        panel().setScale(std::min(1.f, kMostHeight / panel().size().height));
        m_detail.setPosition({kMargin, kMargin});
    }

    kxEquipSubDetail& m_detail = panel().emplace<kxEquipSubDetail>();
};

}  // namespace

void showEquipTipsWnd(const std::shared_ptr<const HeldEquip>& equip) {
    if (equip) open<kxEquipTipsWnd>().refreshEquip(equip);
}

void showEquipFragTipsWnd(int templateId) {
    if (templateId) open<kxEquipTipsWnd>().refreshEquipFrag(templateId);
}

void hideEquipTipsWnd() { hide<kxEquipTipsWnd>(); }

}  // namespace kx
