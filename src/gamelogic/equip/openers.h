#pragma once
#include "gamecore/enums.h"
#include "platform/geometry.h"

#include <memory>

// The windows of equipment that other features open. The panel that upgrades a piece is in detail_wnd.h, and the block
// that describes one is in sub_detail.h.
namespace kx {

class kxBaseWnd;
struct HeldEquip;

kxBaseWnd& showEquipSelectWnd(int heroTemplateId, EEquipType slot);  // chooses what the hero wears there
void showBagEquipUpWnd(const std::shared_ptr<const HeldEquip>&);     // upgrades a piece of the bag
void showEquipTipsWnd(const std::shared_ptr<const HeldEquip>&);
void showEquipFragTipsWnd(int templateId);
void hideEquipTipsWnd();

// A gem hole of a piece; the first has the index 1.
struct HoleOfEquip {
    int heroTemplateId = 0;  // 0: the piece lies in the bag
    std::shared_ptr<const HeldEquip> equip;
    int index = 0;
};
void showGemsSelect(const HoleOfEquip&);
enum class GemTipButtons { Shown, Hidden };
void showEquipGemTip(const HoleOfEquip&, GemTipButtons, Point screen);

}  // namespace kx
