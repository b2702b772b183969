#pragma once
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

struct HeroSkill;

// What a tip tells: the thing as a cell, its name, a few facts, and texts below.
struct TipView {
    CellView cell;
    QualityName name;
    std::string note = {};                 // below the name: how many are held, which level
    std::string price = {};                // in gold, when it can be sold
    std::vector<std::string> badges = {};  // pictures beside the name
    struct Text {
        std::string title, text;
    };  // with colour runs
    std::vector<Text> texts = {};
};

// The small window beside the finger that explains what lies under it. It closes with the finger, or at a touch.
class kxTipCommonWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/tips"};
    kxTipCommonWnd();

    // One of these fills it. What no table knows leaves it empty.
    void showAwardTips(EResourceType type, int id);
    void showHeroTips(const HeroBaseInfo& hero);
    void showSkillTips(int skillId, int level);

    void refreshPos(Point screen);  // above the finger if there is room

protected:
    void fill(const TipView& view);

private:
    kxItem& m_cell = get<kxItem>("cell");
    Node &m_head = get("head"), &m_badges = get("badges");
    Label &m_name = get<Label>("name"), &m_note = get<Label>("note"), &m_price = get<Label>("price");
    std::vector<Ref<Node>> m_texts;
};

std::string_view skillKindName(int slot);  // 普攻, 主动技能 ...; slots count from 1

// The same for a skill of a hero that the player may not have.
class kxSkillDescTipsWnd : public kxTipCommonWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/tips"};
    void refresh(int level, const HeroSkill& skill, int slot);
};

}  // namespace kx
