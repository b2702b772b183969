#pragma once
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

struct HeroSkill;

// The content of a tip: an icon cell, a name, a few facts and paragraphs of text.
struct TipView {
    CellView cell;
    QualityName name;
    std::string note = {};                 // below the name: how many are held, which level
    std::string price = {};                // in gold, when it can be sold
    std::vector<std::string> badges = {};  // pictures beside the name
    struct Text {
        std::string title, text;  // The text may have colour runs.
    };
    std::vector<Text> texts = {};
};

// The small window that explains the thing under the finger. It closes when the finger lifts, or on a tap.
class kxTipCommonWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/tips", .onNewData = OnNewData::Close};
    kxTipCommonWnd();

    // Each of these fills the tip. An unknown id leaves it empty.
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

// The tip for a skill of a hero whom the player need not own.
class kxSkillDescTipsWnd : public kxTipCommonWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/tips", .onNewData = OnNewData::Close};
    void refresh(int level, const HeroSkill& skill, int slot);
};

}  // namespace kx
