#pragma once
#include "../story/story_state.h"
#include "gamecore/player/equip_rules.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/stage.h"

// Equipment for exhibits and tests without a server.
namespace kx::equip {

constexpr int kSword = 1040101, kSuitHelmet = 2040301;
constexpr int kGoldGem = 3033101, kWoodGem = 3022203;

// Puts the piece into the bag with the attributes that follow from its growth, at a level at which all is unlocked.
inline kxEquipHandler::Held own(HeldEquip piece) {
    story::setPlayerLevel(80);
    for (auto [type, value] : kxEquipHandler::calEquipMainList(piece))
        piece.AttrInfo.MAttr.push_back({type, EAttrAdditionType::Fixed, value});
    piece.AttrInfo.SAttr = calEquipSubList(piece);
    auto held = std::make_shared<const HeldEquip>(std::move(piece));
    kEquipHandler.change({held});
    return held;
}

// One that has grown in every way.
inline HeldEquip grown(int templateId) {
    using enum EGemShape;
    return {.EquipId = str("grown", templateId),
            .TemplateId = templateId,
            .Level = 46,
            .Quality = 5,
            .Star = 3,
            .CLevel = 2,
            .CCount = 4,
            .SLucky = 30,
            .FV = 9000,
            .GemList = {{Gold, kGoldGem}, {Gold, kGoldGem}, {Wood, kWoodGem}, {Fire, 0}},
            .AttrInfo = {.Addition = 0.1}};
}

inline void fillBag(int pieces) {
    std::vector<kxEquipHandler::Held> bag;
    for (int i = 0; i < pieces; ++i) {
        const Equip& row = kxEquipTable.records()[static_cast<std::size_t>(i * 7 % kxEquipTable.size())];
        bag.push_back(std::make_shared<const HeldEquip>(HeldEquip{.EquipId = str("b", i),
                                                                  .TemplateId = row.id,
                                                                  .Level = 1 + i % 2 * (i % 30),
                                                                  .Quality = row.quality,
                                                                  .FV = i}));
    }
    story::have(EquipList{{std::move(bag)}});
}

// Taps a control of the window in front: the n-th of its name that can be seen.
inline void tapControl(std::string_view name, int nth) {
    for (int i = 1; Node* control = kxWndScene::current().shown().back()->control(name, i); ++i) {
        if (!control->allVisible() || --nth > 0) continue;
        Point middle = control->screenPoint({control->size().width / 2, control->size().height / 2});
        stage().touches().began(0, middle);
        return stage().touches().ended(0, middle);
    }
}

}  // namespace kx::equip
